#include "engine/log.h"
#include "hero/fates.h"
#include "hero/ids.h"
#include "scene/guide_event.h"
#include "ui/panel.h"

// The fates of a hero; opened without one, those of the line-up's heroes that have just become complete.
class UIFateTriggerPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(FateItemCtrl, fateItem);
  CHILD(SceneObject, newsText);
  CHILD(SceneObject, hasNoFateTip);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto hero = args.empty() ? nullptr : args.Get<Ptr<HeroData>>(0);
    auto fates = hero ? HeroDataCenter::GetFateDatList(*hero) : std::vector<FateItemData>();
    newsText->SetActive(!hero);
    for (auto& fate : hero ? std::vector<Row<StoryTemplateVO>>() : HeroDataCenter::heroes->newEnabledFateList)
      fates.push_back({fate->ID, fate, true});
    hasNoFateTip->SetActive(fates.empty());
    listGrid->SetInfoList(fates, fateItem, false, true);
  }
  void _OnClose() override {
    HeroDataCenter::heroes->newEnabledFateList.clear();
    UIPanelCtrlBase::_OnClose();
    TellGuide(EmGuideEvent::ClosePanelViaClickScreenBlank);
  }
};
COMPONENT(UIFateTriggerPanel, UIPanelCtrlBase);
PANEL(UIFateTriggerPanel, UIPanelDefine::UIFateTriggerPanel);
