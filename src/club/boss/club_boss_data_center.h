#pragma once
#include "club/boss/club_boss_messages.h"
#include "club/hall/club_data_center.h"
#include "staticdata/world/club_boss.h"

// The club's boss: members fight together against one boss after another, each on its own floor. The rewards go into the club's
// warehouse, from where the leaders give them to members.
namespace ClubBossDataCenter {
struct ClubBoss {
  std::optional<GC_Get_Club_BossInfo_Msg> clubBossInfo;
  Countdown untilRelive;               // time until a fallen boss comes back
  std::vector<BossHurtRank> roleList;  // the members who have hurt the boss, sorted by rank
  std::vector<ClubBossItem> wareHouseList;
  bool canSentItem = false;
  int CurSellCount = 0;  // how many items the leader has just sent to a member
};
inline ClubDataCenter::PerMember<ClubBoss> boss;

const ClubBossBean* Current();  // null: the current floor isn't known
Asked AskForBoss();
void Fight();
void SendItem(int64_t key, int count, int64_t uid);  // gives items of the warehouse to the member `uid`
}  // namespace ClubBossDataCenter
