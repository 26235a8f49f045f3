#pragma once
#include "core/per_player.h"
#include "engine/hook.h"
#include "hero/opponents/arena_records.h"
#include "scene/fight.h"
#include "staticdata/world/all_star.h"

// The all-star tournament. An edition goes through a timetable of 26 steps: a rest, the qualifying, and six for each of the four
// rounds of a knockout of sixteen, on which everybody may bet.

struct AllStarStage {
  enum Stage { STATUS_TOP10_ING = 1, STATUS_TOP32_ING, STATUS_TOP16_ING, STATUS_CHAMPION_ING };
  static constexpr std::array names = {"AllStarEnterTopTen", "AllStarEnterThirtyTwo", "AllStarEnterSixteen",
                                       "AllStarEnterChampion"};
  // The key of the stage's name.
  static const char* Name(int stage) { return names.at(static_cast<size_t>(stage - STATUS_TOP10_ING)); }
};

struct AllStarRoleInfo {
  int64_t roleKey = 0;  // 0: nobody yet
  int32_t serverId = 0;
  std::string roleName, clubName, clubFlag;
  int32_t roleLevel = 0, roleVip = 0;
  int32_t image = 0, headframeId = 0;
  int64_t battlevalue = 0;
  int32_t indexEliminate = 0;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  RolePet godBeast;
  std::vector<ArenaHeroInfo> heroInfoList;
  std::vector<ModuleInfo> moduleInfos;
  Extension extension;
};
// A pairing of the knockout. `group` is its place in the bracket: 1 to 8 are the first round, 9 to 12 the second, 13 and 14 the
// semi-finals, 15 the final. Odd ones stand in the upper half before the final, even ones in the lower.
struct AllstarBattleInfo {
  int32_t round = 0;
  int32_t group = 0;
  int64_t winuid = 0;  // 0: not decided
  int64_t battleinfoid = 0;
  std::vector<AllStarRoleInfo> allStarRoleList;  // the two players; fewer while they aren't known yet
  Extension extension;
};
struct AllStarEightStrongBean {
  int64_t roleKey = 0;
  int32_t serverId = 0;
  std::string clubName, roleName;
  int32_t roleLevel = 0, roleVip = 0;
  int32_t image = 0, headframeId = 0;
  int64_t heroCode = 0;  // the hero who represents the player, a row of HeroTemplateVO
  int32_t rank = 0;
  int64_t battlevalue = 0;
  RolePet godBeast;
  std::vector<ArenaHeroInfo> heroInfoList;
  std::vector<ModuleInfo> moduleInfos;
  Extension extension;
};

struct AllStarRankBean {
  int64_t roleKey = 0;
  std::string name;
  int32_t serverId = 0;
  int32_t image = 0, lv = 0, vip = 0;
  int64_t fightPower = 0;
  int32_t rank = 0;
  std::string clubFlag;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};
struct AllStarLevelBean {
  int32_t rankType = 0;  // an AllStarStage
  std::vector<AllStarRankBean> rankList;
  Extension extension;
};
struct AllStarGameBean {
  int32_t sortId = 0;  // the edition, from 1
  std::vector<AllStarLevelBean> allStarLevelList;
  Extension extension;
};

struct AllStarWarInfoBean {
  int64_t roleKey = 0;
  std::string name;
  int32_t image = 0, lv = 0, vip = 0;
  int64_t fightPower = 0;
  int32_t rank = 0, score = 0;
  int32_t worshipStatus = 0;       // 0: the player can still worship this one
  std::string winRate, attackAdd;  // in percent
  Extension extension;
};
// A fight of two players. The group stage and the knockout both use it, but their results have opposite meanings.
struct WarLogBean {
  int64_t roleKey = 0;
  std::string name;
  int32_t image = 0, lv = 0, vip = 0;
  int64_t fightPower = 0;
  int32_t score = 0;
  int64_t targetRoleKey = 0;  // 0: a round without an opponent
  std::string targetName;
  int32_t targetImage = 0, targetLv = 0, targetVip = 0;
  int64_t targetFightPower = 0;
  int32_t targetScore = 0;
  int32_t result = 0;
  int64_t logId = 0;  // id of the replay; 0: there is none
  int32_t round = 0;
  Extension extension;
};

struct AllStarBetInfo {
  int32_t period = 0, groupId = 0;
  int64_t homeUid = 0;  // the player who was bet on; without a bet the home player
  int32_t betType = 0;  // an AllStarBet
  int32_t betResult = 0;
  int32_t betNum = 0;                               // 0: there is no bet
  int64_t homePowerValue = 0, guestPowerValue = 0;  // power of the player homeUid, and of the other one
  Extension extension;
};
struct AllStarBetLog {
  enum Result { Waiting, Right, Wrong };
  int32_t period = 0;  // the knockout round
  int64_t time = 0;    // ms since 1970
  int32_t betType = 0;
  int64_t betUid = 0;  // the player who was bet on
  int32_t scoreBetId = 0, betNum = 0, odds = 0;
  int32_t resultStatus = Waiting;
  int64_t homeRoleKey = 0;
  std::string homeName;
  int32_t homeImage = 0, homeHeadframeId = 0, homeLv = 0, homeVip = 0;
  int64_t homeFightPower = 0;
  std::string homeClubName;
  int32_t result = 0;
  int64_t logId = 0;
  int64_t guestRoleKey = 0;
  std::string guestName;
  int32_t guestImage = 0, guestHeadframeId = 0, guestLv = 0, guestVip = 0;
  int64_t guesFightPower = 0;
  std::string guestClubName;
  Extension extension;
};

