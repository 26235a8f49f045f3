#pragma once
#include "commerce/activity/operation_activity_data_center.h"
#include "staticdata/commerce/activities.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

// Entries in the lists of the activity hall.

struct OperationCondition {
  ActivityItemBean activityItemBean;
  OperationActivityPtr activity;
  // Sorts rewards that can be taken first, then unreached conditions, then taken rewards.
  bool operator<(const OperationCondition& other) const;
};
// A condition with its reward and a button for the next step.
class UIOperationConditionItem : public UISuperGridCell<OperationCondition> {
 public:
  CHILD(Label, title);
  CHILD(AwardGridCtrl, gridCtrl);
  CHILD(Button, rewardBtn);
  CHILD(SceneObject, jumpBtn);
  CHILD(SceneObject, overBtn);
  CHILD(SceneObject, nooverLabel);  // shown if the condition isn't reached and no screen leads to it
  CHILD(UIButton3, rechargeBtn);

  void Show() override;
  virtual void OnRewardBtnClick();
  void OnJumpToBtnClick() { OperationActivityDataCenter::Jump(data.activityItemBean.jumpTo); }
  void OnRechargeBtnClick();

 protected:
  void ShowState(int rewardState);
};
class UIOperationConditionItemWithProgressBar : public UIOperationConditionItem {
 public:
  CHILD(ProgressBar, progressBar);
  CHILD(Label, progressText);
  void Show() override;
  void OnRewardBtnClick() override;
  void OnRewardClick();  // for templates with a single button: opens the screen for the condition, or takes the reward

 private:
  bool IsAboutAll() const;  // whether this condition asks to reach all others
};

struct OperationExchange {
  ExchangeActivityItemBean exchangeActivityItemBean;
  int activityId = 0;

  int Left() const { return exchangeActivityItemBean.canExchangeTimes - exchangeActivityItemBean.getExchangeTimes; }
  bool IsLimited() const { return exchangeActivityItemBean.canExchangeTimes <= 9999; }
  std::string LeftText() const;
  RewardSlot Price() const;
  RewardSlot Reward() const;
};
class UIOperationActivityExchangeItem : public UISuperGridCell<OperationExchange> {
 public:
  CHILD(Label, nameLabel);
  CHILD(Label, promptLabel);
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(SceneObject, oldCost);
  CHILD(UIImageCtrl, oldcostImage);
  CHILD(Label, oldcostNum);
  CHILD(UIImageCtrl, newCostImage);
  CHILD(Label, newCostNum);
  CHILD(SceneObject, exchangeEnableBtn);
  CHILD(SceneObject, exchangeunEnableBtn);
  void Show() override;
  void OnButtonClick();
};

struct OperationActivityDailyRechargeItemData {
  Row<DayRechargeTemplateVO> tmpl;
  bool hasRecharged = false;
};
class UIOperationActivityDailyRechargeItem : public UISuperGridCell<OperationActivityDailyRechargeItemData> {
 public:
  CHILD(UIIconCtrl, itemCtrl);
  CHILD(Label, descLabel);
  CHILD(SceneObject, buyBtn);
  OPTIONAL_CHILD(Label, priceLabel);
  CHILD(SceneObject, boughtBtn);
  void Show() override;
  void OnBuyBtnClicked();
};

// A day of a daily activity. Opened with its condition and the activity.
class UIOperationDayDetail : public UIPanelCtrlBase {
 public:
  CHILD(Label, noticeLabel);
  CHILD(AwardGridCtrl, rewardGrid);
  CHILD(SceneObject, rewardBtn);
  CHILD(SceneObject, nooverBtn);
  CHILD(SceneObject, overBtn);
  void _OnOpen(const Args& args) override;
  void OnRewardBtnClick();
  void OnClick() { CloseClick(); }

 private:
  OperationCondition day_;
};
