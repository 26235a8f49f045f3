/*
 * Draws the contest's main screen and its sign-up screen from the shared `contest` data. The outer
 * panel asks for the status, follows the data events and hands them to the page whose tab is open,
 * which then redraws itself whole. The main field page chooses between sign-up and bracket by
 * status and fight state, and drives the coin page for the buff. Taps mostly just send requests,
 * and the screen changes when new data arrive, so the Show methods must bear being called at any
 * moment and many times over.
 */
#include <numbers>

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "engine/clock.h"
#include "hero/lineup/ids.h"
#include "hero/opponents/ids.h"
#include "net/data_bus.h"
#include "net/player_names.h"
#include "net/system_module.h"
#include "player/shops/combine_shops.h"
#include "pvp/contest/contest_bracket.h"
#include "pvp/contest/ids.h"
#include "pvp/contest/podium.h"
#include "pvp/ids.h"
#include "ui/ask_until_told.h"
#include "ui/buttons.h"
#include "ui/help_panel.h"
#include "ui/panel.h"
#include "ui/particle_effects.h"
#include "ui/tabs.h"

using enum EmCompetitionStatus;
using NorvikLocalization::Get;
using namespace CompetitionDataCenter;

namespace {
// One of yesterday's best three, who can be cheered once a day.
class CompetitionTopCtrl : public Component {
 public:
  CHILD(Label, roleNameLabel);
  CHILD(Label, clubNameLabel);
  CHILD(SceneObject, nobodyObj);
  CHILD(UIButton3, wonderfulButObj);
  CHILD(Label, wonderfulNum);

  // Null stands for an empty place: the record falls back to one with roleKey 0, and the name,
  // club and button follow from that. The record is copied, so a later tap doesn't depend on the
  // list it came from.
  void SetData(const ContestRoleInfo* role) {
    role_ = role ? *role : ContestRoleInfo();
    bool isSomebody = role_.roleKey != 0;
    nobodyObj->SetActive(!isSomebody);
    roleNameLabel->SetText(NameWithClub(role_));
    UIBlueDiamondCtrl::ShowBefore(*roleNameLabel, MemberOf(role_));
    clubNameLabel->SetText(!isSomebody ? "" : role_.clubName.empty() ? Get("Competitition_noclub") : role_.clubName);
    wonderfulButObj->Owner().SetActive(isSomebody && IsBetweenContests());
    // Lit only when the main reply is there and names nobody as cheered. One cheer therefore greys
    // the button on all three places, and before the reply it stays grey too.
    wonderfulButObj->SetState(contest->mainMsg && contest->mainMsg->clickWonderfulId <= 0);
    wonderfulNum->SetText(role_.clickWonderfulCount);
  }
  void OnClick() {
    if (role_.roleKey != 0) OpenPanel(UIPanelDefine::RankingOwnHeroPanel, role_.Card());
  }
  void OnClickWondful() {
    // The second request waits for the answer to the first, or it could still bring the count from
    // before the cheer.
    ContestCGMessage::CG_Click_Wonderful(role_.roleKey, true).Then([] {
      ContestCGMessage::CG_Get_MainContestInfo(true);  // this tells the new number of cheers
    });
  }

 private:
  // Adds the club to a player's name. Players of all servers meet here, so their names may begin with the server: "S3.Kai"
  // becomes "S3.[AB]Kai".
  static std::string NameWithClub(const ContestRoleInfo& role) {
    // Without a club flag the search is skipped, and the plain join is used as for a name without
    // a dot. Otherwise the first dot counts: in "S3.Kai" it is at 2, so the flag goes in at 3.
    auto dot = role.clubFlag.empty() ? std::string::npos : role.roleName.find('.');
    if (dot == std::string::npos) return SystemDataCenter::CombineClubAndName(role.roleName, role.clubFlag);
    return std::string(role.roleName).insert(dot + 1, Str('[', role.clubFlag, ']'));
  }
  ContestRoleInfo role_;
};
COMPONENT(CompetitionTopCtrl, Component, OnClick, OnClickWondful);

// A page over the main field: one of the best eight throws a coin for a buff that helps or hinders him in the knockout.
class CompetitionBuffPanel : public Component {
 public:
  CHILD(Label, buffContentlabel);
  CHILD(SceneObject, coin);
  CHILD(Sprite, coinFace);
  OPTIONAL_CHILD(Animation, coinAnimation);           // the coin's movements; without them the coin just turns
  OPTIONAL_CHILD(UIParticleEffect, coinEffectDaiJi);  // played while the player chooses
  CHILD(UIParticleEffect, coinEffectZhuan);           // played while the coin turns
  CHILD(SceneObject, choice);                         // the buttons to throw the coin, or not to
  CHILD(SceneObject, buntton_closeAfterChoose);

