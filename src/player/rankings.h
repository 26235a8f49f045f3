#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "staticdata/shared/social.h"

// The rankings of players. Each has a list, the player's own place, and sometimes tasks: scores that bring rewards once any
// player has reached them. A screen sends the request and follows the events that the replies send.

struct RankInfo {
  int64_t roleKey = 0;
  std::string name;
  int32_t image = 0, headFrameId = 0;
  int32_t lv = 0, vip = 0;
  int32_t star = 0;  // in rankings by stars
  int64_t fightPower = 0;
  int32_t rank = 0;  // from 1
  int16_t rankType = 0;
  std::string clubFlag;
  int32_t showBuleVipState = 0, showBuleVipLevel = 0, showYellowVipState = 0, showYellowVipLevel = 0;
  Extension extension;
};
struct HeroRankInfo {
  RankInfo player;
  int32_t heroId = 0, heroLv = 0, traitLv = 0;
  int64_t heroFightPower = 0;
  Extension extension;
};
struct EquipOrnamentsRankInfo {
  RankInfo player;
  int32_t score = 0;
  int32_t orange = 0, purple = 0;  // the number of pieces of these qualities
  Extension extension;
};
struct HeroCampRankInfo {
  RankInfo player;
  int32_t type = 0;
  int32_t heroPoints = 0;
  Extension extension;
};
struct ElisitcopyRankInfo {
  RankInfo player;
  int32_t checkpointIdNum = 0;
  Extension extension;
};
struct ElisitcopyKillBossRankInfo {
  RankInfo player;
  int32_t killBossCount = 0;
  Extension extension;
};
struct TowerRankInfo {
  RankInfo player;
  int64_t videoId = 0;
  int32_t towerId = 0;
  int64_t towerTime = 0;
  Extension extension;
};
// A player who has reached a task's score.
struct RankTaskInfo {
  enum Status { Open, Claimable, Claimed };
  int64_t finishTime = 0;
  int32_t status = Open;  // the state for the player who asks
  int32_t taskId = 0;     // a row of RankTaskRewardsTemplateVO
  int64_t roleKey = 0;
  std::string name;
  int32_t image = 0, headFrameId = 0;
  int32_t lv = 0, vip = 0;
  Extension extension;
};

template <int16_t number, class Info, int16_t... requests>
struct RankListMsg {
  static constexpr int16_t wireId = number;
  static constexpr std::array<int16_t, sizeof...(requests)> answers{requests...};
  int32_t feedback = 0;
  ERankingType rankType{};
  std::vector<Info> rankInfoList;
  Extension extension;
};
using GC_Show_Rank_Msg = RankListMsg<12701, RankInfo>;
using GC_HeroShow_Rank_Msg = RankListMsg<12704, HeroRankInfo, 12700>;
using GC_EquipOrnamentsShow_Rank_Msg = RankListMsg<12705, EquipOrnamentsRankInfo, 12700>;
using GC_HeroCampShow_Rank_Msg = RankListMsg<12709, HeroCampRankInfo, 12700>;
using GC_ElisitcopyShow_Rank_Msg = RankListMsg<12707, ElisitcopyRankInfo, 12700>;
using GC_ElisitcopyKillBossShow_Rank_Msg = RankListMsg<0, ElisitcopyKillBossRankInfo>;  // no server sends it yet
using GC_TowerShow_Rank_Msg = RankListMsg<12716, TowerRankInfo, 12700>;
using GC_Rank_Task_Show_Msg = RankListMsg<12711, RankTaskInfo, 12700, 12702>;

struct GC_Self_Rank_Msg {
  static constexpr int16_t wireId = 12703;
  int32_t feedback = 0;
  ERankingType rankType{};
  int32_t rank = 0;  // 0: not ranked
  int64_t rankValue = 0;
  Extension extension;
};
struct GC_Rank_Task_Detial_Show_Msg {
  static constexpr int16_t wireId = 12713;
  int32_t feedback = 0;
  std::vector<RankTaskInfo> rankTaskInfo;
  Extension extension;
};
// The leading players of the rankings with tasks.
struct GC_Rank_Info_Show_Msg {
  static constexpr int16_t wireId = 12714, answers[] = {12710};
  int32_t feedback = 0;
  std::vector<HeroCampRankInfo> heroCampRankInfo;
  ElisitcopyRankInfo elisitcopyRankInfo;
  TowerRankInfo towerRankInfo;
  Extension extension;
};

class RankCGMessage : CGMessage {
 public:
  static constexpr Request<12700, ERankingType> CG_Show_Rank{"rankType"};
  static constexpr Request<12702, ERankingType> CG_Self_Rank{"rankType"};
  static constexpr Request<12710> CG_Rank_Info_Show{};
  static constexpr Request<12712, int32_t, ERankingType> CG_Rank_Task_Detial_Show{"taskId", "rankType"};
  static constexpr Request<12715, int32_t, ERankingType> CG_Rank_Task_Receive{"taskId", "rankType"};
};

namespace RankingDataCenter {
struct Ranks {
  int32_t selfPvpRank = 0;  // the player's place in the arena; 0 until it was requested
};
extern PerPlayer<Ranks> ranks;
}  // namespace RankingDataCenter
