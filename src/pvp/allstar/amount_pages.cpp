/*
 * Lets the player pick an outcome of a pairing and an amount, and has the bet confirmed before it
 * is sent. OnOpen gets the outcomes from the subclass through OutcomesOf; until a toggle is
 * clicked, the amount can't be changed. The plus and minus buttons, clicked or held, all end in
 * Show, which keeps the amount at 0 or more and swaps the bet button for the gray one at 0.
 * OnBetBtnClick hands the bet as a callback to the confirmation, which runs it once the player
 * agrees.
 */
#include "pvp/allstar/amount_pages.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "staticdata/static_data_center.h"
#include "staticdata/world/all_star.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(AllStarOddsCtrl, Component);
COMPONENT(AllStarAmountPage, Component, OnToggleClicked, OnAddClick, OnAddTenClick, OnReduceClick, OnReduceTenClick,
          OnPressAddClick, OnPressAddTenClick, OnPressReduceClick, OnPressReduceTenClick, OnBetBtnClick);
COMPONENT(UIAllStarGuessWinOrLosePage, AllStarAmountPage);
COMPONENT(UIAllStarGuessScorePage, AllStarAmountPage);
COMPONENT(AllStarBetConfirmation, Component, OnCloseSecondConfirmPanel, OnSecondConfirm);

int64_t AllStarVouchers() {
  return RoleDataCenter::GetMoneyNum(ItemKinds::NormalItem, StaticDataCenter::GetAllStarVO()->voucherID);
}
// How much more may be bet on an outcome.
static int LeftFor(const GC_AllStar_BetInfo_Msg& info, int32_t betType, int32_t result) {
  // Type and result together identify a bet. With a limit of 500 and 200 already bet, 300 are
  // left; without such a bet it is the whole limit.
  auto bet = std::ranges::find_if(info.betInfoList, [=](auto& one) { return one.betType == betType && one.betResult == result; });
  return StaticDataCenter::GetAllStarVO()->maxNoteOnce - (bet == info.betInfoList.end() ? 0 : bet->betNum);
}

void AllStarAmountPage::OnOpen(const GC_AllStar_BetInfo_Msg& info) {
  constexpr float whole = 10000;
  Owner().SetActive(true);
  outcomes_ = OutcomesOf(info);
  count = static_cast<int>(std::min(outcomes_.size(), toggles.size()));
  chosen = -1;
  holds_ = 0;
  for (int i = 0; i < std::ssize(toggles); ++i) {
    auto& toggle = *toggles[static_cast<size_t>(i)];
    toggle.Owner().SetActive(i < count);
    toggle.checkmark->SetActive(false);
    if (i >= count) continue;
    auto& outcome = outcomes_[static_cast<size_t>(i)];
    // Odds of 15000 are shown as 1.5.
    toggle.lblOdds->SetText(Get("AllStar_WinOdds", MUtils::Format("{0:0.0}", static_cast<float>(outcome.odds) / whole)));
    toggle.lblScore->SetText(outcome.score);
  }
  Show(0);
}
void AllStarAmountPage::OnToggleClicked(int index) {
  chosen = index;
  for (int i = 0; i < count; ++i) toggles[static_cast<size_t>(i)]->checkmark->SetActive(i == chosen);
  // Adds nothing, but lowers the amount to the limit of the new outcome: 300 becomes 200 if only
  // 200 may still be bet on it.
  addSellNum(0);
}
bool AllStarAmountPage::IsChosen() const {
  if (chosen < 0) Tip("AllStarGuess_NoSelected");
  return chosen >= 0;
}
// Needs a chosen outcome, as at() throws for -1; addSellNum asks IsChosen first. A voucher and a
// diamond each pay for one unit, so their sum is a limit too.
int AllStarAmountPage::GetCanBuyCount() const {
  auto affordable = AllStarVouchers() + RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  int most = std::min(StaticDataCenter::GetAllStarVO()->maxNote, outcomes_.at(static_cast<size_t>(chosen)).most);
  return static_cast<int>(std::min<int64_t>(most, affordable));
}
void AllStarAmountPage::addSellNum(int by) {
  if (IsChosen()) Show(std::min(amount_ + by, GetCanBuyCount()));
}
void AllStarAmountPage::reduceSellNum(int by) {
  if (IsChosen()) Show(amount_ - by);
}
void AllStarAmountPage::Show(int amount) {
  amount_ = std::max(amount, 0);
  lblNum->SetText(amount_);
  btnXiaZhu->SetActive(amount_ > 0);
  btnXiaZhuGray->SetActive(amount_ == 0);
}
void AllStarAmountPage::Hold(bool isDown, int by) {
  holds_ = isDown ? by : 0;
  heldFor_ = 0;
}
void AllStarAmountPage::Step() {
  if (holds_ == 0) return;
  // The time isn't reset while the button is held, so the change speeds up: a button of 10 adds 10
  // per call after one second and 20 per call after two.
  heldFor_ += Clock::DeltaTime();
  int seconds = static_cast<int>(heldFor_);
  if (seconds < 1) return;
  if (!IsChosen()) return Hold(false, 0);  // IsChosen has told the player to choose an outcome; once is enough
  holds_ > 0 ? addSellNum(holds_ * seconds) : reduceSellNum(-holds_ * seconds);
}
void AllStarAmountPage::OnBetBtnClick() {
  if (!IsChosen()) return;
  auto* box = Owner().Parent()->GetBelow<AllStarBetConfirmation>();
  // Type, outcome and amount are copied, so the bet is the one the confirmation showed, even if
  // the page changes meanwhile.
  box->OnShowSecondConfirmPanel(amount_, [type = BetType(), result = outcomes_.at(static_cast<size_t>(chosen)).result,
                                          amount = amount_, panel = Owner().GetInParents<UIPanelCtrlBase>()] {
    AllStarDataCenter::BetOnOutcome(type, result, amount);
    panel->CloseClick();
  });
}

