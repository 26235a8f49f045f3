#pragma once
#include "commerce/activity/games/betting.h"
#include "commerce/activity/games/slot_machine.h"
#include "net/asked.h"
#include "ui/countdown.h"
#include "ui/images.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

class BettingItemCtrl : public UISuperGridCell<Rolemammon> {
 public:
  CHILD(Label, labelTime);
  CHILD(Label, labelReward);
  void Show() override;
};

class BettingPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, activityEnabePage);
  CHILD(Label, labelCost);
  CHILD(Label, labelPossibleReward);  // the least that the next play can win
  CHILD(Label, labelRemainTimes);     // the most that it can win
  CHILD(Label, labelInsufficientVIP);
  CHILD(UICountDownTimer, labelCountdown);
  CHILD(SceneObject, activityDisablePage);
  CHILD(Label, labelTotalIncome);
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(BettingItemCtrl, prefabBettingItem);
  OPTIONAL_CHILD(UITextureCtrl, showImage);
  CHILD(SceneObject, joystickAnima);  // the lever
  CHILD(SlotMachineAnimationCtrl, slotMachineAnima);
  SETTING(float, slotRunDelayTime, 0.1f);  // seconds from the pull of the lever until the reels turn

  static BettingPanel* Shown();  // null while it isn't open
  void _OnOpen(const Args& args) override;
  void _OnResume() override;
  void _OnClose() override;
  void SetData();
  void OnPlayBtnClicked();
  void OnPlayRewardReceived(int diamonds);

 private:
  Routine PullLever();
  void OnSlotRunFinished();
  void OnBetRefused();
  void CreditReward();
  void EndPlay();
  std::string GetRequiredVIP() const;
  Routine pull_;
  bool isPlayJoystickPulled = false;  // from the pull of the lever until the player has seen the result
  std::optional<int> rewardValue;     // the win; empty if it is unknown or was already credited
  int stake_ = 0;                     // diamonds paid for the current play
  int playCost = 0;                   // price of the next play
  Asked bet_;
  std::optional<glm::vec3> leverTop_;
};
