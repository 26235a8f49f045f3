/*
 * Shows fates in a grid, either those of one hero or those that have just become complete. The
 * panel chooses the source when it opens and hands the list to HeroInfoPanelFatePage, which also
 * shows a tip if it is empty. The news comes from lists shared through HeroDataCenter, which last
 * until the panel closes.
 */
#include "engine/log.h"
#include "hero/fates.h"
#include "hero/ids.h"
#include "scene/guide_event.h"
#include "ui/panel.h"

// A list of fates, which templates can use anywhere.
class HeroInfoPanelFatePage : public Component {
 public:
  CHILD(UISuperGrid, fateListGrid);
  TEMPLATE(FateItemCtrl, fateItemTemplate);
  CHILD(SceneObject, hasNoFateTip);

  void SetData(const HeroData& hero) { ShowFates(HeroDataCenter::GetFateDatList(hero)); }
  void ShowFates(const std::vector<FateItemData>& fates) {
    hasNoFateTip->SetActive(fates.empty());
    fateListGrid->SetInfoList(fates, fateItemTemplate, false, true);
  }
};
COMPONENT(HeroInfoPanelFatePage, Component);

// The fates of a hero; opened without one, those of the line-up's heroes that have just become complete.
class UIFateTriggerPanel : public UIPanelCtrlBase {
 public:
  CHILD(HeroInfoPanelFatePage, fatePage);
  CHILD(SceneObject, newsText);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto hero = args.empty() ? nullptr : args.Get<Ptr<HeroData>>(0);
    newsText->SetActive(!hero && !HeroDataCenter::heroes->newEnabledFateList.empty());
    if (hero) return fatePage->SetData(*hero);
    std::vector<FateItemData> fates;
    if (HeroDataCenter::heroes->newEnabledFateList.empty()) Log::Info("No new enabled fates");
    // Both flags are true: the first gives the gold title, the second has FateItemCtrl draw a hero
    // as owned even if he isn't found among the player's heroes.
    for (auto& fate : HeroDataCenter::heroes->newEnabledFateList) fates.push_back({fate->ID, fate, true, true});
    fatePage->ShowFates(fates);
  }
  void _OnClose() override {
    // Cleared on closing rather than on opening, because the cells read newGetHeroList for their
    // new marks while they are drawn.
    HeroDataCenter::heroes->newEnabledFateList.clear();
    HeroDataCenter::newGetHeroList->clear();
    UIPanelCtrlBase::_OnClose();
    TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  }
};
COMPONENT(UIFateTriggerPanel, UIPanelCtrlBase);
PANEL(UIFateTriggerPanel, UIPanelDefine::UIFateTriggerPanel);
