#include "commerce/activity/games/betting_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/clock.h"
#include "player/held_purse.h"
#include "staticdata/commerce/mini_games.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

using namespace BettingLogic;
using NorvikLocalization::Get;

COMPONENT(BettingItemCtrl, UISuperGridItemCtrl);
COMPONENT(BettingPanel, UIPanelCtrlBase, OnPlayBtnClicked);
PANEL(BettingPanel, UIPanelDefine::BettingPanel);

void BettingItemCtrl::Show() {
  labelTime->SetText(MUtils::GetDateTimeByJAVALong(data.time).Text("HH:mm"));
  labelReward->SetText(MUtils::Format(Get("Betting_PlayerBettingMsg"), MUtils::Literal(data.name), data.diamond));
}

BettingPanel* BettingPanel::Shown() {
  auto* screens = UIPanelManagerLocal::instance.Get();
  auto* panel = screens ? screens->TryGetPanelCtrl<BettingPanel>(UIPanelDefine::BettingPanel) : nullptr;
  return panel && panel->isUIActive() ? panel : nullptr;
}
void BettingPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  slotMachineAnima->Reset();
  betting->functionID == diamondclon ? DiamondclonCGMessage::CG_DiamondClon_Broad() : MammonCGMessage::CG_Mammon_Broad();
  SetData();
}
void BettingPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  RoleDataCenter::ReleasePurse();
}
static Row<mammonTemplateVO> NextPlay() { return mammonTemplateVODataCenter::GetTemplateVO(PlaysMade() + 1); }
void BettingPanel::SetData() {
  if (slotMachineAnima->IsPlaying()) return;
  int64_t left = betting->ends - Clock::MonotonicMs();
  auto play = NextPlay();
  bool runs = left > 0 && play;
  activityEnabePage->SetActive(runs), activityDisablePage->SetActive(!runs);
  labelTotalIncome->SetText(MUtils::FormatNumber(betting->bettingData.totaldiamond));
  listGrid->SetInfoList(betting->playerBettingMsgList, prefabBettingItem);
  if (!runs) return;
  labelCost->SetText(std::to_string(play->useUp));
  labelPossibleReward->SetText(std::to_string(play->returns[0].least));
  labelRemainTimes->SetText(std::to_string(play->returns.back().most));
  labelInsufficientVIP->SetText(betting->bettingData.surpluscount > 0 ? "" : GetRequiredVIP());
  labelCountdown->StartCountDown(left, Bound(this, &BettingPanel::SetData));
}
std::string BettingPanel::GetRequiredVIP() const {
  int level = GetNextMoreMammonVip();
  return level > 0 ? MUtils::Format(Get("Betting_InsufficientVIP"), level) : Get("Betting_lable_time_1");
}

void BettingPanel::OnPlayBtnClicked() {
  if (slotMachineAnima->IsPlaying()) return;
  auto play = NextPlay();
  if (betting->ends <= Clock::MonotonicMs() || !play) return UIPopTipsManager::PopText(Get("Betting_lable_time_1"));
  if (betting->bettingData.surpluscount < 1) return UIPopTipsManager::PopText(GetRequiredVIP());
  if (!CanPay({ItemKinds::Diamond, 0, play->useUp})) return;
  rewardValue = 0;
  ChangeRoleDiamond(-play->useUp);
  RoleDataCenter::HoldPurse();
  slotMachineAnima->Play(Bound(this, &BettingPanel::OnSlotRunFinished));
  betting->functionID == diamondclon ? DiamondclonCGMessage::CG_DiamondClon_Betting() : MammonCGMessage::CG_Mammon_Betting();
}
void BettingPanel::OnPlayRewardReceived(int diamonds) { slotMachineAnima->SetRewardValue(rewardValue = diamonds); }
void BettingPanel::OnSlotRunFinished() {
  if (!RoleDataCenter::ReleasePurse()) ChangeRoleDiamond(rewardValue);
  ShowRewards({{ItemKinds::Diamond, 0, rewardValue}}, {.closed = Bound(this, &BettingPanel::SetData)});
}
