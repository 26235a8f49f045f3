/*
 * Builds the ladder's screens: a panel with four tabs, the page that shows the player's dan and
 * his rivals, and a popup for a higher dan or a new season. Selecting a tab lets its page ask the
 * server and then draws what is already known; when ladder data arrives, the panel calls Show on
 * the open page. The match page draws from the shared ladder record, which also holds the time of
 * the next refresh and the two flags that open the popup. A page must be selected before the panel
 * can refresh anything.
 */
#include "battle/duel/pvp_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "net/player_names.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "player/shops/combine_shops.h"
#include "player/vip_privileges.h"
#include "pvp/ids.h"
#include "pvp/ladder/ids.h"
#include "pvp/ladder/ladder.h"
#include "scene/game_state.h"
#include "staticdata/commerce/vip.h"
#include "staticdata/static_data_center.h"
#include "ui/ask_until_told.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/countdown.h"
#include "ui/counted.h"
#include "ui/head_icons.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/price.h"
#include "ui/purse.h"
#include "ui/tabs.h"

using NorvikLocalization::Get;
using namespace LadderDataCenter;

namespace {
// One rival on the match page. It keeps a copy of the data it was last given, and both of its
// click handlers address that rival by role key and server.
class UILadderMatchEnemyCtrl : public Component {
 public:
  CHILD(Label, lblEnemyName);
  CHILD(Label, lblEnemyFightValue);
  CHILD(Label, lblDanGrade);
  CHILD(UIImageCtrl, headIcon);
  CHILD(HeadIconFrameCtrl, headFrameCtrl);
  CHILD(AwardGridCtrl, awardCtrl);
  CHILD(SceneObject, challengeBtn);
  CHILD(SceneObject, alreadyBtn);

  // Finds the rival's dan from his points. If none fits, this is logged and the grade stays empty,
  // but the rest is still filled in.
  void SetEnemyInfo(const LadderMathRivalInfo& rival) {
    auto dan = LadderDanTemplateVO::OfPoints(rival.integral);
    if (!dan) Log::Error("ladderVO is null");
    rival_ = rival;
    // Names are chosen by players, so markup is switched off before the text is set and a tag in a
    // name appears as plain characters.
    lblEnemyName->markup = false;
    lblEnemyName->SetText(SystemDataCenter::CombineLadderPlayerName(rival.name, rival.serverID));
    lblEnemyFightValue->SetText(rival.fightPower);
    lblDanGrade->SetText(dan ? Get(dan->ladderNameID) : "");
    headIcon->SetImage(rival.image);
    headFrameCtrl->SetHeadIconFrame(rival.roleKey);
    awardCtrl->ShowAwards(rival.rewardList);
    // Each button has its own test, so a status that is neither Open nor Beaten hides both.
    challengeBtn->SetActive(rival.status == LadderMathRivalInfo::Open);
    alreadyBtn->SetActive(rival.status == LadderMathRivalInfo::Beaten);
  }
  // Await comes before the challenge, so it has already run when an answer can arrive. The
  // follow-up asks for the ladder info again, as a challenge can change the points, the rivals and
  // the challenges left.
  void GoToFight() {
    PvpDataCenter::Await({});
    LadderMatchCGMessage::CG_Ladder_Challenge(rival_.roleKey, rival_.serverID, true).Then([] {
      LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true);
    });
  }
  void OnEnemyClick() { OtherPlayerDataCenter::RequireOtherPlayInfoInLadderMatch(rival_.roleKey, rival_.serverID); }

 private:
  LadderMathRivalInfo rival_;
};
COMPONENT(UILadderMatchEnemyCtrl, Component, GoToFight, OnEnemyClick);

// The player's dan and three rivals.
class UILadderMatchPage : public LadderPage {
 public:
  CHILD(Label, lblDanName);
  CHILD(Label, lblCurRank);
  CHILD(Label, lblIntegralValue);
  CHILD(Label, lblFightValue);
  CHILD(Label, lblRemainCount);
  CHILD(UICountDownTimer, countDownTimer);
  CHILD(UITextureCtrl, danTexture);
  CHILD(ProgressBar, integralSlider);
  CHILDREN(UILadderMatchEnemyCtrl, enemies, 3);
  CHILD(UIButton3, refreshBtn);
  CHILD(Label, lblRefreshCd);
  CHILD(Label, lblRemainRefreshCount);
  CHILD(PriceCtrl, costIconCtrl);

