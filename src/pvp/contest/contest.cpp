/*
 * Keeps the state of the daily contest for the current player and answers the questions that the
 * screens ask about it. The handlers in ContestGCHandler store a server message in `contest` and
 * then, for nearly all of them, report a data type so that listeners redraw. They store first
 * because listeners read `contest`, not the message. The query functions return NONE, 0, false or
 * an empty value while the message they need hasn't come. Each status message also starts the
 * timer that asks for the next one, which keeps the client in step with the phases.
 */
#include "pvp/contest/contest.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "net/server_time.h"
#include "player/function_switches.h"
#include "player/functions.h"
#include "player/go_to.h"
#include "player/role_data_center.h"
#include "pvp/contest/ids.h"
#include "pvp/contest/my_fights.h"
#include "pvp/ids.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ask_until_told.h"
#include "ui/panel.h"

using enum EmCompetitionStatus;
using NorvikLocalization::Get;
using namespace CompetitionDataCenter;

// The first three types share one request, but their data comes in through separate handlers:
// GC_Get_MainContestInfo, GC_Get_HistroyHigh and GC_Get_Eliminate.
FETCH(Competition_SignState, ContestCGMessage::CG_Get_MainContestInfo(true));
FETCH(Competition_YesterdayTop3, ContestCGMessage::CG_Get_MainContestInfo(true));
FETCH(Competition_TodayKnockout, ContestCGMessage::CG_Get_MainContestInfo(true));
FETCH(Competition_HistoryKnockout, ContestCGMessage::CG_Get_LastContest(true));
FETCH(Competition_MyHistory, ContestCGMessage::CG_Get_SelfContest(true));
FETCH(Competition_MyBattleData, ContestCGMessage::CG_Get_SelfScheduleInfo(true));

// Translates a contestant into the form that the line-up card and the hero panel take. The power
// here is the server's battlevalue, whereas Power() adds up the heroes, so the two may differ.
ArenaInfo ContestRoleInfo::Card() const {
  return {.roleKey = roleKey,
          .name = roleName,
          .image = image,
          .lv = roleLevel,
          .vipLevel = roleVip,
          .fightPower = battlevalue,
          .clubName = clubName,
          .clubFlag = clubFlag,
          .showBuleVipState = showBuleVipState,
          .showBuleVipLevel = showBuleVipLevel,
          .showYellowVipState = showYellowVipState,
          .showYellowVipLevel = showYellowVipLevel,
          .godBeast = {.petId = petId, .dressId = petFashionDressId},
          .arenaHeroList = heroInfoList};
}
int64_t ContestRoleInfo::Power() const {
  int64_t power = 0;
  for (auto& hero : heroInfoList) power += hero.fightPower;
  return power;
}
// Points into contestRoleList, so the result lives only as long as this fight does. The test for 0
// is needed because an empty side may have the key 0 and would otherwise match an undecided fight.
const ContestRoleInfo* ContestBattleInfo::Winner() const {
  auto winner = std::ranges::find(contestRoleList, winuid, &ContestRoleInfo::roleKey);
  return winuid == 0 || winner == contestRoleList.end() ? nullptr : &*winner;
}

