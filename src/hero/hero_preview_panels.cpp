// Heroes that the player need not own.
#include "core/common_define.h"
#include "core/localization.h"
#include "hero/hero_sheet.h"
#include "hero/ids.h"
#include "ui/ids.h"
#include "ui/panel.h"

// The details of a hero. Opened with 0 and a fragment's id; with 1 and a hero's id, perhaps with a level and a step; with 2 and a
// HeroData; or with 4 and a HeroAttributeBean.
class HeroAttributePanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroSheetCtrl, sheet);
  CHILD(Label, heroQualityText);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Show(args);
    using NorvikLocalization::Get;
    bool isOfTables = args.Get<int>(0) <= Hero;
    heroQualityText->SetText(
        sheet->row ? (isOfTables ? Get("Hero_Quality") : "") + Get(Str("heroQuality_", sheet->row->heroQuality)) : "");
  }

 private:
  enum { Fragment = 0, Hero = 1, Owned = 2, Anybodys = 4 };
  void Show(const Args& args) {
    int id = args.Has<int64_t>(1) ? args.Get<int>(1) : 0;
    switch (args.Get<int>(0)) {
      case Fragment:
        return sheet->Show(id / 100, 1);
      case Hero:
        return sheet->Show(id, std::max(args.Get<int>(2), 1), args.Get<int>(3));
      case Owned:
        return sheet->Show(*args.Get<Ptr<HeroData>>(1)->heroServerData, false);
      case Anybodys:
        auto foreign = *args.Get<Ptr<HeroAttributeBean>>(1);
        foreign.key = 0;  // one of the own heroes may have the same key
        return sheet->Show(foreign);
    }
  }
};
COMPONENT(HeroAttributePanel, UIPanelCtrlBase);
PANEL(HeroAttributePanel, UIPanelDefine::HeroAttributePanel);

// Shows a hero at its highest level. Opened with the hero's id, and the functions of two buttons that lead to the previous and
// the next hero.
class HeroStaticShowPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroSheetCtrl, sheet);
  CHILD(SceneObject, prevBtnObj);
  CHILD(SceneObject, nextBtnObj);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    RefreshShow(args);
  }
  void RefreshShow(const Args& args) {
    int id = args.Get<int>(0);
    prevBtnFun = args.Get<VoidDelegate>(1);
    nextBtnFun = args.Get<VoidDelegate>(2);
    prevBtnObj->SetActive(static_cast<bool>(prevBtnFun));
    nextBtnObj->SetActive(static_cast<bool>(nextBtnFun));
    sheet->Show(id, HeroDataCenter::GetHeroMaxLevel(id));
  }
  // Call a copy, because the function opens this panel again and so replaces itself.
  void OnPrevBtnClicked() {
    if (auto call = prevBtnFun) call();
  }
  void OnNextBtnClicked() {
    if (auto call = nextBtnFun) call();
  }

 private:
  VoidDelegate prevBtnFun, nextBtnFun;
};
COMPONENT(HeroStaticShowPanel, UIPanelCtrlBase, RefreshShow, OnPrevBtnClicked, OnNextBtnClicked);
PANEL(HeroStaticShowPanel, UIPanelDefine::heroStaticSHowPanel);