  // Hides the rivals until Show has data for them. Show returns early while the dan is unknown and
  // so leaves them hidden; if it is known, the panel's refresh right after this call brings them
  // back at once.
  void Ask() override {
    for (auto& enemy : enemies) enemy->Owner().SetActive(false);
    AskForInfo();
  }
  void Show() override {
    auto dan = GetMyDanVO();
    if (!dan) return;
    auto& info = *ladder->info;
    // The points of the next dan, but at least 1 because the slider divides by it. With 150 points
    // and a next dan at 200, the label reads 150/200 and the slider stands at 0.75.
    int aim = std::max(dan->Next()->ladderIntegral, 1);
    lblDanName->SetText(Get(dan->ladderNameID));
    // A ranking of 0 or less counts as unranked and hides the label.
    lblCurRank->Owner().SetActive(info.ranking > 0);
    lblCurRank->SetText(Get("LadderMatch_Rank", info.ranking));
    lblIntegralValue->SetText(Str(info.integral, "/", aim));
    integralSlider->value = static_cast<float>(info.integral) / static_cast<float>(aim);
    lblFightValue->SetText(RoleDataCenter::Info().fightpower);
    lblRemainCount->SetText(info.surplusChallengeTime);
    // When the countdown ends, the page asks for fresh info. A time already past gets an empty
    // delegate, as otherwise the answer would call Show, which could ask again at once, and so on
    // without end.
    bool isToCome = ladder->nextFightsAt > SystemDataCenter::Now();
    countDownTimer->CountDownTo(ladder->nextFightsAt, isToCome ? Bound(this, &UILadderMatchPage::AskForInfo) : VoidDelegate());
    danTexture->SetTexture(dan->ladderPicture);
    ShowRivals(info.rivalInfo);
    ShowRefresh();
    // Show runs at every update of the data, so the flag is cleared before the popup opens;
    // otherwise the same rise would be announced again.
    if (ladder->isDanUp) {
      ladder->isDanUp = false;
      OpenPanel(UIPanelDefine::LadderMatchPanelGoHigher);
    }
    if (ladder->isOpenNewSeason) {
      ladder->isOpenNewSeason = false;
      OpenPanel(UIPanelDefine::LadderMatchPanelNewSeason);
    }
  }
  // Keeps the seconds running and enables the button again when the rest is over, without waiting
  // for a message.
  void Step() override { ShowRefresh(); }

  void OnRefreshBtnClick() {
    if (!ladder->info) return Ask();  // the price of other rivals isn't known yet
    // In milliseconds. The rest begins with the click and not with the answer, so the next
    // ShowRefresh already disables the button. As the time is kept in the ladder record, a newly
    // opened page still respects it.
    constexpr int64_t rest = 5000;
    ladder->refreshableAt = SystemDataCenter::Now() + rest;
    LadderMatchCGMessage::CG_Refresh_Rival(true);
  }
  void OnHelpBtnClick() { UIHelpPanel::Show(Get("LadderMatch_Help")); }
  void OnLadderMedalShopBtnClick() { OpenShop(CombineShopType::LADDERMEDALSHOP); }

 private:
  // Also serves the countdown, which must not hide the rivals as Ask does.
  void AskForInfo() {
    AskUntilTold(*this, [] { return LadderMatchCGMessage::CG_Show_Ladder_Match_Info(true); });
  }
  // Shows the weakest rival first; equal ones keep the server's order. The list is a copy, so the
  // sorting leaves the ladder record alone. With two rivals the third control is hidden, and
  // rivals beyond the third are ignored.
  void ShowRivals(std::vector<LadderMathRivalInfo> rivals) {
    std::ranges::stable_sort(rivals, {}, &LadderMathRivalInfo::fightPower);
    if (rivals.size() < enemies.size()) Log::Error(Str("服务器发来的对手小于3个，个数为：", rivals.size()));
    for (size_t i = 0; i < enemies.size(); ++i) {
      enemies[i]->Owner().SetActive(i < rivals.size());
      if (i < rivals.size()) enemies[i]->SetEnemyInfo(rivals[i]);
    }
  }
  // Shows whether the player can ask for other rivals now, and whether that is free.
  void ShowRefresh() {
    // Step calls this even before the first answer has come.
    if (!ladder->info) return;
    auto vip = RoleDataCenter::GetVipPrivilegeTemplateVo();
    int64_t rest = ladder->refreshableAt - SystemDataCenter::Now();
    // Falls below zero once paid refreshes were used: with 3 free ones and 5 used it is -2.
    int free = (vip ? vip->ladderResetNub : 0) - ladder->info->refTime;
    bool canRefresh = rest <= 0;
    refreshBtn->SetState(canRefresh);
    lblRefreshCd->Owner().SetActive(!canRefresh);
    // Rounds down, so 4999 ms reads as 4 and the last second as 0.
    lblRefreshCd->SetText(Str(rest / 1000, Get("Id_General_Time_Sceond")));
    lblRemainRefreshCount->Owner().SetActive(canRefresh && free > 0);
    lblRemainRefreshCount->SetText(Str(Get("LadderMatch_RemainFreeCount"), " ", free));
    // 1 - free is the number of the next paid refresh: 1 when free is 0, and 3 when it is -2.
    // While the button rests, the price is 0.
    int price = canRefresh && free < 1 ? RepeatPrice<LadderDanChangeTemplateVO>(1 - free) : 0;
    std::pair shown(price, RoleDataCenter::GetMoneyNum(ItemKinds::Diamond));
    // As this runs in Step, the price control is only touched when the price or the player's
    // diamonds differ from what it shows.
    if (std::exchange(shownPrice_, shown) != shown) costIconCtrl->SetPrice({ItemKinds::Diamond, 0, price});
  }
  std::pair<int, int64_t> shownPrice_{-1, 0};  // and the player's diamonds, which it tells too
};
COMPONENT(UILadderMatchPage, Component, OnRefreshBtnClick, OnHelpBtnClick, OnLadderMedalShopBtnClick);

class UILabberMatchPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILDREN(SceneObject, pages, 4);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    for (auto type : {EmDataType::LadderMatchInfo, EmDataType::LadderMatchRefreshInfo, EmDataType::LadderMatchRank,
                      EmDataType::LadderMatchShowAward})
      Follow(type, &UILabberMatchPanel::Refresh, false);
    tabCtrl->SetTabs({{Get("LadderMatch_Tab1"), &*pages[0]},
                      {Get("LadderMatch_Tab2"), &*pages[1]},
                      {Get("LadderMatch_Tab3"), &*pages[2]},
                      {Get("LadderMatch_Tab4"), &*pages[3]}});
    AskUntilTold(*this, [] { return LadderMatchCGMessage::CG_Ladder_Match_Show_Reward(true); });
    // Forgets the tab of an earlier opening. If 0 were left here, OnTabSelected would take the
    // first tab for already open and return without asking.
    curIndex_ = -1;
    tabCtrl->SelectTab(0);
  }
  void CloseClick() override {
    UIPanelCtrlBase::CloseClick();
    Main::StartCityScene();
  }
  // Sets the index before Current is used, since Current looks the page up by it. Ask goes first
  // and Refresh then draws, so known data appears without waiting for the answer.
  void OnTabSelected(int index) {
    if (curIndex_ == index) return;
    curIndex_ = index;
    Current().Ask();
    Refresh();
  }
  // Opens the last tab, however many pages there are.
  void OnShowCurOfficial() { tabCtrl->SelectTab(static_cast<int>(pages.size()) - 1); }

 private:
  LadderPage& Current() { return *pages[static_cast<size_t>(curIndex_)]->Get<LadderPage>(); }
  void Refresh() { Current().Show(); }
  int curIndex_ = -1;
};
COMPONENT(UILabberMatchPanel, UIPanelCtrlBase, OnTabSelected, OnShowCurOfficial);
PANEL(UILabberMatchPanel, UIPanelDefine::LabberMatchPanel);

// Announces a higher dan or a new season.
class UILadderMatchPageDanUpAndNewOpen : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblDanTip);
  CHILD(UITextureCtrl, danTexture);
  OPTIONAL_CHILD(AwardGridCtrl, curDanAwards);
  OPTIONAL_CHILD(SceneObject, nextDan);  // hidden if the player has the highest dan
  OPTIONAL_CHILD(AwardGridCtrl, nextDanAwards);
  // Serves two panels, told apart by their optional children: one that has curDanAwards announces
  // a rise, one without it a new season.
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    auto dan = GetMyDanVO();
    if (!dan) return;
    danTexture->SetTexture(dan->ladderPicture);
    lblDanTip->SetText(Get(curDanAwards ? "LadderMatch_UpDanTip" : "LadderMatch_NewOpenTip", Get(dan->ladderNameID)));
    if (curDanAwards) curDanAwards->ShowAwards(GetDanAwardList(dan->ladderID));
    // The highest dan is its own next one, so equal IDs mean that there is nothing further to
    // show.
    if (nextDan) nextDan->SetActive(dan->Next()->ladderID != dan->ladderID);
    if (nextDanAwards) nextDanAwards->ShowAwards(GetDanAwardList(dan->Next()->ladderID));
  }

 private:
  // Joins the rewards of all rows of the kind Dan whose condition is this dan's ID; without such a
  // row the list is empty.
  static Rewards GetDanAwardList(int dan) {
    Rewards awards;
    for (auto* row : RankRewardTemplateVODataCenter::Rows())
      if (row->rewardType == LadderReward::Dan && row->rewardConditions == dan)
        for (auto& award : Counted(row->rewards)) awards.push_back(award);
    return awards;
  }
};
COMPONENT(UILadderMatchPageDanUpAndNewOpen, UIPanelCtrlBase);
PANEL(UILadderMatchPageDanUpAndNewOpen, UIPanelDefine::LadderMatchPanelGoHigher, UIPanelDefine::LadderMatchPanelNewSeason);
}  // namespace
