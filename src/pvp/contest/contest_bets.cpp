/*
 * Lets the player bet on the best eight. CompetitionBetPanel shows the eight places from
 * betRoleInfoList, and a tap on one opens CompetitionChooseBetTypePanel with a copy of that
 * contestant. The second panel sends the bet and closes without waiting for the answer. The answer
 * goes through GC_Contest_Betting, which updates the remaining bets and reports to the first
 * panel, and that one confirms the bet and asks for the list again.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/players_words.h"
#include "core/text.h"
#include "player/role_data_center.h"
#include "player/vip_privileges.h"
#include "pvp/contest/contest_bracket.h"
#include "pvp/contest/ids.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;
using namespace CompetitionDataCenter;

namespace {
// The buff that helps or hinders a contestant; a tap tells how much.
class CompetitionBuffIconCtrl : public UIImageCtrl {
 public:
  void SetBuffInfo(int id) {
    buffID_ = id;
    if (auto row = CompetitionBuffTemplateVODataCenter::GetTemplateVO(id, true)) SetImage(row->buffImageID);
  }
  void OnClick() { UIItemDetailTipsPanel::Show("", GetBuffTips(buffID_), &Owner()); }

 private:
  int buffID_ = 0;
};
COMPONENT(CompetitionBuffIconCtrl, UIImageCtrl, OnClick);

// A place among the best eight, with all bets on its contestant and the player's own.
class CompetitionBetItemCtrl : public Component {
 public:
  CHILD(CompetitionRoleCtrl, role);
  CHILD(SceneObject, betObj);  // shown only if the place is taken
  CHILD(Label, alreadyBetRoleNum);
  CHILD(SceneObject, alreadyBetobj);
  CHILD(Label, alreadyBetCostGold);
  CHILD(Label, alreadyBetCostDiamond);
  CHILD(CompetitionBuffIconCtrl, buffimage);

  void SetInfo(const ContestRoleInfo* info) {
    // A contestant with the key 0 is a free place, just like a missing one.
    if (info && info->roleKey == 0) info = nullptr;
    // Keeps a copy, because the next list from the server replaces the one that `info` points
    // into, while a tap may come much later. For a free place the copy is empty, so the sums below
    // are 0.
    info_ = info ? *info : ContestRoleInfo();
    role->SetData(info, BracketPlaceCtrl::Open);
    betObj->SetActive(info);
    auto own = BetsOn(info_.betting, info_.roleKey);
    alreadyBetRoleNum->SetText(info_.bettingCount);
    alreadyBetobj->SetActive(own.common + own.advanced > 0);
    // Shows what was spent rather than the number of bets: 3 common bets at a price of 500 appear
    // as 1500.
    alreadyBetCostGold->SetText(own.common * Rules().ordinaryBettingGold);
    alreadyBetCostDiamond->SetText(own.advanced * Rules().seniorBettingGold);
    buffimage->Owner().SetActive(info_.buffId > 0);
    if (info_.buffId > 0) buffimage->SetBuffInfo(info_.buffId);
  }
  void ClickBetButtonClick() { OpenPanel(UIPanelDefine::CompetitionBetChooseType, info_); }

 private:
  ContestRoleInfo info_;
};
COMPONENT(CompetitionBetItemCtrl, Component, ClickBetButtonClick);

class CompetitionBetPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(CompetitionBetItemCtrl, betItemList, 8);
  CHILD(Label, remainBetTimesLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Ask();
    Follow(EmDataType::Competition_BetRoleInfo, &CompetitionBetPanel::ShowBetRoleInfo, false);
    Follow(EmDataType::Competition_BetStatus, &CompetitionBetPanel::ShowBetResult, false);
    // Draws what is already stored, so the panel isn't blank until the answer to Ask comes and
    // draws it anew.
    ShowBetRoleInfo();
  }

 private:
  void ShowBetRoleInfo() {
    auto& roles = contest->betRoleInfoList;
    for (size_t i = 0; i < betItemList.size(); ++i) {
      // The server numbers the places from 1, so betItemList[0] takes the contestant whose
      // indexEliminate is 1. The list may be incomplete or in any order; a number that isn't found
      // leaves its place empty.
      auto role = std::ranges::find(roles, static_cast<int>(i) + 1, &ContestRoleInfo::indexEliminate);
      betItemList[i]->SetInfo(role == roles.end() ? nullptr : &*role);
    }
    remainBetTimesLabel->SetText(Str(contest->bettingCount, "/", Rules().bettingTimes));
  }
  void Ask() {
    AskUntilTold(*this, [] { return ContestCGMessage::CG_Get_SignupRoleList(true); });
  }
  // Runs once the server has accepted a bet. The total of bets on each contestant comes only with
  // the list of contestants, so that is fetched again.
  void ShowBetResult() {
    Ask();
    Tip("Competition_Bet_Success");
  }
};
COMPONENT(CompetitionBetPanel, UIPanelCtrlBase);
PANEL(CompetitionBetPanel, UIPanelDefine::CompetitionBetPanel);

// The choice between a bet for gold and one for diamonds. Opened with the ContestRoleInfo of the contestant.
class CompetitionChooseBetTypePanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, betRoleLable);
  CHILD(Label, alreadyBetLabel);
  CHILD(Label, remainBetTimesLabel);
  CHILD(Label, costCoinLabel);
  CHILD(Label, costDiamondLabel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto role = args.Get<ContestRoleInfo>(0);
    auto own = GetMyBetOnOneRole(role.roleKey);
    // Only the key is kept, since that is all the server needs to place the bet.
    uID_ = role.roleKey;
    betRoleLable->SetText(Get("Competition_YouCanBet_Choose", MUtils::Literal(role.roleName)));
    alreadyBetLabel->SetText(Get("Competition_AlreadyBet_DiamondX_GoldY", own.common, own.advanced));
    remainBetTimesLabel->SetText(Str(contest->bettingCount, "/", Rules().bettingTimes));
    costCoinLabel->SetText(Rules().ordinaryBettingGold);
    costDiamondLabel->SetText(Rules().seniorBettingGold);
  }
  void OnCoinBetClick() { Bet(ContestBetting::COMMON_BET, {ItemKinds::Silver, 0, Rules().ordinaryBettingGold}); }
  void OnDiamondBetClick() {
    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    // Bets for diamonds are a VIP privilege. Without it the panel stays open, so the player can
    // still choose the other kind.
    if (!vip || vip->goldBetting != 1) return Tip("competition_bet_vip_tips");
    // Despite its name, seniorBettingGold is an amount of diamonds here.
    Bet(ContestBetting::ADVANCE_BET, {ItemKinds::Diamond, 0, Rules().seniorBettingGold});
  }

 private:
  // Closes the panel in either case, also when the player can't pay and nothing is sent.
  void Bet(ContestBetting::Type type, const RewardSlot& price) {
    if (CanPay(price)) ContestCGMessage::CG_Contest_Betting(uID_, type, true);
    CloseClick();
  }
  int64_t uID_ = 0;
};
COMPONENT(CompetitionChooseBetTypePanel, UIPanelCtrlBase, OnCoinBetClick, OnDiamondBetClick);
PANEL(CompetitionChooseBetTypePanel, UIPanelDefine::CompetitionBetChooseType);
}  // namespace