namespace CompetitionDataCenter {
PerPlayer<Contest> contest;

EmCompetitionStatus Status() {
  return contest->contestStatus ? static_cast<EmCompetitionStatus>(contest->contestStatus->status) : NONE;
}
int RoundNum() { return contest->contestStatus ? contest->contestStatus->round : 0; }
bool HasSignUp() { return contest->mainMsg && contest->mainMsg->hadsignup == 1; }
int BuffId() { return contest->mainMsg ? contest->mainMsg->buffId : 0; }
bool AmIInTop8() {
  auto isMe = [](auto& role) { return role.roleKey == Session::roleKey; };
  return std::ranges::any_of(contest->knockout, [&](auto& fight) { return std::ranges::any_of(fight.contestRoleList, isMe); });
}
bool IsBetweenContests() { return Status() == CONTEST_STATUS_SIGNUP || Status() == CONTEST_STATUS_BEGIN_SETTLEMENT; }
// Relies on the numeric order of the phases: 2 to 6 are the audition and 8 to 10 the knockout.
// Phase 7, in which bets are placed, lies between them and gives NoFight, as do 1, 11, 100 and
// NONE.
Fightstate GetFightstate() {
  auto status = Status();
  if (status >= CONTEST_STATUS_SIGNUP_END && status <= CONTEST_STATUS_AUDITION_END) return InAudition;
  return status >= CONTEST_STATUS_ELIMINATE_START_BATTLE && status <= CONTEST_STATUS_ELIMINATE_END ? InKnockout : NoFight;
}
std::string GetCurFightstateDes() {
  bool isFought = Status() == CONTEST_STATUS_AUDITION_START_BATTLE || Status() == CONTEST_STATUS_AUDITION_END_BATTLE;
  switch (GetFightstate()) {
    case NoFight:
      return Get("CommonLabel_none");
    case InAudition:
      return isFought ? GetFightStateDes(InAudition, RoundNum()) : Get("Competition_state_audition_End");
    default:
      return GetFightStateDes(InKnockout, RoundNum() == 4 ? 3 : RoundNum());  // round 4 comes after the final and keeps its name
  }
}
// Takes a plain number because the fights in messages pass their own stage, so Fightstate must
// keep the server's numbering. Any stage but NoFight and InAudition is read as the knockout, where
// round 1 is the first name in the list and 3 the last; other rounds give an empty text instead of
// leaving the array.
std::string GetFightStateDes(int stage, int round) {
  if (stage == NoFight) return "";
  if (stage == InAudition) return Get("Competition_state_audition") + Get("Competition_state_roundx", round);
  constexpr const char* rounds[] = {"Competition_knockoutBattle_four", "Competition_knockoutBattle_half",
                                    "Competition_knockoutBattle_finals"};
  return round >= 1 && round <= 3 ? Get(rounds[round - 1]) : "";
}
std::string GetBuffTips(int buffID) {
  constexpr int helps = 1;
  auto row = CompetitionBuffTemplateVODataCenter::GetTemplateVO(buffID, true);
  // The table holds hundredths: a buffId of 250 is shown as 2.50. Dividing by 100.0 rather than
  // 100 keeps the fraction.
  return row ? Get("Competition_Buff_Des", row->libraryId == helps ? "+" : "-", MUtils::Format("{0:0.00}", row->buffId / 100.0))
             : "";
}
Bets BetsOn(const std::vector<ContestBetting>& bets, int64_t roleKey) {
  Bets sum;
  for (auto& bet : bets)
    if (bet.bettingUid == roleKey) (bet.bettype == ContestBetting::COMMON_BET ? sum.common : sum.advanced) += bet.bettingCount;
  return sum;
}
Bets GetMyBetOnOneRole(int64_t roleKey) { return contest->mainMsg ? BetsOn(contest->mainMsg->bettingList, roleKey) : Bets(); }
int GetContestRoleInfoModelID(const ContestRoleInfo& info) {
  if (info.roleKey == 0 || info.heroInfoList.empty()) return 0;
  // Among heroes of equal power the first in the list is taken.
  return std::ranges::max_element(info.heroInfoList, {}, &ArenaHeroInfo::fightPower)->heroId;
}
std::vector<ArenaEmbattleInfo> GetMyCurArenaHeroOn() {
  std::vector<ArenaEmbattleInfo> heroes;
  // The last fight in the list is the current one, so its line-up is the one in use.
  if (!contest->myCurBattleInfo || contest->myCurBattleInfo->battleInfoList.empty()) return heroes;
  auto& sides = contest->myCurBattleInfo->battleInfoList.back().contestRoleList;
  if (sides.empty() || sides.size() > 2) {
    Log::Error(Str("a fight of the contest has ", sides.size(), " players"));
    return heroes;
  }
  // A lone side is taken as the player's without comparing keys, as there is no opponent. With two
  // sides, the second is taken whenever the first has another key.
  auto& mine = sides.size() == 1 || sides[0].roleKey == Session::roleKey ? sides[0] : sides[1];
  // The index counts from 1: the list is still empty when the first hero is added, so he gets 0 +
  // 1.
  for (auto& hero : mine.heroInfoList) heroes.push_back({.heroKey = hero.key, .index = static_cast<int32_t>(heroes.size()) + 1});
  return heroes;
}
// Counts the decided fights. Only the last can still be open, so with three fights and no winner
// in the third the result is 2.
int GetSumOfRoundNum() {
  if (!contest->myCurBattleInfo || contest->myCurBattleInfo->battleInfoList.empty()) return 0;
  auto& fights = contest->myCurBattleInfo->battleInfoList;
  return static_cast<int>(fights.size()) - (fights.back().winuid == 0);
}
// Without a row the callers get a default object, so they needn't check. It is static because a
// reference to it is returned.
const CompetitionConstantsTemplateVO& Rules() {
  static const CompetitionConstantsTemplateVO none;
  auto row = CompetitionConstantsTemplateVODataCenter::GetTemplateVO(1, true);
  return row ? *row : none;
}
void AskWhetherOpen() {
  if (!FunctionOpenMgr::CheckFunctionOffByGM(Functions::LeiTaiSai) && RoleDataCenter::IsFunctionOpened(Functions::LeiTaiSai))
    ContestCGMessage::CG_Get_ContestOpen(true);
}
std::string PhaseText() {
  static const std::map<EmCompetitionStatus, const char*> texts = {
      {CONTEST_STATUS_SIGNUP, "Competition_battleIsReadyTOBegin"},
      {CONTEST_STATUS_SIGNUP_END, "Competition_battleIsReadyTOBegin"},
      {CONTEST_STATUS_AUDITION_START_BATTLE, "Competition_STATUS_AUDITION_START_BATTLE_RoundX"},
      {CONTEST_STATUS_AUDITION_END_BATTLE, "Competition_STATUS_AUDITION_END_BATTLE"},
      {CONTEST_STATUS_AUDITION_ALLBATTLE_END, "Competition_CONTEST_STATUS_AUDITION_ALLBATTLE_END"},
      {CONTEST_STATUS_BETTING_BUFF, "Competition_STATUS_BETTING_BUFF"},
      {CONTEST_STATUS_ELIMINATE_START_BATTLE, "Competition_STATUS_ELIMINATE_START_BATTLE_RoundX"},
      {CONTEST_STATUS_ELIMINATE_END_BATTLE, "Competition_STATUS_ELIMINATE_END_BATTLE"},
      {CONTEST_STATUS_ELIMINATE_END, "Competition_STATUS_CONTEST_STATUS_ELIMINATE_END"},
      {CONTEST_STATUS_BEGIN_SETTLEMENT, "Competition_STATUS_FREE"}};
  auto text = texts.find(Status());
  // The round is passed for all phases, though only some texts name it. Phases that the map lacks,
  // such as NONE and CONTEST_STATUS_CLOSE, give an empty text.
  return text == texts.end() ? "" : Get(text->second, RoundNum());
}

// Whether the player has fights today, or soon will have.
static bool HasFights() {
  return HasSignUp() && Status() != CONTEST_STATUS_BETTING_BUFF && Status() != CONTEST_STATUS_BEGIN_SETTLEMENT;
}
static void Show(bool onMyFights) { OpenPanel(UIPanelDefine::CompetitionPanel, onMyFights); }
// Opens the panel at once if the main info is there. Otherwise it remembers the request in
// `opening`, and GC_Get_MainContestInfo opens the panel when the answer to it comes.
LEADS_TO(UIPanelDefine::CompetitionPanel, [](const Args&) {
  if (contest->mainMsg) {
    Show(HasFights());
    return true;
  }
  contest->opening = ContestCGMessage::CG_Get_MainContestInfo();
  ContestCGMessage::CG_Get_ContestStatus(true);
  return true;
});

constexpr const char* checkState = "CompetitcionCheckState";
// Without this the timer of one session could still ask for the status after the player has left.
AT_START {
  Session::AtLeave().push_back([] { TimerSchedule::RemoveSchedule(checkState); });
}
}  // namespace CompetitionDataCenter