  // Starts afresh. A running spin must be stopped and the page made active before Show, because
  // Show returns at once on a hidden page or during a spin.
  void Open() {
    spinning_.Stop();
    turns_ = false;
    angle_ = 0;
    coinFace->grey = false;
    Owner().SetActive(true);
    Show();
  }
  // Runs on each refresh of the main field, not just on opening. A buff that is already drawn
  // starts the spin, also when the player reopens the page to look at it again; without one, the
  // choice and the waiting coin appear.
  void Show() {
    if (!Owner().ActiveSelf() || spinning_.Running()) return;
    bool hasDrawn = BuffId() > 0;
    coin->SetActive(true);
    choice->SetActive(!hasDrawn);
    buntton_closeAfterChoose->SetActive(false);
    buffContentlabel->SetText(hasDrawn ? "" : Get("Competition_Buff_About"));
    if (hasDrawn) {
      // The outcome is known before the coin turns, and the spin only plays it out.
      spinning_ = Spin();
      return;
    }
    if (coinAnimation) coinAnimation->Play("DaiJi01");
    if (coinEffectDaiJi) coinEffectDaiJi->PlayLoop();
  }
  // The spin shows the result as well, a second after its clip. Whichever comes later sets the
  // same state again. Without a buff there is no result, so the choice stays.
  void OnAimEndAndReceiveData() {  // called by templates when the coin has come to rest
    if (BuffId() > 0) ShowResult();
  }
  void Step() override {
    constexpr float turn = 14;  // radians per second
    if (turns_) angle_ += turn * Clock::DeltaTime();
    // The width follows the cosine, so the flat coin seems to turn: 1 at angle 0, edge-on at pi/2,
    // mirrored at pi. At 14 radians per second a full turn takes about 0.45 seconds. It is set on
    // every step, so the resting angle takes effect too.
    coin->scale.x = std::cos(angle_);
  }
  void OnNeedBtnClick() {
    // With a buff already drawn the tap just closes the page. Otherwise only the request goes out,
    // and the coin starts to turn once Show finds the new buff.
    if (BuffId() > 0)
      OnDontNeedBtnClick();
    else
      ContestCGMessage::CG_Select_Buff();
  }
  void OnDontNeedBtnClick() { Owner().SetActive(false); }

 private:
  Routine Spin() {
    auto row = CompetitionBuffTemplateVODataCenter::GetTemplateVO(BuffId());
    constexpr int raises = 1;
    // A buff without a template row counts as tails, like any libraryId other than 1.
    bool isHeads = row && row->libraryId == raises;
    const char* clip = isHeads ? "Zhuan02" : "Zhuan01";
    // Null when the coin has no animation or the animation lacks this clip. Step then turns the
    // coin for 3 seconds instead.
    auto* known = coinAnimation ? (*coinAnimation)[clip] : nullptr;
    if (coinEffectDaiJi) coinEffectDaiJi->Stop();
    coinEffectZhuan->Play();
    if (known) coinAnimation->Play(clip);
    turns_ = !known;
    co_await Seconds(known ? known->Length() : 3);
    turns_ = false;
    // After 3 seconds of turning by Step the angle is near 42 radians, with the coin at some
    // chance width. It is set to 0 for heads or pi for tails, so that it rests at full width.
    // After a clip it is 0, which leaves the scale at 1.
    angle_ = isHeads || known ? 0 : std::numbers::pi_v<float>;
    coinFace->grey = !isHeads;
    coinEffectZhuan->Stop();
    // Leaves the fallen coin in view for a moment, since ShowResult hides it.
    co_await Seconds(1);
    ShowResult();
    co_await Until([this] { return !Owner().ActiveSelf(); });  // so that other news don't spin the coin again
  }
  void ShowResult() {
    coin->SetActive(false);
    buffContentlabel->SetText(GetBuffTips(BuffId()));
    buntton_closeAfterChoose->SetActive(true);
  }
  // While this runs, Show leaves the page alone; it ends only after the page has been closed, or
  // when Open stops it.
  Routine spinning_;
  bool turns_ = false;
  float angle_ = 0;
};
COMPONENT(CompetitionBuffPanel, Component, OnNeedBtnClick, OnDontNeedBtnClick, OnAimEndAndReceiveData);

// What the contest offers at the moment: the sign-up, bets, or the bracket of the knockout.
class CompetitionMainFieldPage : public ContestPage {
 public:
  CHILD(SceneObject, signUpGroup);  // holds the sign-up and the bets, with yesterday's best players
  CHILDREN(CompetitionTopCtrl, yesterdayTop3, 3);
  CHILD(ContestPodium, podium);
  CHILD(CompetionTop8Ctrl, top8Ctrl);
  CHILD(Label, phaseLabel);
  CHILD(UICountDownTimer, phaseTime);
  CHILD(UIButton3, betbutton);
  CHILD(UIButton3, lightSignUpBtn);
  CHILD(SceneObject, missSignUpBtn);
  CHILD(UIImageCtrl, buffIcon);
  CHILD(Label, buffDesLabel);
  CHILD(SceneObject, selectBuff);
  CHILD(CompetitionBuffPanel, buffObj);

