#pragma once
#include "core/common_define.h"
#include "engine/ui/widgets.h"
#include "pvp/allstar/edition.h"

// The pages for bets of a chosen amount: on the winner, or on the score. Scores are only offered if the server sends odds for
// them.
class AllStarOddsCtrl : public Component {
 public:
  CHILD(Label, lblOdds);
  CHILD(Label, lblScore);
  CHILD(SceneObject, checkmark);
};

class AllStarAmountPage : public Component {
 public:
  struct Outcome {
    int32_t odds = 0;    // in ten-thousandths
    int32_t result = 0;  // the outcome's number in a bet
    int most = 0;        // the most that may still be bet on this outcome
    std::string score;
  };
  CHILDREN(AllStarOddsCtrl, toggles, 6);
  CHILD(Label, lblNum);
  CHILD(SceneObject, btnXiaZhu);
  CHILD(SceneObject, btnXiaZhuGray);  // replaces the button while the amount is 0

  void OnOpen(const GC_AllStar_BetInfo_Msg& info);
  void OnClose() { Owner().SetActive(false); }
  virtual void OnToggleClicked(int index);
  void OnAddClick() { addSellNum(step); }
  void OnAddTenClick() { addSellNum(10 * step); }
  void OnReduceClick() { reduceSellNum(step); }
  void OnReduceTenClick() { reduceSellNum(10 * step); }
  void OnPressAddClick(bool isDown) { Hold(isDown, step); }
  void OnPressAddTenClick(bool isDown) { Hold(isDown, 10 * step); }
  void OnPressReduceClick(bool isDown) { Hold(isDown, -step); }
  void OnPressReduceTenClick(bool isDown) { Hold(isDown, -10 * step); }
  void OnBetBtnClick();
  void Step() override;

 protected:
  virtual std::vector<Outcome> OutcomesOf(const GC_AllStar_BetInfo_Msg&) const { return {}; }
  virtual int32_t BetType() const { return 0; }
  int chosen = -1, count = 0;  // the chosen outcome, -1: none; the number of outcomes

 private:
  static constexpr int step = 10;
  bool IsChosen() const;  // if no outcome is chosen, the player is told
  void addSellNum(int by);
  void reduceSellNum(int by);
  void Show(int amount);
  void Hold(bool isDown, int by);
  int GetCanBuyCount() const;
  std::vector<Outcome> outcomes_;
  int amount_ = 0, holds_ = 0;  // the amount, and how much a held button adds each time
  float heldFor_ = 0;
};

class UIAllStarGuessWinOrLosePage : public AllStarAmountPage {
  std::vector<Outcome> OutcomesOf(const GC_AllStar_BetInfo_Msg& info) const override;
};

class UIAllStarGuessScorePage : public AllStarAmountPage {
 public:
  CHILD(SceneObject, marksBg);
  CHILDREN(SceneObject, winMarks, 6);  // show how clearly the home player would win
  CHILDREN(SceneObject, loseMarks, 6);
  void OnToggleClicked(int index) override;

 private:
  std::vector<Outcome> OutcomesOf(const GC_AllStar_BetInfo_Msg& info) const override;
  int32_t BetType() const override { return 1; }
};

// Asks the player to confirm a bet and shows the price: vouchers first, diamonds for the rest.
class AllStarBetConfirmation : public Component {
 public:
  CHILD(Label, lblBuyNum);
  CHILD(Label, lblcostMoney);
  CHILD(Label, lblcostDiamond);
  void OnShowSecondConfirmPanel(int betNums, VoidDelegate bet);
  void OnCloseSecondConfirmPanel() { Owner().SetActive(false); }
  void OnSecondConfirm();

 private:
  VoidDelegate bet_;
};
int64_t AllStarVouchers();