namespace ContestGCHandler {
using DynamicDataCenter::ReceiveData;
using namespace EmDataType;

static void GC_Get_MainContestInfo(const GC_Get_MainContestInfo_Msg& message) {
  contest->mainMsg = message;
  // HasFights reads the message just stored, so the order matters. It rules out only two phases
  // and would accept NONE, hence the extra test: while the phase is unknown, the panel doesn't
  // open on the player's fights.
  if (contest->opening.IsBeingAnswered()) Show(HasFights() && Status() != EmCompetitionStatus::NONE);
  ReceiveData(Competition_SignState);
}
static void GC_Get_HistroyHigh(const GC_Get_HistroyHigh_Msg& message) {
  contest->top3Yesterday = message.roleInfo;
  ReceiveData(Competition_YesterdayTop3);
}
static void GC_Get_ContestOpen(const GC_Get_ContestOpen_Msg& message) {
  contest->isMeetCondition = message.isopen == 1;
  ReceiveData(Competition_MeetCondition);
}
static void GC_Get_Eliminate(const GC_Get_Eliminate_Msg& message) {
  contest->knockout = message.histroyEliminateInfoList;
  // CompetionTop8Ctrl finds fights by their group; the stable sort keeps the server's order for
  // fights of the same group.
  std::ranges::stable_sort(contest->knockout, {}, &ContestBattleInfo::group);
  ReceiveData(Competition_TodayKnockout);
}
static void GC_ContestSignup(const GC_ContestSignup_Msg&) {
  // Marks the sign-up locally, so HasSignUp is true for the listeners below without another
  // request.
  if (contest->mainMsg) contest->mainMsg->hadsignup = 1;
  ReceiveData(Competition_SignState);
  Tip("Competition_signup_success");
  UIPanelManagerLocal::instance->ClosePanel(UIPanelDefine::CompetitionSignUpPanel);
}
static void GC_Get_SignupRoleList(const GC_Get_SignupRoleList_Msg& message) {
  contest->betRoleInfoList = message.signupRoleInfo;
  contest->bettingCount = message.bettingCount;
  ReceiveData(Competition_BetRoleInfo);
}
static void GC_Contest_Betting(const GC_Contest_Betting_Msg& message) {
  contest->bettingCount = message.bettingCount;
  if (contest->mainMsg) {
    auto& bets = contest->mainMsg->bettingList;
    // A bet is identified by contestant and type, and the message's entry replaces the stored one.
    // If 1 common bet is stored and the message says 2, the list must hold 2; appending would make
    // BetsOn return 3.
    auto same = std::ranges::find_if(
        bets, [&](auto& bet) { return bet.bettingUid == message.betting.bettingUid && bet.bettype == message.betting.bettype; });
    same == bets.end() ? bets.push_back(message.betting) : void(*same = message.betting);
  }
  DynamicDataCenter::ReceiveSubData(Competition_BetStatus);  // only screens that are open now get this
  ReceiveData(Competition_BetRoleInfo);
}
static void GC_Get_SelfScheduleInfo(const GC_Get_SelfScheduleInfo_Msg& message) {
  contest->myCurBattleInfo = message;
  // Jumps to the newest fight: three fights give index 2. An empty list gives -1, so a reader must
  // check the list before using the index.
  contest->curShowbattleInfoIndex = static_cast<int>(std::ssize(message.battleInfoList)) - 1;
  ReceiveData(Competition_MyBattleData);
}
static void GC_Get_LastContest(const GC_Get_LastContest_Msg& message) {
  contest->historyKnockout = message.histroyEliminateInfoList;
  std::ranges::stable_sort(contest->historyKnockout, {}, &ContestBattleInfo::group);
  ReceiveData(Competition_HistoryKnockout);
}
static void GC_Get_SelfContest(const GC_Get_SelfContest_Msg& message) {
  contest->myhistroyEliminateInfo = message;
  ReceiveData(Competition_MyHistory);
}
static void GC_Get_ContestStatus(const GC_Get_ContestStatus_Msg& message) {
  constexpr int64_t grace = 3000;
  constexpr auto knockout = static_cast<int>(EmCompetitionStatus::CONTEST_STATUS_BETTING_BUFF);
  // Compares the new phase with the stored one, so it has to run before contestStatus is
  // overwritten. Going from 11 to 1 starts a new contest and clears the list; going from 8 to 9
  // doesn't. NONE is below the limit too, so the first status of a session clears nothing.
  bool isNew = message.status < knockout && static_cast<int>(Status()) >= knockout;
  if (isNew) contest->knockout.clear();  // yesterday's knockout; the game may have been asleep during the sign-up
  contest->contestStatus = message;
  if (message.countdown <= 0) Log::Error(Str("the contest's phase ", message.status, " ends at once"));
  constexpr int64_t longest = int64_t{1} << 40;
  // A countdown of 60000 gives a wait of 63000 ms, so the question comes after the phase has ended
  // on the server. A negative one counts as 0 and still waits 3000 ms, which prevents a rapid loop
  // of questions. The upper bound keeps the additions from overflowing.
  int64_t wait = std::clamp<int64_t>(message.countdown, 0, longest) + grace;
  contest->nextCheckAt = SystemDataCenter::Now() + wait;
  TimerSchedule::AddSchedule(
      checkState, [] { AskUntilTold([] { return ContestCGMessage::CG_Get_ContestStatus(true); }); }, wait);
  ReceiveData(Competition_Status);
}
static void GC_Get_ContestReward() {
  // The fights carry the givereward flag, so fetching them again updates the reward box.
  AskUntilTold([] { return ContestCGMessage::CG_Get_SelfScheduleInfo(true); });
}
static void GC_Select_Buff(const GC_Select_Buff_Msg& message) {
  if (contest->mainMsg) contest->mainMsg->buffId = message.buffId;
  ReceiveData(Competition_Buff);
}
// Reports no data type, so a screen sees the new name only when it next reads it.
static void GC_TopOne_Info(const GC_TopOne_Info_Msg& message) { contest->topOne = message.topOne; }
}  // namespace ContestGCHandler

MESSAGES(ContestGCMessage);
void ContestGCMessage::CollectObservers() {
  using namespace ContestGCHandler;
  On(GC_Get_HistroyHigh);
  On(GC_Get_MainContestInfo);
  On(GC_Get_ContestOpen);
  On(GC_Get_Eliminate);
  On(GC_ContestSignup);
  On(GC_Get_SignupRoleList);
  On(GC_Get_SelfScheduleInfo);
  On(GC_Get_LastContest);
  On(GC_Get_SelfContest);
  On(GC_Contest_Betting);
  On(GC_Get_ContestStatus);
  // GC_Get_ContestReward takes no parameter that could tell the message's type, so the type is
  // named here.
  On<GC_Get_ContestReward_Msg>(GC_Get_ContestReward);
  On(GC_Select_Buff);
  On<GC_Click_Wonderful_Msg>();
  On(GC_TopOne_Info);
}
