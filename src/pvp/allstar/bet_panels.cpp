/*
 * Shows the panel for betting on a knockout pairing and the panel with the player's earlier bets.
 * The betting panel is opened with the server's bet info as its first argument and takes the two
 * players from allStar->curGuessBattle, so the pairing has to be set there before. A bet at the
 * fixed price goes from a clicked option through OnConfirmBet to GuessToServer; bets of a chosen
 * amount are left to the two pages, which get the same info. The history asks the server when it
 * opens and fills its grid from allStar once the data is reported.
 */
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/time.h"
#include "player/player_face.h"
#include "pvp/allstar/amount_pages.h"
#include "pvp/allstar/bracket_panel.h"
#include "pvp/allstar/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/purse.h"
#include "ui/super_grid.h"

using NorvikLocalization::Get;
using namespace AllStarDataCenter;

namespace {
// Gold is paid in ItemKinds::Silver; any other type counts as the item that the static data names.
RewardSlot StakeOf(AllStarBet type, int count) {
  if (type == AllStarBet::Gold) return {ItemKinds::Silver, 0, count};
  return {ItemKinds::NormalItem, StaticDataCenter::GetAllStarVO()->guessItemId, count};
}

// What a bet costs.
class AllStarStakeCtrl : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblNum);
  void Show(AllStarBet type, int count) {
    auto stake = StakeOf(type, count);
    icon->SetInfo(stake.id, stake.kind);
    lblNum->SetText(count);
  }
};
COMPONENT(AllStarStakeCtrl, Component);

// One of four bets: on either player, in gold or with the item.
class AllStarBetOptionCtrl : public Component {
 public:
  CHILD(AllStarStakeCtrl, stake);
  CHILD(SceneObject, checkNum);
};
COMPONENT(AllStarBetOptionCtrl, Component);

