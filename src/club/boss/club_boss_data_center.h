#pragma once
#include "club/boss/club_boss_messages.h"
#include "club/hall/club_data_center.h"
#include "staticdata/world/club_boss.h"

// A boss on each floor, one after another, whom the club's members fight together. What they win goes into the club's warehouse,
// from where its leaders hand it out.
namespace ClubBossDataCenter {
struct ClubBoss {
  std::optional<GC_Get_Club_BossInfo_Msg> clubBossInfo;
  Countdown untilRelive;               // time until a fallen boss comes back
  std::vector<BossHurtRank> roleList;  // the members who have hurt the boss, the first place first
  std::vector<ClubBossItem> wareHouseList;
  bool canSentItem = false;
  int CurSellCount = 0;  // how many things the leader is handing out
};
inline ClubDataCenter::PerMember<ClubBoss> boss;

const ClubBossBean* Current();  // null: none is known
Asked AskForBoss();
void Fight();
void SendItem(int64_t key, int count, int64_t uid);  // to a member
}  // namespace ClubBossDataCenter
