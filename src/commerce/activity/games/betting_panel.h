#pragma once
#include "commerce/activity/games/betting.h"
#include "commerce/activity/games/slot_machine.h"
#include "ui/countdown.h"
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
  CHILD(Label, labelPossibleReward);  // the least,
  CHILD(Label, labelRemainTimes);     // and the most that a play may win
  CHILD(Label, labelInsufficientVIP);
  CHILD(UICountDownTimer, labelCountdown);
  CHILD(SceneObject, activityDisablePage);
  CHILD(Label, labelTotalIncome);
  CHILD(UISuperGrid, listGrid);
  TEMPLATE(BettingItemCtrl, prefabBettingItem);
  CHILD(SlotMachineAnimationCtrl, slotMachineAnima);

  static BettingPanel* Shown();  // null while it isn't open
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void SetData();
  void OnPlayBtnClicked();
  void OnPlayRewardReceived(int diamonds);

 private:
  void OnSlotRunFinished();
  std::string GetRequiredVIP() const;
  int rewardValue = 0;
};
