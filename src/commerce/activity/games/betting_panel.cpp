/*
 * Runs the screen of the diamond bet. A click takes the stake from the shown diamonds, holds the
 * purse, sends the bet and starts the lever; the reels begin to turn before the answer is awaited.
 * The win arrives separately through OnPlayRewardReceived. A play then ends in one of two ways:
 * the reels finish and the reward is shown, or the bet is refused and the stake returns. Both go
 * through CreditReward and then EndPlay, which allows the next play.
 */
#include "commerce/activity/games/betting_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "core/time.h"
#include "player/held_purse.h"
#include "staticdata/commerce/mini_games.h"
#include "ui/ask_until_told.h"
#include "ui/ids.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"
#include "ui/tweens.h"

using namespace BettingLogic;
using NorvikLocalization::Get;

COMPONENT(BettingItemCtrl, UISuperGridItemCtrl);
COMPONENT(BettingPanel, UIPanelCtrlBase, OnPlayBtnClicked);
PANEL(BettingPanel, UIPanelDefine::BettingPanel);
BELONGS_TO(UIPanelDefine::BettingPanel, Functions::Betting);

void BettingItemCtrl::Show() {
  labelTime->SetText(MUtils::GetDateTimeByJAVALong(data.time).Text("HH:mm"));
  labelReward->SetText(Get("Betting_PlayerBettingMsg", MUtils::Literal(data.name), data.diamond));
}

BettingPanel* BettingPanel::Shown() {
  auto* screens = UIPanelManagerLocal::instance.Get();
  auto* panel = screens ? screens->TryGetPanelCtrl<BettingPanel>(UIPanelDefine::BettingPanel) : nullptr;
  return panel && panel->isUIActive() ? panel : nullptr;
}
static Asked AskForWins() {
  return betting->functionID == diamondclon ? DiamondclonCGMessage::CG_DiamondClon_Broad() : MammonCGMessage::CG_Mammon_Broad();
}
void BettingPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // A play cut short by closing the screen leaves this set, and SetData would then do nothing.
  isPlayJoystickPulled = false;
  if (showImage) showImage->SetTexture(CommonDefine::IMAGE_ID_JIESHAO);
  slotMachineAnima->Reset();
  slotMachineAnima->neonLampAnima->PlayLightPointMove(true);
  listGrid->StartAnew();
  Follow(EmDataType::PLAYERINFO, &BettingPanel::SetData, false);  // a higher VIP level allows more plays
  AskUntilTold(*this, AskForWins);
}
void BettingPanel::_OnResume() {
  UIPanelCtrlBase::_OnResume();
  SetData();  // the player may have bought a VIP level that allows more plays
}
void BettingPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  // Stopped first, so that a late answer can't go on with a play that is settled here.
  pull_.Stop();
  slotMachineAnima->Reset();
  CreditReward();
}
// Adds the win to the shown diamonds, unless the server has sent the new amount. If no win is known, the player gets the price
// back.
void BettingPanel::CreditReward() {
  // For a stake of 100 and a win of 150, the display went down by 100 at the pull and goes up by
  // 150 here; after a refusal the 100 return. With no play underway this is 0 and nothing is
  // added.
  int owed = rewardValue.value_or(stake_);
  if (!RoleDataCenter::ReleasePurse() && owed > 0) ChangeRoleDiamond(owed);
  rewardValue.reset();
  stake_ = 0;
}
static bool IsOver() {
  // The table has a row for each play, so the bet also ends when its rows are used up.
  return betting->bettingData.surplustime.IsOver() || PlaysMade() >= std::ssize(mammonTemplateVODataCenter::Rows());
}
void BettingPanel::SetData() {
  // A refresh during a play would show the new total and the next price too early; EndPlay makes
  // up for it.
  if (isPlayJoystickPulled) return;
  activityEnabePage->SetActive(!IsOver());
  activityDisablePage->SetActive(IsOver());
  labelTotalIncome->SetText(MUtils::FormatNumber(betting->bettingData.totaldiamond));
  listGrid->SetInfoList(betting->playerBettingMsgList, prefabBettingItem);
  if (IsOver()) return;
  if (auto play = mammonTemplateVODataCenter::GetTemplateVO(PlaysMade() + 1)) {
    playCost = play->useUp;
    labelCost->SetText(playCost);
    labelPossibleReward->SetText(play->returns[0].least);
    labelRemainTimes->SetText(play->returns.back().most);
  }
  labelInsufficientVIP->SetText(betting->bettingData.surpluscount > 0 ? "" : GetRequiredVIP());
  // When the time runs out, this method runs again and switches to the page for a finished bet.
  labelCountdown->StartCountDown(betting->bettingData.surplustime.Left(), Bound(this, &BettingPanel::SetData));
}
std::string BettingPanel::GetRequiredVIP() const {
  int level = GetNextMoreMammonVip();
  return level > 0 ? Get("Betting_InsufficientVIP", level) : "";
}

void BettingPanel::OnPlayBtnClicked() {
  if (isPlayJoystickPulled) return;
  if (IsOver()) return Tip("Betting_lable_time_1");
  if (betting->bettingData.surpluscount < 1) return UIPopTipsManager::PopText(GetRequiredVIP());
  if (!CanPay({ItemKinds::Diamond, 0, playCost})) return;
  // Set before the diamonds change, as ChangeRoleDiamond announces PLAYERINFO, which SetData
  // follows.
  isPlayJoystickPulled = true;
  stake_ = playCost;
  ChangeRoleDiamond(-stake_);
  RoleDataCenter::HoldPurse();
  bet_ =
      betting->functionID == diamondclon ? DiamondclonCGMessage::CG_DiamondClon_Betting() : MammonCGMessage::CG_Mammon_Betting();
  pull_ = PullLever();
}
Routine BettingPanel::PullLever() {
  constexpr float down = 0.15f, up = 0.4f, way = 130;
  // Kept, as after a refused bet the next play can begin while the lever still moves.
  if (!leverTop_) leverTop_ = joystickAnima->position;
  auto top = *leverTop_;
  TweenArray::Begin(joystickAnima, {{.go = joystickAnima, .duration = down, .desPos = top - glm::vec3(0, way, 0)},
                                    {.go = joystickAnima, .duration = up, .desPos = top}});
  co_await Seconds(slotRunDelayTime);
  slotMachineAnima->Play(Bound(this, &BettingPanel::OnSlotRunFinished));
  bool won = co_await bet_;
  // Without a known win, even an accepted bet is handled like a refused one.
  if (won && rewardValue)
    slotMachineAnima->SetRewardValue(*rewardValue);
  else
    OnBetRefused();
}
void BettingPanel::OnPlayRewardReceived(int diamonds) {
  if (isPlayJoystickPulled) rewardValue = diamonds;  // false if the screen was closed and opened again meanwhile
}
void BettingPanel::OnBetRefused() {
  slotMachineAnima->Reset();
  CreditReward();
  EndPlay();
}
void BettingPanel::OnSlotRunFinished() {
  // Read before CreditReward, which clears the win.
  Rewards won{{ItemKinds::Diamond, 0, rewardValue.value_or(0)}};
  CreditReward();
  ShowRewards(won, {.closed = Bound(this, &BettingPanel::EndPlay)});
}
void BettingPanel::EndPlay() {
  isPlayJoystickPulled = false;
  slotMachineAnima->neonLampAnima->PlayLightPointMove(true);
  SetData();
}