std::vector<AllStarAmountPage::Outcome> UIAllStarGuessWinOrLosePage::OutcomesOf(const GC_AllStar_BetInfo_Msg& info) const {
  enum { HomeWins = 1, GuestWins };
  return {{.odds = info.winOdds, .result = HomeWins, .most = LeftFor(info, 0, HomeWins), .score = Get("AllStar_HomeWins")},
          {.odds = info.loseOdds, .result = GuestWins, .most = LeftFor(info, 0, GuestWins), .score = Get("AllStar_GuestWins")}};
}
std::vector<AllStarAmountPage::Outcome> UIAllStarGuessScorePage::OutcomesOf(const GC_AllStar_BetInfo_Msg& info) const {
  std::vector<Outcome> outcomes;
  for (int32_t odds : info.scoreOdds) {
    // The position in the list of odds gives the outcome its number, from 1. A score without a row
    // stays in the list with an empty text, so that later numbers don't shift.
    int id = static_cast<int>(outcomes.size()) + 1;
    auto row = AllStarScoreTemplateVODataCenter::GetTemplateVO(id, true);
    outcomes.push_back({.odds = odds,
                        .result = id,
                        .most = LeftFor(info, BetType(), id),
                        .score = row ? MUtils::Format("{0}:{1}", row->scoreLeft, row->scoreRight) : ""});
  }
  marksBg->SetActive(false);
  return outcomes;
}
void UIAllStarGuessScorePage::OnToggleClicked(int index) {
  AllStarAmountPage::OnToggleClicked(index);
  marksBg->SetActive(true);
  // With 6 outcomes and index 2, marks 0 to 3 show a win and marks 4 and 5 a loss. Marks from
  // count on stay hidden on both sides.
  for (int i = 0; i < std::ssize(winMarks); ++i) {
    winMarks[static_cast<size_t>(i)]->SetActive(i < count - index);
    loseMarks[static_cast<size_t>(i)]->SetActive(i >= count - index && i < count);
  }
}

void AllStarBetConfirmation::OnShowSecondConfirmPanel(int betNums, VoidDelegate bet) {
  bet_ = std::move(bet);
  // With 250 vouchers, a bet of 300 is shown as 250 vouchers and 50 diamonds.
  auto vouchers = std::min<int64_t>(AllStarVouchers(), betNums);
  lblBuyNum->SetText(Get("AllStarBuyCount", betNums));
  lblcostMoney->SetText(vouchers);
  lblcostDiamond->SetText(betNums - vouchers);
  Owner().SetActive(true);
}
void AllStarBetConfirmation::OnSecondConfirm() {
  OnCloseSecondConfirmPanel();
  bet_();
}
