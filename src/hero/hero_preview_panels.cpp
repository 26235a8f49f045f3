// Heroes that the player need not own.
#include "core/common_define.h"
#include "core/localization.h"
#include "hero/hero_sheet.h"
#include "hero/ids.h"
#include "ui/ids.h"
#include "ui/panel.h"

// Opened with what it shows: 0 and a fragment, 1 and a hero with or without a level and a step, 2 and a HeroData, 4 and a
// HeroAttributeBean.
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
        return sheet->Show(*args.Get<Ptr<HeroData>>(1)->heroServerData);
      case Anybodys:
        auto foreign = *args.Get<Ptr<HeroAttributeBean>>(1);
        foreign.key = 0;  // a hero of the player may have the same
        return sheet->Show(foreign);
    }
  }
};
COMPONENT(HeroAttributePanel, UIPanelCtrlBase);
PANEL(HeroAttributePanel, UIPanelDefine::HeroAttributePanel);

// A hero at its highest level. Opened with the hero and with what its two buttons do, which leaf through the opener's list.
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
  // Copies, for these show another hero and bring other functions.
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