  // Forgetting the last offer lets the coin page open by itself again on this visit, even if
  // status and round haven't changed.
  void Ask() override {
    offeredIn_ = {};
    AskForMain();
  }
  void AskAgain() override {  // during the qualifiers the bracket is still empty
    if (GetFightstate() != InAudition) AskForMain();
  }
  void Show() override {
    auto status = Status();
    // A closed contest shows the bracket, and so does any fight state except at the end of the
    // sign-up. With status NONE and no fight, both halves stay hidden.
    bool isFought = status == CONTEST_STATUS_CLOSE || (GetFightstate() != NoFight && status != CONTEST_STATUS_SIGNUP_END);
    signUpGroup->SetActive(status != NONE && !isFought);
    top8Ctrl->Owner().SetActive(isFought);
    if (isFought)
      top8Ctrl->SetData(contest->knockout, false);
    else
      ShowTop3Model();
    phaseLabel->SetText(PhaseText());
    phaseTime->CountDownTo(contest->nextCheckAt);
    bool isOpen = status == CONTEST_STATUS_SIGNUP;
    // There are three cases: open and not signed up gives a lit button, signed up gives a grey one
    // in any phase, and closed without a sign-up shows the mark for having missed it.
    lightSignUpBtn->Owner().SetActive(isOpen || HasSignUp());
    lightSignUpBtn->SetState(isOpen && !HasSignUp());
    missSignUpBtn->SetActive(!isOpen && !HasSignUp());
    betbutton->SetState(status == CONTEST_STATUS_BETTING_BUFF);
    betbutton->interactable = true;  // a tap on a grey button tells why it is grey
    CheckBuffIconState();
  }
  void OnSignUpBtnClicked() { OpenPanel(UIPanelDefine::CompetitionSignUpPanel); }
  void OnBetBtnClicked() {
    if (Status() != CONTEST_STATUS_BETTING_BUFF) return Tip("Competition_OnlyBetTimeCanBet");
    OpenPanel(UIPanelDefine::CompetitionBetPanel);
  }
  void OnBuffSelectedButtonClick() { buffObj->Open(); }
  void CheckBattleStateRepeat() {  // called again and again by templates while a round is fought
    // Any other status ends the repeated calls from within, so they must be started again for the
    // next round.
    if (Status() == CONTEST_STATUS_ELIMINATE_START_BATTLE)
      ContestCGMessage::CG_Get_ContestStatus(true);
    else
      CancelCalls(&CompetitionMainFieldPage::CheckBattleStateRepeat);
  }

