#pragma once
#include "commerce/activity/activity_rows.h"
#include "ui/countdown.h"
#include "ui/images.h"

std::string DaysAndTime(int64_t milliseconds);  // for SetShowTimeFunc: "0d 01:01:01"

// A page of the activity hall. It shows one activity. Each ActivtyTemplateType has its own derived class.
class UIOperationActivityTemplate : public Component {
 public:
  CHILD(Label, titleLabel);
  CHILD(Label, activityNotice);
  CHILD(UITextureCtrl, picture);
  CHILD(SceneObject, timeGroup);  // the countdown with its sign
  CHILD(UICountDownTimer, countDownTimer);

  void OnOpen(OperationActivityPtr activity);
  virtual void OnClose();
  virtual void Init();  // shows activityData
  static std::string ShowTimeLabel(int64_t milliseconds);

 protected:
  virtual void endTimer();  // called when the activity ends
  OperationActivityPtr activityData;
  bool isAnother = false;  // the page shows another activity than before, so its list scrolls to the top
};

// A list of conditions.
class UIOperationActivityTemplateCommon : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, conditionGrid);
  TEMPLATE(UIOperationConditionItem, conditionPerfab);
  TEMPLATE(UIOperationConditionItemWithProgressBar, conditionPrefabWithProgressbar);
  CHILD(SceneObject, settleGroup);  // for the arena's ranking, which is settled before the activity ends
  CHILD(UICountDownTimer, arenaSettleTimer);
  CHILD(Label, totalProgressLbl);
  void Init() override;

 private:
  int64_t ArenaSettles() const;
};

// A daily activity with one condition for each day.
class UIOperationActivityTemplateDaily : public UIOperationActivityTemplate {
 public:
  static constexpr int mostDays = 31;
  CHILD(AwardGridCtrl, todayAwardList);
  CHILD(Label, todayNotice);
  CHILD(Label, rechargeNum);  // today's progress, if the condition counts something
  CHILD(SceneObject, todayGetBtn);
  CHILD(SceneObject, todayOverBtn);
  CHILD(SceneObject, todayNooverBtn);
  CHILD(SceneObject, finalGroup);
  CHILD(AwardCtrl, finalAward);  // the reward for all days together
  CHILDREN(AwardCtrl, daysList, mostDays);
  CHILD(ProgressBar, slider);
  CHILD(Label, prompt);
  SETTING(int, sliderWidth, 900);
  void Init() override;
  void OnTodayBtnClick();

 private:
  const ActivityItemBean* Today() const;
};

class UIOperationActivityTemplateExchange : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, conditionGrid);
  TEMPLATE(UIOperationActivityExchangeItem, conditionPerfab);
  void Init() override;
};

// Only advertises a feature and opens its screen.
class UIOperationActivityTemplateJump : public UIOperationActivityTemplate {
 public:
  CHILD(UITextureCtrl, largePicture);
  void Init() override;
  void OnJumpClick();

 protected:
  void endTimer() override {}  // the page stays usable while the server lists the activity
};

class UIOperationActivityTemplateDailyRecharge : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(UIOperationActivityDailyRechargeItem, itemPerfab);
  void Init() override;

 protected:
  void endTimer() override {}
};
