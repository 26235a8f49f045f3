#pragma once
#include "core/per_player.h"
#include "hero/lineup/lineup_messages.h"
#include "player/rankings.h"
#include "scene/fight.h"
#include "staticdata/world/season_arena.h"

// What a fight of the season arena did to both sides' points.
struct ArenanewBattleInfo {
  int32_t isMe = 0;  // 1: the player was the one who challenged
  int32_t myBefoPoint = 0, myAfterPoint = 0;
  int32_t otherHeadIcon = 0, otherHeadFrameId = 0;
  int32_t otherBefoPoint = 0, otherAfterPoint = 0;
  std::string myName, otherName;
  Extension extension;
};
// A rival, or a place in the season's ranking.
struct ArenanewRankInfo {
  RankInfo player;
  int32_t point = 0;
  int32_t winPoint = 0;  // the points for beating this player
  MineralMaster otherMaster;
  Extension extension;
};
struct ArenanewReportInfo {
  int64_t videoId = 0;    // id of the fight, for its replay and for a revenge
  int32_t status = 0;     // 1: won
  int32_t isRevenge = 0;  // not 0: no revenge is possible
  int64_t revengeCD = 0;  // server time from which the revenge is possible
  int64_t createTime = 0;
  ArenanewBattleInfo arenanewBattleInfo;
  ArenanewRankInfo arenanewRankInfo;
  Extension extension;
};
struct ArenanewTaskBean {
  enum State { NotReached, Reached, Claimed };
  int32_t taskId = 0;  // a row of ArenaTaskTemplateVO
  int32_t receieveState = NotReached;
  Extension extension;
};

struct GC_Show_Arenanew_Msg {
  static constexpr int16_t wireId = 14701;
  int32_t feedback = 0;
  int64_t startTime = 0, endTime = 0;  // of the season's fights; between two seasons startTime lies in the future
  int32_t point = 0, rank = 0;
  int32_t lastSeasonPoint = 0, lastSeasonRank = 0;
  int32_t historyMaxPoint = 0, historyMaxRank = 0;
  int64_t fightPower = 0;
  int64_t fightTimes = 0;  // the number of today's fights
  std::vector<ArenanewTaskBean> arenanewTaskBeanList;
  Extension extension;
};
struct GC_Update_Arenanew_Msg {
  static constexpr int16_t wireId = 14703;
  int32_t feedback = 0;
  std::vector<ArenanewRankInfo> arenanewRankInfoHighList, arenanewRankInfoNormalList, arenanewRankInfoLowList;
  Extension extension;
};
struct GC_Challenge_Arenanew_Msg {
  static constexpr int16_t wireId = 14705;
  int32_t feedback = 0;
  ArenanewBattleInfo arenanewRankInfoLowList;
  Extension extension;
};
struct GC_PointReward_Arenanew_Msg {
  static constexpr int16_t wireId = 14707;
  int32_t feedback = 0;
  std::vector<ArenanewTaskBean> arenanewTaskBeanList;
  Extension extension;
};
struct GC_ReportAll_Arenanew_Msg {
  static constexpr int16_t wireId = 14709;
  int32_t feedback = 0;
  std::vector<ArenanewReportInfo> arenanewReportInfoList;
  Extension extension;
};
using GC_ArenanewShow_Rank_Msg = RankListMsg<12708, ArenanewRankInfo, 12700>;

// Replies that bring nothing but their result code.
using GC_BuyChallange_Arenanew_Msg = BareReply<14711>;

class ArenanewCGMessage : CGMessage {
 public:
  static constexpr Request<14700> CG_Show_Arenanew{};
  static constexpr Request<14702> CG_Update_Arenanew{};
  static constexpr Request<14704, int64_t, int32_t> CG_Challenge_Arenanew{"enemyId", "type"};
  static constexpr Request<14706, int32_t> CG_PointReward_Arenanew{"index"};
  static constexpr Request<14708> CG_ReportAll_Arenanew{};
  static constexpr Request<14710, int32_t> CG_BuyChallange_Arenanew{"num"};
};

// The season arena: points instead of ranks, three rivals to choose from, and rewards by the day, by the season and by points.
namespace ArenaNewDataCenter {
struct Season {
  std::optional<GC_Show_Arenanew_Msg> ArenaNewData;
  std::optional<ArenanewBattleInfo> challengeBattleInfo;  // the points of the fight that is being played
  bool isReplayReport = false;                            // whether the player watches that fight again
};
extern PerPlayer<Season> season;
extern const FightKind seasonDuel;
enum Against { Rival, Revenge };

Row<ArenaSeasonTimeTemplateVO> GetArenaSeasonTimeTemplateVO();  // the settings of the season
// The rewards for a rank: every day, and at the end of the season. Players without a rank get those of the last one.
Row<ArenaDailyRewardTemplateVO> GetArenaDailyRewardByRank(int rank);
Row<ArenaSeasonRewardTemplateVO> GetArenaSeasonRewardByRank(int rank);

int GetCurryVIPFreeTimes();  // fights a day that cost no ticket
bool IsFree();               // whether the next fight costs no ticket
RewardSlot Ticket();
int PriceOfTickets(int count);  // in diamonds
int GetIntegralAwardState(int taskId);
void AskForSeason();
// Lets the player choose a line-up and asks for the fight. A player without a ticket is told where to get one.
void Fight(const MineralMaster& opponent, int64_t id, Against kind);
// Rewards that might have been under the cards that weren't turned.
std::vector<RewardData> makeRewardsFromArenaCardReward(int integral, int ignoreItemType, int ignoreItemId);
}  // namespace ArenaNewDataCenter
