#pragma once
#include "commerce/activity/activity_rows.h"
#include "ui/countdown.h"
#include "ui/images.h"

std::string DaysAndTime(int64_t milliseconds);  // for SetShowTimeFunc: "0d 01:01:01"

// A page of the activity hall: it shows one activity. Each kind derives its own.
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
  virtual void endTimer();  // the activity is over
  OperationActivityPtr activityData;
  bool isAnother = false;  // than at the last look: its list begins at the top
};

// A list of conditions.
class UIOperationActivityTemplateCommon : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, conditionGrid);
  TEMPLATE(UIOperationConditionItem, conditionPerfab);
  TEMPLATE(UIOperationConditionItemWithProgressBar, conditionPrefabWithProgressbar);
  CHILD(SceneObject, settleGroup);  // of the arena's ranking, which is settled before the activity ends
  CHILD(UICountDownTimer, arenaSettleTimer);
  CHILD(Label, totalProgressLbl);
  void Init() override;

 private:
  int64_t ArenaSettles() const;
};

// A condition a day.
class UIOperationActivityTemplateDaily : public UIOperationActivityTemplate {
 public:
  static constexpr int mostDays = 31;
  CHILD(AwardGridCtrl, todayAwardList);
  CHILD(Label, todayNotice);
  CHILD(Label, rechargeNum);  // how far today is, where its progress says it
  CHILD(SceneObject, todayGetBtn);
  CHILD(SceneObject, todayOverBtn);
  CHILD(SceneObject, todayNooverBtn);
  CHILD(SceneObject, finalGroup);
  CHILD(AwardCtrl, finalAward);  // for all days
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

// Only tells of something, and leads there.
class UIOperationActivityTemplateJump : public UIOperationActivityTemplate {
 public:
  CHILD(UITextureCtrl, largePicture);
  void Init() override;
  void OnJumpClick();

 protected:
  void endTimer() override {}  // it leads there for as long as the server lists it
};

class UIOperationActivityTemplateDailyRecharge : public UIOperationActivityTemplate {
 public:
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(UIOperationActivityDailyRechargeItem, itemPerfab);
  void Init() override;

 protected:
  void endTimer() override {}
};
