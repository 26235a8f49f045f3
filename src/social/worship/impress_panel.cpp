/*
 * Runs the worship screen, which swaps its own page with the page for drawing sticks. Replies
 * reach the screen through `instance`, and those about sticks go on to the ballot page while that
 * is active. ShowLeft stores today's number of worships, from which UpdateRoleVip derives the
 * worships left, the price, the gain and the button or notice to show. A click on worship sends a
 * request, and its reply brings the new number.
 */
#include "social/worship/impress_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/shared/role.h"
#include "staticdata/shared/social.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/help_panel.h"
#include "ui/ids.h"
#include "ui/money_bar.h"
#include "ui/panel_gate.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(ImpressPanel, UIPanelCtrlBase, OnImpressClicked, OnBallotClicked, CloseBallotPanel, OnHelpClick, OnRechareBtnClicked,
          OnHigherVIPMoreTimesClicked);
PANEL(ImpressPanel, UIPanelDefine::ImpressPanel);
BELONGS_TO(UIPanelDefine::ImpressPanel, Functions::Impress);

namespace ImpressGCHandler {
static void GC_Show_Worship(const GC_Show_Worship_Msg& msg) {
  // A reply that comes after the screen has closed is dropped.
  if (auto* panel = ImpressPanel::instance.Get()) panel->ShowLeft(msg.useWorship, msg.canBallot);
}
static void GC_Worship(const GC_Worship_Msg& msg) {
  auto* panel = ImpressPanel::instance.Get();
  if (!panel) return;
  panel->ShowLeft(msg.useWorship, msg.canBallot);
  panel->ShowGain(msg.goldCount);
}
template <class Message>
static void ToBallots(const Message& msg) {
  auto* panel = ImpressPanel::instance.Get();
  // Show is overloaded for each of the three messages. A hidden page must not start to present a
  // draw; it asks for its data again when it is next shown.
  if (panel && panel->panelImpressBallot->Owner().ActiveSelf()) panel->panelImpressBallot->Show(msg);
}
}  // namespace ImpressGCHandler
MESSAGES(ImpressGCMessage);
void ImpressGCMessage::CollectObservers() {
  On(ImpressGCHandler::GC_Show_Worship);
  On(ImpressGCHandler::GC_Worship);
  On(ImpressGCHandler::ToBallots<GC_Show_Ballot_Msg>);
  On(ImpressGCHandler::ToBallots<GC_Ballot_Msg>);
  On(ImpressGCHandler::ToBallots<GC_Show_Ranks_Msg>);
}

void ImpressPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // Set before CloseBallotPanel sends its request, since the handlers find the screen through it.
  instance = this;
  CloseBallotPanel();
  UpdateRoleVip();
  // A new VIP level changes the number of worships allowed, and a new player level changes the
  // gain, without any reply about worship.
  Follow(EmDataType::PLAYERINFO, &ImpressPanel::UpdateRoleVip, false);
}
void ImpressPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  instance = nullptr;
}
void ImpressPanel::CloseBallotPanel() {
  panelImpressBallot->Owner().SetActive(false);
  objImpressPanel->SetActive(true);
  // Draws may have used up chances, so the main page asks for its numbers each time it returns.
  AskUntilTold(*this, [] { return ImpressCGMessage::CG_Show_Worship(true); });
}
void ImpressPanel::OnBallotClicked() {
  objImpressPanel->SetActive(false);
  panelImpressBallot->Owner().SetActive(true);
}
void ImpressPanel::OnHelpClick() { UIHelpPanel::Show(Get("ImpressHelp")); }

void ImpressPanel::OnRechareBtnClicked() { OpenPanel(UIPanelDefine::UIRechargePanel); }
void ImpressPanel::OnHigherVIPMoreTimesClicked() { OpenPanel(UIPanelDefine::UIRechargePanel, 0); }

