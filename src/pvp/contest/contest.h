#pragma once
#include "core/per_player.h"
#include "engine/component.h"
#include "pvp/contest/contest_messages.h"
#include "staticdata/world/contest.h"

enum class EmCompetitionStatus {
  NONE = -2,  // the server hasn't answered yet
  CONTEST_STATUS_SIGNUP = 1,
  CONTEST_STATUS_SIGNUP_END,
  CONTEST_STATUS_AUDITION_START_BATTLE,
  CONTEST_STATUS_AUDITION_END_BATTLE,
  CONTEST_STATUS_AUDITION_ALLBATTLE_END,
  CONTEST_STATUS_AUDITION_END,
  CONTEST_STATUS_BETTING_BUFF,
  CONTEST_STATUS_ELIMINATE_START_BATTLE,
  CONTEST_STATUS_ELIMINATE_END_BATTLE,
  CONTEST_STATUS_ELIMINATE_END,
  CONTEST_STATUS_BEGIN_SETTLEMENT,
  CONTEST_STATUS_CLOSE = 100
};

// The daily contest: players sign up, fight eight rounds, and the best eight of them a knockout, on which everybody may bet. The
// server says how far it is; the client only asks again when a phase ends.
namespace CompetitionDataCenter {
struct Contest {
  bool isMeetCondition = false;  // the player may take part
  std::optional<GC_Get_MainContestInfo_Msg> mainMsg;
  std::optional<GC_Get_ContestStatus_Msg> contestStatus;
  int64_t nextCheckAt = 0;  // server time at which the status is asked for again, shortly after the phase's end
  std::string topOne;       // the champion's name
  std::vector<ContestRoleInfo> top3Yesterday;
  std::vector<ContestBattleInfo> knockout, historyKnockout;  // the fights of today's and yesterday's knockout, ordered by group
  std::optional<GC_Get_SelfScheduleInfo_Msg> myCurBattleInfo;
  int curShowbattleInfoIndex = 0;  // which of the player's fights is shown: the newest until he chooses another
  std::optional<GC_Get_SelfContest_Msg> myhistroyEliminateInfo;
  int32_t bettingCount = 0;  // bets that are left
  std::vector<ContestRoleInfo> betRoleInfoList;
  int32_t signupIndex = 0;  // the chosen team
  Asked opening;            // the request after which the panel opens
};
extern PerPlayer<Contest> contest;

EmCompetitionStatus Status();
int RoundNum();
bool HasSignUp();
int BuffId();  // the buff that the player has drawn; 0: none
bool AmIInTop8();
bool IsBetweenContests();  // from the settlement to the end of the sign-up, when yesterday's results can be seen
enum Fightstate { NoFight, InAudition, InKnockout };
Fightstate GetFightstate();
std::string GetCurFightstateDes();
std::string GetFightStateDes(int stage, int round);
std::string GetBuffTips(int buffID);
struct Bets {
  int common = 0, advanced = 0;
};
Bets BetsOn(const std::vector<ContestBetting>& bets, int64_t roleKey);
Bets GetMyBetOnOneRole(int64_t roleKey);                     // the player's bets of today on one contestant
int GetContestRoleInfoModelID(const ContestRoleInfo& info);  // the player's strongest hero; 0: none
const CompetitionConstantsTemplateVO& Rules();
void AskWhetherOpen();    // asks whether the player may take part; if so, the city's button asks for the rest
std::string PhaseText();  // tells the present phase of the contest; empty when there is nothing to say
}  // namespace CompetitionDataCenter

// A page of the contest's panel.
class ContestPage : public Component {
 public:
  virtual void Ask() = 0;             // called when the player opens the page
  virtual void AskAgain() { Ask(); }  // called when the contest has entered another phase
  virtual void Show() = 0;            // called after these, and with all news of the contest
};