// Options 0 and 1 are for the first player, 2 and 3 for the second. TypeOf and PlayerOf derive the
// whole bet from that number, so the order of the option controls has to fit both: option 2 is the
// item on the second player. At most one option is chosen, and once isBet_ is set, clicks no
// longer change it.
class UIAllStarGuessPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(UIAllStarChampionFightRoleCtrl, fighterCtrls, 2);
  CHILDREN(AllStarBetOptionCtrl, options, 4);
  CHILD(UIButton3, betButton);
  CHILD(Label, betAwardLabel);

  CHILD(UIAllStarGuessWinOrLosePage, winOrLosePage);
  CHILD(UIAllStarGuessScorePage, scorePage);
  CHILD(AllStarBetConfirmation, objSecondConfirmPanel);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    info_ = args.Get<GC_AllStar_BetInfo_Msg>(0);
    auto& info = info_;

    // The pages and the confirmation may still be showing from an earlier opening.
    OnClosePage();
    auto bet = info.betInfoList.empty() ? AllStarBetInfo() : info.betInfoList[0];
    // A copy, so that adding empty places and replacing the powers leaves the shared pairing as it
    // is.
    auto players = allStar->curGuessBattle.allStarRoleList;
    players.resize(2);  // players who aren't known yet are shown as empty places
    // homePowerValue belongs to the player who was bet on, whichever place he has. For a bet on
    // the second player home is 1, so players[1] gets homePowerValue and players[0]
    // guestPowerValue. If homeUid is 0, the powers from the pairing stay.
    size_t home = bet.homeUid == players[0].roleKey ? 0 : 1;
    if (bet.homeUid != 0) {
      players[home].battlevalue = bet.homePowerValue;
      players[1 - home].battlevalue = bet.guestPowerValue;
    }
    for (size_t i = 0; i < players.size(); ++i) fighterCtrls[i]->SetData(&players[i]);
    isBet_ = bet.betNum > 0;
    for (int i = 0; i < std::ssize(options); ++i) {
      auto row = GetBetData(TypeOf(i));
      options[i]->stake->Show(TypeOf(i), row ? row->bettingNum : 0);
    }
    // Clears the previous choice, then marks the option of a bet that was already placed. isBet_
    // has to be set before this, because Choose reads it to keep the bet button off.
    Choose(none);
    for (int i = 0; isBet_ && i < std::ssize(options); ++i)
      if (PlayerOf(i) == bet.homeUid && static_cast<int>(TypeOf(i)) == bet.betType) Choose(i);
  }
  void OnClickBet01() { OnClickBet(0); }
  void OnClickBet02() { OnClickBet(1); }
  void OnClickBet03() { OnClickBet(2); }
  void OnClickBet04() { OnClickBet(3); }
  void OnConfirmBet() {
    // The money check comes last because it can show a message, which makes sense only if the bet
    // is otherwise possible.
    if (chosen_ == none || isBet_ || !IsMoneyEnough(TypeOf(chosen_))) return;
    GuessToServer(TypeOf(chosen_), PlayerOf(chosen_));
    CloseClick();
  }
  void OnHelpClicked() { UIHelpPanel::Show(Get("allstarRuleOfGuess")); }
  void OnWinOrLoseClicked() { winOrLosePage->OnOpen(info_); }
  void OnScoreClicked() { scorePage->OnOpen(info_); }
  void OnClosePage() {
    winOrLosePage->OnClose();
    scorePage->OnClose();
    objSecondConfirmPanel->OnCloseSecondConfirmPanel();
  }

 private:
  static constexpr int none = -1;
  void OnClickBet(int option) {
    // A second click on the chosen option takes the choice back.
    if (!isBet_) Choose(option == chosen_ ? none : option);
  }
  // The first and the last option take gold, those in the middle the item.
  static AllStarBet TypeOf(int option) { return option == 0 || option == 3 ? AllStarBet::Gold : AllStarBet::Item; }
  // Integer division puts options 0 and 1 at place 0, and 2 and 3 at place 1. The result is 0
  // while that player isn't known.
  static int64_t PlayerOf(int option) {
    auto& players = allStar->curGuessBattle.allStarRoleList;
    auto place = static_cast<size_t>(option / 2);
    return place < players.size() ? players[place].roleKey : 0;
  }
  static bool IsMoneyEnough(AllStarBet type) {
    auto row = GetBetData(type);
    if (type == AllStarBet::Gold) return CanPay(StakeOf(type, row ? row->bettingNum : 0));
    bool hasItem = RoleDataCenter::Has(StakeOf(type, 1));  // the server checks whether there are enough of it
    if (!hasItem) Tip("allstarItem9100NotEnough");
    return hasItem;
  }
  void Choose(int option) {
    chosen_ = option;
    for (int i = 0; i < std::ssize(options); ++i) options[i]->checkNum->SetActive(i == option);
    betButton->SetState(option != none && !isBet_);
    auto row = option == none ? nullptr : GetBetData(TypeOf(option));
    // A row that is found must have at least one reward; only the count of the first is shown.
    betAwardLabel->SetText(row ? Get("allstarsTips003", row->items[0].count) : "");
  }
  GC_AllStar_BetInfo_Msg info_;
  bool isBet_ = false;
  int chosen_ = none;
};
COMPONENT(UIAllStarGuessPanel, UIPanelCtrlBase, OnClickBet01, OnClickBet02, OnClickBet03, OnClickBet04, OnConfirmBet,
          OnHelpClicked, OnWinOrLoseClicked, OnScoreClicked, OnClosePage);
PANEL(UIAllStarGuessPanel, UIPanelDefine::AllStarGuessPanel);

