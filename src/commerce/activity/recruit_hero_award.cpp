/*
 * Fills a page of the activity hall with one cell per condition, each showing a hero, the rewards
 * and, if there is a target, a button that jumps to it.
 */
#include "commerce/activity/activity_views.h"
#include "core/text.h"
#include "hero/hero_portrait.h"
#include "staticdata/battle/heroes.h"

// A page of the activity hall with the rewards for recruiting certain heroes.
class OperationRecruitHeroAwardItem : public UISuperGridCell<ActivityItemBean> {
 public:
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(HeroPortraitCtrl, heroItem);
  CHILD(SceneObject, jumpToBtn);
  void Show() override {
    // Here progress holds the hero's id. Text that isn't a number becomes 0, and without a
    // matching hero the portrait is left as it was.
    if (auto hero = HeroTemplateVODataCenter::GetTemplateVO(MUtils::PraseInt(data.progress, 0)))
      heroItem->SetPortrait(hero, nullptr);
    gridCtrl->ShowAwards(data.itemRewardList);
    jumpToBtn->SetActive(!data.jumpTo.empty());
  }
  void OnJumpTo() { OperationActivityDataCenter::Jump(data.jumpTo); }
};
COMPONENT(OperationRecruitHeroAwardItem, UISuperGridItemCtrl, OnJumpTo);
class UIOperationActivityRecruitHeroAward : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, conditionGrid);
  TEMPLATE(OperationRecruitHeroAwardItem, conditionPerfab);
  void Init() override {
    UIOperationActivityTemplate::Init();
    // The details may not have arrived when the page opens; then the grid isn't filled.
    if (auto& told = activityData->activityItemDetail)
      conditionGrid->SetInfoList(told->activityItemBeanList, conditionPerfab, false, isAnother);
  }
};
COMPONENT(UIOperationActivityRecruitHeroAward, UIOperationActivityTemplate);