 private:
  void AskForMain() {
    AskUntilTold(*this, [] { return ContestCGMessage::CG_Get_MainContestInfo(true); });
  }
  void ShowTop3Model() {
    // A place without a player keeps hero 0, which the podium leaves empty. With two players the
    // third entry stays 0 and the third card is cleared by the null.
    std::array<int, 3> heroes{};
    auto& best = contest->top3Yesterday;
    for (size_t i = 0; i < heroes.size(); ++i) {
      auto* role = i < best.size() ? &best[i] : nullptr;
      yesterdayTop3[i]->SetData(role);
      if (role) heroes[i] = GetContestRoleInfoModelID(*role);
    }
    podium->Show(heroes);
  }
  // The page with the coin opens by itself when the player opens this page, and when the contest has gone on.
  void CheckBuffIconState() {
    // `has` includes `canHave`, so the icon of a drawn buff disappears as soon as the phase is
    // over or the player isn't among the eight.
    bool canHave = Status() == CONTEST_STATUS_BETTING_BUFF && AmIInTop8(), has = canHave && BuffId() > 0;
    buffIcon->Owner().SetActive(has);
    selectBuff->SetActive(canHave && !has);
    buffDesLabel->SetText(has ? GetBuffTips(BuffId()) : "");
    if (auto row = has ? CompetitionBuffTemplateVODataCenter::GetTemplateVO(BuffId()) : nullptr)
      buffIcon->SetImage(row->buffImageID);
    // While no buff is drawn, this is compared with the last offer and then stored in its place.
    // If the coin was offered in round 1 and the player closed it, further refreshes in round 1
    // only reach Show, which ignores the hidden page; round 2 differs and opens it again.
    std::tuple now(static_cast<int>(Status()), RoundNum(), HasSignUp());
    if (!canHave)
      buffObj->OnDontNeedBtnClick();
    else if (!has && std::exchange(offeredIn_, now) != now)
      buffObj->Open();
    else
      buffObj->Show();
  }
  // For which the coin was offered last: status, round, and whether the player had signed up.
  std::tuple<int, int, bool> offeredIn_;
};
COMPONENT(CompetitionMainFieldPage, Component, OnSignUpBtnClicked, OnBetBtnClicked, OnBuffSelectedButtonClick,
          CheckBattleStateRepeat);

// Opened with the number of the page to show.
class CompetitionPanel : public UIPanelCtrlBase {
 public:
  enum { TAB_INDEX_MAIN_FIELD, TAB_INDEX_MY_FIGHT, TAB_INDEX_REVIEW };
  CHILD(UITabCtrl, tabCtrl);
  CHILDREN(SceneObject, pages, 3);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    using namespace EmDataType;
    for (auto type : {Competition_SignState, Competition_YesterdayTop3, Competition_TodayKnockout, Competition_HistoryKnockout,
                      Competition_MyHistory, Competition_MyBattleData, Competition_Buff})
      Follow(type, &CompetitionPanel::Refresh, false);
    // The status has its own handler because it makes the page ask for new data, while the other
    // events only need a redraw.
    Follow(Competition_Status, &CompetitionPanel::OnStatusChange, false);
    tabCtrl->SetTabs(
        {{Get("Competition_Tab1"), &*pages[0]}, {Get("Competition_Tab2"), &*pages[1]}, {Get("Competition_Tab3"), &*pages[2]}});
    // Makes the selection below count as a change, even if the panel last showed the same tab.
    // Otherwise OnTabSelected would return before the page asks for its data.
    curSelectTab_ = -1;
    int wanted = args.Get<int>(0);
    tabCtrl->SelectTab(wanted >= 0 && wanted < static_cast<int>(pages.size()) ? wanted : TAB_INDEX_MAIN_FIELD);
    AskForStatus();
  }
  void _OnResume() override {
    SystemCGMessage::CG_Sys_GetTime(true);  // sets the clock anew, because the contest's fights begin exactly on time
    Refresh();
  }
  // Decides whether a tap may change the tab. While the status or the main reply is missing, the
  // tap only requests them, and the player has to tap again.
  void CheckTabCanSelected(int select) {
    if (Status() == NONE || !contest->mainMsg) {  // it isn't known yet which pages are closed
      AskForStatus();
      ContestCGMessage::CG_Get_MainContestInfo(true);
    } else if (auto* why = WhyClosed(select))
      Tip(why);
    else
      tabCtrl->SelectTab(select);
  }
  void OnTabSelected(int select) {
    if (curSelectTab_ == select) return;
    // Must be stored before Page(), which looks the page up by it. The refresh then draws what is
    // already known, without waiting for the replies.
    curSelectTab_ = select;
    Page().Ask();
    Refresh();
  }
  void OnHelpBtnClicked() { UIHelpPanel::Show(Get("Competition_help")); }
  void OnExchangeBtnClicked() { OpenShop(CombineShopType::COMPETITIONSHOP); }
  void OnRankBtnClicked() { OpenPanel(UIPanelDefine::CompetitionRankingPanel); }