// The player's state in the first stage.
struct GC_Show_AllStar_Msg {
  static constexpr int16_t wireId = 10801;
  enum { NotStarted = 1, Runs, IsOver };
  int32_t feedback = 0;
  int32_t period = 0;
  Countdown periodCountdown;  // time until the stage starts or ends
  std::string clubFlag;
  int32_t rank = 0;
  int64_t loseCdTime = 0;
  int32_t myWorshipNum = 0;
  int32_t leftBattleNum = 0, buyNum = 0;  // challenges that are left, and those that were bought
  std::vector<int64_t> isWorship;
  std::vector<ArenaInfo> arenaInfoList;  // the rivals who can be challenged
  Extension extension;
};
struct GC_Update_AllStarLoseCdTime_Msg {
  static constexpr int16_t wireId = 10802;
  int32_t feedback = 0;
  int64_t loseCdTime = 0;
  Extension extension;
};
struct GC_Update_AllStarList_Msg {
  static constexpr int16_t wireId = 10804;
  int32_t feedback = 0;
  std::vector<ArenaInfo> arenaInfoList;
  Extension extension;
};
struct GC_AllStar_Rank_List_Msg {
  static constexpr int16_t wireId = 10806;
  int32_t feedback = 0;
  std::vector<AllStarGameBean> allStarList;
  Extension extension;
};
struct GC_AllStar_War_Info_Msg {
  static constexpr int16_t wireId = 10808;
  int32_t feedback = 0;
  int32_t worshipNum = 0;  // how often the player has worshipped others
  std::vector<AllStarWarInfoBean> allStarWarInfoList;
  Extension extension;
};
// The player's own fights of the second stage, and the next one.
struct GC_AllStar_SelfWar_Msg {
  static constexpr int16_t wireId = 10812;
  enum { IsOver, Matching, Waits, Fights };
  int32_t feedback = 0;
  int32_t score = 0, riseScore = 0;
  int32_t period = 0;
  int64_t countdown = 0;  // ms until the next period; below 0: there is none
  int64_t uid = 0;        // the opponent; 0: none
  std::string name;
  int32_t image = 0;
  int64_t fightPower = 0;
  int32_t targetScore = 0;
  std::vector<WarLogBean> warLogList;  // result not 0: the first player has won
  Extension extension;
};
struct GC_AllStar_BetInfo_Msg {
  static constexpr int16_t wireId = 10818;
  int32_t feedback = 0;
  int32_t winOdds = 0, loseOdds = 0;  // in ten-thousandths
  std::vector<int32_t> scoreOdds;
  std::vector<AllStarBetInfo> betInfoList;  // the player's bet on the pairing
  Extension extension;
};
struct GC_AllStar_BetLog_Msg {
  static constexpr int16_t wireId = 10822;
  int32_t feedback = 0;
  int32_t period = 0;
  int64_t time = 0;
  std::vector<AllStarBetLog> betLogList;
  Extension extension;
};
struct GC_AllStar_ChampionGame_Msg {
  static constexpr int16_t wireId = 10824;
  enum { BeforeFights, Fights, RoundOver };
  int32_t feedback = 0;
  int32_t championStatus = 0;
  int32_t curRound = 0;          // 1 to 4; above: it is over
  int32_t championBttleNum = 0;  // which of a pairing's fights goes on; 0: none yet
  Countdown battleCountdown;     // time until the next step
  int32_t isDraw = 0;            // 1: the player still has to draw a place
  int32_t stage = 0;             // the step of the timetable
  std::vector<AllstarBattleInfo> championGameList;
  Extension extension;
};
struct GC_AllStar_Entrance_Msg {
  static constexpr int16_t wireId = 10826;
  int32_t feedback = 0;
  int32_t period = 0;  // an AllStarStage
  Extension extension;
};
struct GC_AllStar_BuyBattle_Msg {
  static constexpr int16_t wireId = 10828;
  int32_t feedback = 0;
  int32_t leftBattleNum = 0, buyNum = 0;
  Extension extension;
};
struct GC_AllStar_Draw_Msg {
  static constexpr int16_t wireId = 10830;
  int32_t feedback = 0;
  int32_t location = 0;  // the drawn place, a row of AllStarKnockoutGroupTemplateVO
  Extension extension;
};
struct GC_AllStar_GroupLog_Msg {
  static constexpr int16_t wireId = 10832;
  int32_t feedback = 0;
  std::vector<WarLogBean> warLogList;  // result 1: the second player, the target, has won
  Extension extension;
};
struct GC_AllStar_EightStrong_Msg {
  static constexpr int16_t wireId = 10834;
  int32_t feedback = 0;
  int32_t sortId = 0, stage = 0;
  std::vector<AllStarEightStrongBean> rankList;
  Extension extension;
};
// The present step of the tournament.
struct GC_AllStar_GetStep_Msg {
  static constexpr int16_t wireId = 10836;
  enum { Rest = 1, WarmUp, FirstRound };
  int32_t feedback = 0;
  int32_t sortId = 0;   // the edition, from 1
  int32_t stage = 0;    // the step of the timetable
  Countdown countDown;  // time until the next step
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_AllStar_Worship_Msg = BareReply<10810>;
using GC_AllStar_Bet_Msg = BareReply<10820>;

class AllstarCGMessage : CGMessage {
 public:
  static constexpr Request<10800> CG_Show_AllStar{};
  static constexpr Request<10803> CG_Update_AllStarList{};
  static constexpr Request<10163, int32_t> CG_Challenge_AllStar{"rank"};
  static constexpr Request<10805> CG_AllStar_Rank_List{};
  static constexpr Request<10807> CG_AllStar_War_Info{};
  static constexpr Request<10809, int64_t> CG_AllStar_Worship{"targetUid"};
  static constexpr Request<10811> CG_AllStar_SelfWar{};
  static constexpr Request<10817, int32_t, int32_t, int32_t, int64_t, int64_t> CG_AllStar_BetInfo{"period", "groupId", "roundId",
                                                                                                  "homeUid", "guestUid"};
  static constexpr Request<10819, int32_t, int32_t, int32_t, int64_t, int64_t, int32_t, int32_t, int32_t> CG_AllStar_Bet{
      "period", "groupId", "roundId", "homeUid", "guestUid", "betType", "betResult", "betNum"};
  static constexpr Request<10821> CG_AllStar_BetLog{};
  static constexpr Request<10823> CG_AllStar_ChampionGame{};
  static constexpr Request<10825> CG_AllStar_Entrance{};
  static constexpr Request<10827> CG_AllStar_BuyBattle{};
  static constexpr Request<10829> CG_AllStar_Draw{};
  static constexpr Request<10831, int32_t> CG_AllStar_GroupLog{"groupId"};
  static constexpr Request<10833> CG_AllStar_EightStrong{};
  static constexpr Request<10835> CG_AllStar_GetStep{};
};

enum class AllStarBet { Gold, Item };  // the currency of a bet

namespace AllStarDataCenter {
struct AllStar {
  std::optional<GC_AllStar_GetStep_Msg> allStarIsOpen;
  GC_Show_AllStar_Msg allstarData;
  // First stage: time until the list of rivals can be refreshed, and until the next challenge.
  Countdown untilRefresh, untilFight;
  int rankUp = 0;                  // first stage: places that the player has gained at his last rise
  std::optional<ArenaInfo> rival;  // first stage: the opponent of the last challenge, whose place the player may have taken
  GC_AllStar_Rank_List_Msg allStarRankData;  // the newest edition first
  std::optional<GC_AllStar_ChampionGame_Msg> allStarChampionGameData;
  GC_AllStar_BetLog_Msg allStarBetLogData;  // the newest first
  AllstarBattleInfo curGuessBattle;         // the pairing on which the player bets
  std::optional<GC_AllStar_Entrance_Msg> entranceData;
  std::vector<AllStarEightStrongBean> lastBest;  // the best players of the last edition, the champion first
  int stepWithoutBest = 0;                       // the step in which the server knew no best players; 0: none
  bool OpenAllStarPanelMark = false;             // the bracket is being opened to look at the last edition
};
extern PerPlayer<AllStar> allStar;

// Whether the city shows the tournament's button; before the first edition only shortly before it begins.
bool GetAllStarButtonIsOpen();
const char* CurrentPanel();  // the screen of the present step
bool IsBetweenEditions();    // the tournament rests, and there is an earlier edition to look at
void OpenShop();
std::string StageName(int stage);            // stage: an AllStarStage
std::string GetCurFightstateDes(int stage);  // stage: a step of the timetable
std::string PlaceText(int rank);             // the rank as a text; exact up to 1000

void Challenge(const ArenaInfo& opponent);
FightKind DuelFrom(const char* panel);  // a duel that was started on this screen and leads back to it
void RequestGuessInfo(const AllstarBattleInfo& pairing);
void GuessToServer(AllStarBet betType, int64_t betPlayer);
Row<AllstarBettingTemplateVO> GetBetData(AllStarBet betType);  // the price and the reward of a bet in the present round

// The operator's text about the edition; installed by the activities.
inline Hook<std::string()> activityNotice;
// The number and the name of a server, as players know them; empty when there is no such server.
inline Hook<std::string(int32_t serverId)> serverOfPlayers;
}  // namespace AllStarDataCenter