int32_t GoldOfWorship(const ImpressTemplateVO& worship, const PlayerExpTemplateVO& level, int used) {
  // A float, so that the divisions below keep their fractions; whole numbers would turn a share
  // below one into 0.
  constexpr float whole = CommonDefine::CALCULATE_DENOMINATOR;
  // Silver times the level's share, raised by the correction for each earlier worship. With 1000
  // silver, a level share of one half, a correction of one tenth and 2 earlier worships: 1000 *
  // 0.5 * 1.2 = 600. Fractions are cut off.
  return static_cast<int32_t>(static_cast<float>(worship.silver) * (static_cast<float>(level.impressPlayerLv) / whole) *
                              (static_cast<float>(used * worship.frequencyCorrection) / whole + 1));
}

// The highest level is the one after which the table has no row.
static bool IsHighestVip() { return !VipTemplateVODataCenter::CheckHasID(RoleDataCenter::Info().vipLv + 1); }

void ImpressPanel::ShowLeft(int useWorship, int canBallot) {
  lblTodayCanChouQianTimes->SetText(Get("Impress_Ballots_Left", canBallot));
  constexpr int most = 1'000'000;
  // A negative number would read as "not yet told", and the upper bound keeps `used_ + 1` from
  // overflowing.
  used_ = std::clamp(useWorship, 0, most);
  UpdateRoleVip();
}
void ImpressPanel::UpdateRoleVip() {
  auto& role = RoleDataCenter::Info();
  auto privileges = StaticDataCenter::GetVipPrivilegeTemplateVOByVipLv(role.vipLv);
  bool isTold = used_ >= 0;
  // With 5 worships allowed and 3 used, 2 are left. If the VIP level allows fewer than were used,
  // the result is 0, not negative.
  left_ = isTold && privileges ? std::max(0, privileges->impress - used_) : 0;
  // Zero left counts as used up only after the server has answered; before that neither the
  // recharge button nor the notice appears.
  bool isOver = isTold && left_ == 0, isHighest = IsHighestVip();
  btnImpressNormal->SetActive(left_ > 0);
  btnRecharge->SetActive(isOver && !isHighest);
  objReachTopTimesNotice->SetActive(isOver && isHighest);
  vipPrivilegeCtrl->SetCtrl();
  if (!isOver) vipPrivilegeCtrl->Owner().SetActive(false);
  lblLeftImpressTimes->SetText(isTold ? Get("Your_Vip{0}_CanImpress_{1}Times", role.vipLv, left_) : "");

  // If the table has no row for the next worship, only the server knows its price and gain.
  auto next = ImpressTemplateVODataCenter::GetTemplateVO(used_ + 1);
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv);
  cost_ = next ? next->gold : 0;
  canGetGoldGroup->SetActive(left_ > 0 && next && level);
  // The old texts can stay, because their group has just been hidden.
  if (!next || !level) return;
  lblImpressCostDiamond->SetText(cost_ > 0 ? std::to_string(cost_) : Get("Impress_Free"));
  lblImpressGetGold->SetText(GoldOfWorship(*next, *level, used_));
}
void ImpressPanel::ShowGain(int gold) {
  UIMoneyPanel::PlayYinLiangEffect();
  // Each worship brings one chance to draw, so that number is fixed and the silver comes from the
  // reply.
  UIPopTipsManager::PopText(
      Str(Get("Impress_CongratulationGet{0}Gold", gold), '\n', Get("Impress_CongratulationGet{0}CQTimes", 1)));
}
void ImpressPanel::OnImpressClicked() {
  if (!CanPay({ItemKinds::Diamond, 0, cost_})) return;
  // `left_` is not lowered here; it changes when the reply reaches ShowLeft.
  if (left_ > 0) {
    ImpressCGMessage::CG_Worship(true);
    return;
  }
  MUtils::ShowNoticeWithoutCancel(Get(IsHighestVip() ? "Impress_Next_Day" : "Impress_UpVipLev_CanAddTimes"));
}