 private:
  // Returns the key of the text that tells why a tab is closed, or null if it is open. The main
  // field is open at all times.
  static const char* WhyClosed(int tab) {
    if (tab == TAB_INDEX_MY_FIGHT && !HasSignUp())
      return IsBetweenContests() ? "Competition_battleIsNotBegin_PleaseWait" : "Competition_noSignupCantSeeMyInfo";
    if (tab != TAB_INDEX_REVIEW) return nullptr;
    if (!IsBetweenContests()) return "Competition_BattleIsProcessing_cantCheckYestorday";
    return contest->top3Yesterday.empty() ? "Competition_first_noResult" : nullptr;
  }
  void AskForStatus() {
    AskUntilTold(*this, [] { return ContestCGMessage::CG_Get_ContestStatus(true); });
  }
  // Needs a selected tab: -1 would turn into a huge index, which is why Refresh tests for it
  // first.
  ContestPage& Page() { return *pages[static_cast<size_t>(curSelectTab_)]->Get<ContestPage>(); }
  void Refresh() {
    if (curSelectTab_ >= 0) Page().Show();
  }
  void OnStatusChange() {
    Page().AskAgain();
    Refresh();
  }
  int curSelectTab_ = -1;
};
COMPONENT(CompetitionPanel, UIPanelCtrlBase, CheckTabCanSelected, OnTabSelected, OnHelpBtnClicked, OnExchangeBtnClicked,
          OnRankBtnClicked);
PANEL(CompetitionPanel, UIPanelDefine::CompetitionPanel);

// One row of the sign-up screen. The selection is compared by team number, not by position, and
// each row tests it only in SetInfo, so a new choice needs all rows redrawn.
class CompetitionTeamItem : public Component {
 public:
  CHILD(Label, signupNumLabel);
  CHILD(Label, teamNameLabel);
  CHILD(SceneObject, recommendMark);
  CHILD(SceneObject, selectedMark);
  void SetInfo(const ContestTeamGroup& team, bool isRecommended) {
    signupNumLabel->SetText(Get("Competition_signup_numofSignUp", team.teamGroupCount));
    teamNameLabel->SetText(Get("Competition_signup_teamnum", team.teamGroup));
    recommendMark->SetActive(isRecommended);
    selectedMark->SetActive(contest->signupIndex == team.teamGroup);
  }
};
COMPONENT(CompetitionTeamItem, Component);

// Signs the player up for one of the contest's teams, with his present line-up.
class CompetitionSignupPanel : public UIPanelCtrlBase {
 public:
  CHILDREN(CompetitionTeamItem, teamItemlist, 4);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Follow(EmDataType::Competition_SignState, &CompetitionSignupPanel::ShowTeams);
    ShowTeams();
  }
  void ShowTeams() {
    auto teams = contest->mainMsg ? contest->mainMsg->teamGroupList : std::vector<ContestTeamGroup>();
    // On a tie the first one wins: counts of 30, 12, 12 and 40 recommend the second team. On an
    // empty list this is the end, which the loop never dereferences.
    auto fewest = std::ranges::min_element(teams, {}, &ContestTeamGroup::teamGroupCount);
    bool isChosen = std::ranges::any_of(teams, [](auto& team) { return team.teamGroup == contest->signupIndex; });
    // A choice that is still on the list is kept; otherwise the recommended team is preselected.
    if (!isChosen && fewest != teams.end()) contest->signupIndex = fewest->teamGroup;
    for (size_t i = 0; i < teamItemlist.size(); ++i) {
      teamItemlist[i]->Owner().SetActive(i < teams.size());
      if (i < teams.size()) teamItemlist[i]->SetInfo(teams[i], &teams[i] == &*fewest);
    }
  }
  void OnTeamClick(int index) {
    if (!contest->mainMsg) return;
    // The index counts rows from 0 and is translated into the team's own number. An index outside
    // the list throws.
    contest->signupIndex = contest->mainMsg->teamGroupList.at(static_cast<size_t>(index)).teamGroup;
    ShowTeams();
  }
  void OnSignUpClick() {
    if (Status() != CONTEST_STATUS_SIGNUP) return;
    // Nothing is sent until the player confirms, and the team is read at that moment. The other
    // button leads to the line-up instead.
    MUtils::ShowNotice(
        Get("Competition_ConfirmFormation"), [] { ContestCGMessage::CG_ContestSignup(contest->signupIndex, true); },
        [] { OpenPanel(UIPanelDefine::FormationPanel); }, Get("Competition_SignUp_buttonLabel_sureSignUp"),
        Get("Competition_SignUp_buttonLabel_changformation"));
  }
};
COMPONENT(CompetitionSignupPanel, UIPanelCtrlBase, OnTeamClick, OnSignUpClick);
PANEL(CompetitionSignupPanel, UIPanelDefine::CompetitionSignUpPanel);
}  // namespace
