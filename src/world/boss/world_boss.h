#pragma once
#include "core/per_player.h"
#include "net/messages.h"
#include "world/boss/boss_fights.h"

struct BossInfo {
  int32_t code = 0;  // key in WorldBossTemplateVO
  int32_t ranking = 0;
  int64_t hurt = 0;  // ranking and damage are the player's own
  std::vector<BossRole> bossRankList;
  Extension extension;
};
struct BossClubRank {
  int32_t id = 0;
  int16_t rank = 0;
  std::string clubName;
  int16_t lv = 0;
  int64_t hurt = 0;
  Extension extension;
};
struct GC_Get_BossList_Msg {
  static constexpr int16_t wireId = 10301;
  int32_t feedback = 0;
  std::vector<BossInfo> bossList;
  Extension extension;
};
struct GC_Get_CrrBoss_Msg {
  static constexpr int16_t wireId = 10310;
  enum { Sleeps = 1, IsFought };
  int32_t feedback = 0;
  int32_t openBossBattle = 0;
  int32_t code = 0;  // 0: there is no boss
  int64_t hp = 0;
  Countdown openCdTime;  // time until a sleeping boss wakes
  int64_t hurt = 0;
  int32_t ranking = 0;
  int32_t surplustimes = 0, vipbuytimes = 0;  // fights that are left today, and those that were bought
  Countdown doubleDamageCdTime;               // time left with double damage
  std::vector<BossRole> bossRankList;
  Extension extension;
};
struct GC_Boss_battle_reward_Msg {
  static constexpr int16_t wireId = 10306, answers[] = {10304};
  int32_t feedback = 0;
  int32_t bossId = 0, gold = 0;
  int64_t hurt = 0;
  int32_t lastkill = 0;  // not 0: the boss died in this fight
  Extension extension;
};
struct GC_Get_BossRoleRanking_Msg {
  static constexpr int16_t wireId = 10311, answers[] = {10302};
  int32_t feedback = 0;
  std::vector<BossRole> roleRankList;
  Extension extension;
};
struct GC_Get_BossClubRanking_Msg {
  static constexpr int16_t wireId = 10312, answers[] = {10302};
  int32_t feedback = 0;
  std::vector<BossClubRank> clubList;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Boss_battle_Msg = BareReply<10305>;

class BossCGMessage : CGMessage {
 public:
  enum RankType { Players = 1, Clubs };
  static constexpr Request<10300> CG_Get_BossList{};
  static constexpr Request<10302, int32_t> CG_Get_BossRanking{"ranktype"};
  static constexpr Request<10304, int32_t> CG_Boss_battle{"bossId"};
  static constexpr Request<10309> CG_Get_CrrBoss{};
};

// The world bosses. There is one at a time, and the damage of all players together uses up his health. Each fight is a duel.
namespace WorldBossDataCenter {
struct WorldBoss {
  std::optional<GC_Get_BossList_Msg> preWorldBossInfo;
  std::optional<GC_Get_CrrBoss_Msg> curWorldBossInfo;
  int fought = 0;  // the boss of the last fight; when its result is shown, the next boss may already be here
  std::vector<BossRole> roleRankList;
  std::vector<BossClubRank> clubRankList;
  std::optional<GC_Boss_battle_reward_Msg> worldBossBattleResult;  // the result of the last fight, kept until its screen is left
};
extern PerPlayer<WorldBoss> worldBoss;

bool CanBeFought();
int64_t PercentOf(int64_t amount, int64_t whole);  // rounded down, but at least 1 for a positive amount
void Fight();                                      // starts a fight; without free fights left, the server takes diamonds for it
BossFightsCtrl::Offer Offer();
}  // namespace WorldBossDataCenter
