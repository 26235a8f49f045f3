/*
 * Runs the screen of the points stage, with a page for the standings and one for the player's own
 * fights. Both are filled from messages: ReceiveWarInfo fills the standings and also settles
 * whether the player is among the participants, which CheckTabCanSelected needs before it opens
 * the second page. Opening that page, or the end of its countdown, asks for the player's own
 * fights again, so the page moves from one state to the next by repeated requests. Replays return
 * straight to it through the panel's page argument.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "player/rank_row.h"
#include "player/role_data_center.h"
#include "pvp/allstar/edition.h"
#include "pvp/allstar/fighter.h"
#include "pvp/allstar/ids.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace AllStarDataCenter;

// The second stage: 32 players fight each other for points. Players who are worshipped get a bonus to their attack.

namespace {
// The answer doesn't come back to the caller; it reaches the open panel as ALLSTAR32_WARINFO news.
void AskStandings() { AllstarCGMessage::CG_AllStar_War_Info(true); }

class UIAllStar32TopRankItemCtrl : public UISuperGridCell<AllStarWarInfoBean> {
 public:
  CHILD(UIRankItemDetail, place);
  CHILD(Label, lblWinRate);
  CHILD(Label, lblAddValue);
  CHILD(UIButton3, worshipBtn);
  void Show() override {
    place->Show({data.rank,
                 {data.roleKey, data.name, data.image, 0, data.lv, data.vip, {}, LineUpOf(data.roleKey)},
                 std::to_string(data.score),
                 std::to_string(data.fightPower)});
    lblWinRate->SetText(Str(data.winRate, '%'));
    lblAddValue->SetText(Get("AllStar32_AddAttack", data.attackAdd));
    // The button follows worshipStatus from the server, with 0 leaving it on.
    worshipBtn->SetState(data.worshipStatus == 0);
  }
  // The row changes nothing itself. Asking for the standings afterwards brings the new bonus,
  // button state and worship count together.
  void OnWorshipBtnClick() { AllstarCGMessage::CG_AllStar_Worship(data.roleKey, true).Then(AskStandings); }
};
COMPONENT(UIAllStar32TopRankItemCtrl, UISuperGridItemCtrl, OnWorshipBtnClick);

std::string Points(int score) { return Get("AllStar32_Score", score); }

class UIAllStar32TopRecordItemCtrl : public UISuperGridCell<WarLogBean> {
 public:
  CHILDREN(AllStarFighterCtrl, sides, 2);
  CHILD(Label, lblRound);
  CHILD(SceneObject, selfMark);  // shown behind the first side when that is the player
  CHILD(SceneObject, emptyObj);  // shown for a round without an opponent
  CHILD(SceneObject, viewBtn);
  void Show() override {
    // A round without an opponent has no target key; the second side is then filled but hidden,
    // and emptyObj takes its place.
    bool hasOpponent = data.targetRoleKey > 0;
    lblRound->SetText(Get("AllStar32_WhatRound", data.round));
    // A result other than 0 marks the first side as the winner, 0 the second.
    sides[0]->Show(data.name, Points(data.score), data.fightPower, data.result != 0, data.vip);
    sides[1]->Show(data.targetName, Points(data.targetScore), data.targetFightPower, data.result == 0, data.targetVip);
    selfMark->SetActive(data.roleKey == Session::roleKey);
    sides[1]->Owner().SetActive(hasOpponent);
    emptyObj->SetActive(!hasOpponent);
    // Only a fight with a log can be replayed.
    viewBtn->SetActive(data.logId > 0);
  }
  void OnViewPvpBtnClick() {
    constexpr int own = 1;
    // The replay leads back to the player's own fights.
    PvpDataCenter::Watch(DuelFrom("City/AllStar32TopPanel|1"), own, data.logId);
  }
};
COMPONENT(UIAllStar32TopRecordItemCtrl, UISuperGridItemCtrl, OnViewPvpBtnClick);

class UIAllStar32TopPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, warInfoPage);
  CHILD(UISuperGrid, warInfoGrid);
  TEMPLATE(UIAllStar32TopRankItemCtrl, rankItem);
  CHILD(Label, lblWorshipCount);
  CHILD(SceneObject, myWarInfoPage);
  CHILD(Label, curIntegral);
  CHILD(Label, riseIntegral);
  CHILD(SceneObject, fightObj);  // shows the next fight
  CHILD(Label, lblStatus);
  CHILD(UICountDownTimer, countdownTimer);
  CHILDREN(AllStarFighterCtrl, sides, 2);
  CHILD(SceneObject, rightUnknowObj);
  CHILD(UISuperGrid, recordGrid);
  TEMPLATE(UIAllStar32TopRecordItemCtrl, recordItem);

  void _OnOpen(const Args& args) override {  // args: the page to begin with, optional
    UIPanelCtrlBase::_OnOpen(args);
    // Back to unknown, so that an answer from an earlier opening doesn't decide about the second
    // tab.
    canOpenMyWarInfo_.reset();
    warInfoGrid->SetInfoList(std::vector<AllStarWarInfoBean>(), rankItem);  // emptied, so that the new list begins at its top
    // An empty message clears the scores, the list and the countdown left from the last opening.
    ShowSelfWarInfo({});
    // The order has to match the enum Page, whose values are also used as the panel's argument.
    tabCtrl->SetTabs({{Get("AllStar32_Standings"), warInfoPage}, {Get("AllStar32_MyFights"), myWarInfoPage}});
    Follow(EmDataType::ALLSTAR32_WARINFO, &UIAllStar32TopPanel::ReceiveWarInfo, false);
    Follow(EmDataType::ALLSTAR32_SELFWARINFO, &UIAllStar32TopPanel::ReceiveSelfWarInfo, false);
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_War_Info(true); });
    // Selects directly, without CheckTabCanSelected. That way a replay can return to the player's
    // own fights although the standings haven't come again yet.
    tabCtrl->SelectTab(args.empty() ? Standings : args.Get<int>(0));
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    StartCityAllStarEnterScene();
  }
  // Decides whether a tapped tab opens. Players who aren't among the 32 have no fights to show.
  void CheckTabCanSelected(int select) {
    // The flag has three states. While it is empty, a tap only repeats the request and the tab
    // stays closed; false gives a tip; true opens the page. The first test must come first, since
    // the second reads the value.
    if (select == MyFights && !canOpenMyWarInfo_)
      AllstarCGMessage::CG_AllStar_War_Info(true);  // the standings haven't come yet
    else if (select == MyFights && !*canOpenMyWarInfo_)
      Tip("AllStar32_CantViewMyWarInfo");
    else
      tabCtrl->SelectTab(select);
  }
  void OnTabSelected(int select) {
    if (select == MyFights) AskSelf();
  }
  void OnHelpBtnClick() {
    UIHelpPanel::Show(Get(tabCtrl->curSelect == MyFights ? "AllStar32_MyWarInfoHelpTips" : "AllStar32_WarInfoHelpTips"));
  }
  void OnRankRewardBtnClick() { OpenPanel(UIPanelDefine::UIAllStarAwardPanel, AllStarStage::STATUS_TOP32_ING); }

 private:
  enum Page { Standings, MyFights };
  void AskSelf() {
    AskUntilTold(*this, [] { return AllstarCGMessage::CG_AllStar_SelfWar(true); });
  }
  void ReceiveWarInfo(const Args& news) {
    if (!news.Has<GC_AllStar_War_Info_Msg>(0)) return;
    auto told = news.Get<GC_AllStar_War_Info_Msg>(0);
    // Decides about the second tab: the player has fights of his own only if his key is in the
    // standings.
    canOpenMyWarInfo_ = std::ranges::count(told.allStarWarInfoList, Session::roleKey, &AllStarWarInfoBean::roleKey) > 0;
    warInfoGrid->SetInfoList(told.allStarWarInfoList, rankItem);
    lblWorshipCount->SetText(Str(told.worshipNum, '/', StaticDataCenter::GetAllStarVO()->inspireTimes));
  }
  void ReceiveSelfWarInfo(const Args& news) {
    if (news.Has<GC_AllStar_SelfWar_Msg>(0)) ShowSelfWarInfo(news.Get<GC_AllStar_SelfWar_Msg>(0));
  }
  // Takes the message by value, because its list is cleared or sorted here before it is shown.
  void ShowSelfWarInfo(GC_AllStar_SelfWar_Msg told) {
    static const char* const states[] = {"", "AllStar32_Matching", "AllStar32_WaitFight", "AllStar32_Fighting"};
    bool goesOn = told.period >= GC_AllStar_SelfWar_Msg::Matching && told.period <= GC_AllStar_SelfWar_Msg::Fights;
    // While the server is still matching, or has sent no uid, the opponent's side is replaced by
    // the unknown mark.
    bool isKnown = told.period != GC_AllStar_SelfWar_Msg::Matching && told.uid > 0;
    curIntegral->SetText(told.score);
    riseIntegral->SetText(told.riseScore);
    // Fights are listed only while the stage goes on or when it is over; in any other period the
    // list is emptied.
    if (!goesOn && told.period != GC_AllStar_SelfWar_Msg::IsOver) told.warLogList.clear();
    // Puts the latest round on top: rounds 1, 3, 2 become 3, 2, 1.
    std::ranges::stable_sort(told.warLogList, std::greater<>(), &WarLogBean::round);
    recordGrid->SetInfoList(told.warLogList, recordItem);
    fightObj->SetActive(goesOn);
    // Has to come before the return, or an old countdown would go on and ask again after the
    // fights have ended.
    countdownTimer->StopCountDown();
    if (!goesOn) return;
    // The period is the index into states, so their order must agree. The return above keeps
    // periods outside the running ones from getting here.
    lblStatus->SetText(Get(states[told.period]));
    constexpr int64_t leastWait = 1000;  // the server may still send 0
    // A negative countdown starts no timer. A 0 is raised to 1000, since a timer that ended at
    // once would send one request after another; 5000 stays as it is.
    if (told.countdown >= 0)
      countdownTimer->StartCountDown(std::max(told.countdown, leastWait), Bound(this, &UIAllStar32TopPanel::AskSelf));
    auto& role = RoleDataCenter::Info();
    sides[0]->Show(role.name, Points(told.score), role.fightpower);
    sides[1]->Show(told.name, Points(told.targetScore), told.fightPower);
    sides[1]->Owner().SetActive(isKnown);
    rightUnknowObj->SetActive(!isKnown);
  }
  std::optional<bool> canOpenMyWarInfo_;  // whether the player is among the 32; unknown until the standings have come
};
COMPONENT(UIAllStar32TopPanel, UIPanelCtrlBase, CheckTabCanSelected, OnTabSelected, OnHelpBtnClick, OnRankRewardBtnClick);
PANEL(UIAllStar32TopPanel, UIPanelDefine::UIAllStar32TopPanel);
}  // namespace