class UIAllStarGuessHistoryItem : public UISuperGridCell<AllStarBetLog> {
 public:
  CHILDREN(PlayerFaceCtrl, players, 2);
  CHILDREN(Label, powers, 2);
  CHILDREN(AllStarStakeCtrl, stakes, 2);  // the one beside the player who was bet on is shown
  CHILD(Label, lblBattleType);
  CHILD(Label, lblguessTime);
  CHILD(Label, resultLabel);
  void Show() override {
    static const char* const rounds[] = {"allstarTop16Knockout", "allstarTop8Knockout", "allstarTop4Knockout",
                                         "allstarTop2Knockout"};
    // This and the colors are indexed by AllStarBetLog::Result, so the three have to keep the same
    // order.
    static const char* const results[] = {"allstarWaitForResults", "allstarGuessing", "allstarNotGuessed"};
    static const Color colors[] = {ParseColor("a9b8dc"), ParseColor("7dff6a"), ParseColor("ff9a7a")};
    players[0]->Show(
        {data.homeRoleKey, data.homeName, data.homeImage, data.homeHeadframeId, data.homeLv, 0, {}, LineUpOf(data.homeRoleKey)});
    players[1]->Show({data.guestRoleKey,
                      data.guestName,
                      data.guestImage,
                      data.guestHeadframeId,
                      data.guestLv,
                      0,
                      {},
                      LineUpOf(data.guestRoleKey)});
    powers[0]->SetText(data.homeFightPower);
    powers[1]->SetText(data.guesFightPower);
    // A bet on anybody but the home player is shown on the guest's side.
    bool isOnHome = data.betUid == data.homeRoleKey;
    bool isPaid = data.betType == static_cast<int>(AllStarBet::Gold) || data.betType == static_cast<int>(AllStarBet::Item);
    stakes[0]->Owner().SetActive(isPaid && isOnHome);
    stakes[1]->Owner().SetActive(isPaid && !isOnHome);
    stakes[isOnHome ? 0 : 1]->Show(static_cast<AllStarBet>(data.betType), data.betNum);
    lblguessTime->SetText(MUtils::GetDateTimeByJAVALong(data.time).Text("yyyy/MM/dd HH:mm:ss"));
    // Period 1 is rounds[0] and period 4 rounds[3]; a period outside this range gives an empty
    // text instead of reading past the array.
    auto round = data.period >= 1 && data.period <= std::ssize(rounds) ? Get(rounds[data.period - 1]) : "";
    auto score = AllStarScoreTemplateVODataCenter::GetTemplateVO(data.scoreBetId);  // none for a bet on the winner
    lblBattleType->SetText(score ? Str(round, "  ", score->scoreLeft, ':', score->scoreRight) : round);
    bool isKnown = data.resultStatus >= 0 && data.resultStatus < std::ssize(results);
    resultLabel->SetText(isKnown ? Get(results[data.resultStatus]) : "");
    // For an unknown status the label keeps its color, which doesn't show because its text is
    // empty.
    if (isKnown) resultLabel->color = colors[data.resultStatus];
  }
};
COMPONENT(UIAllStarGuessHistoryItem, UISuperGridItemCtrl);
class UIAllStarGuessHistoryPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, historyGrid);
  TEMPLATE(UIAllStarGuessHistoryItem, historyItem);
  CHILD(SceneObject, tipLabel);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    // Hidden until the bets have arrived, so that the player isn't told that there are none while
    // the answer is still due.
    tipLabel->SetActive(false);
    // The handler is registered before the request goes out, so that the answer finds it.
    Follow(EmDataType::ALLSTAR_GUESSHISTORY, &UIAllStarGuessHistoryPanel::OnGuessHistoryReceived, false);
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_BetLog(true); });
  }

 private:
  void OnGuessHistoryReceived() {
    auto& bets = allStar->allStarBetLogData.betLogList;
    tipLabel->SetActive(bets.empty());
    historyGrid->SetInfoList(bets, historyItem, false, true);
  }
};
COMPONENT(UIAllStarGuessHistoryPanel, UIPanelCtrlBase);
PANEL(UIAllStarGuessHistoryPanel, UIPanelDefine::AllStarGuessHistoryPanel);
}  // namespace
