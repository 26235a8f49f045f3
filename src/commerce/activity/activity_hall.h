#pragma once
#include "commerce/activity/activity_views.h"
#include "ui/red_dots.h"

// An activity in the hall's list.
class UIOperationItem : public UISuperGridCell<OperationActivityPtr> {
 public:
  CHILD(Label, title);
  CHILD(UIImageCtrl, normalIcon);
  CHILD(SceneObject, hot);
  CHILD(SceneObject, chaozhi);  // a good price
  CHILD(SceneObject, xianshi);  // for a short time only
  CHILD(UIRedPointServer, redpoint);
  CHILD(UICountDownTimer, countDownTimer);  // shown on the last day
  void Show() override;
  void SetSelectedState(bool tf) override;

 private:
  void SetRedpoint();
};

// The activity hall: all activities that have no screen of their own, each on the page of its kind.
class UIOperationActivityPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, title);
  CHILD(UISuperGrid, activityItemGrid);
  TEMPLATE(UIOperationItem, activityItemPerfab);
  CHILD(SceneObject, goldenLeafObj);
  CHILD(SceneObject, emptyObj);
  // The pages, one for each ActivtyTemplateType. The template of the screen sets their classes.
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityCommon);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityDaily);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityShop);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityJump);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityDailyRecharge);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityGrowUpGiftBag);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityMonthAndWeekGiftBag);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityRecruitHeroAward);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityLimitRechargePanel);
  OPTIONAL_CHILD(UIOperationActivityTemplate, activityHappyYearPanel);

  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnClose() override;
  void OnActivityItemClick(UIOperationItem* item);
  void OnFetchDailyGiftBtnClicked();
  void OnOpenGoldenLeafShop() { OpenPanel("City/GoldenLeafShopPanel"); }

 private:
  void RefreshList();
  void RefreshItemDetail(const Args& args);
  void RefreshPurse();
  void Select(int index, bool bringsIntoView = true);
  void OpenDetailTemplate();
  Handle<UIOperationActivityTemplate> PageOf(int modelType) const;
  void CloseAllTemplate();
  OperationActivityPtr currySelect;
};
