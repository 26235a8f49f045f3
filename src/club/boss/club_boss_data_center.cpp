/*
 * Finds the boss that the club is fighting now and sends the requests about it. Fight and
 * LookOfBoss both start from Current, so without stored info no battle begins and the look stays
 * empty.
 */
#include "club/boss/club_boss_data_center.h"

#include "battle/duel/pvp_data_center.h"
#include "pvp/replay/pvp_actor.h"
#include "scene/game_state.h"

namespace ClubBossDataCenter {
const ClubBossBean* Current() {
  if (!boss->clubBossInfo) return nullptr;
  // The result of Current points into this list, so don't keep it beyond the next boss info, which
  // replaces the list.
  auto& floors = boss->clubBossInfo->clubBossBeanList;
  auto now = std::ranges::find(floors, boss->clubBossInfo->nowBarrierId, &ClubBossBean::barrierId);
  return now == floors.end() ? nullptr : &*now;
}
// The boss's model and portrait, as the table has them for its floor.
static BossLook LookOfBoss() {
  auto* floor = Current();
  // The size is stored in ten-thousandths: 15000 becomes a scale of 1.5.
  auto row = floor ? clubBossTemplateVODataCenter::GetTemplateVO(floor->barrierId) : nullptr;
  if (!row) return {};
  return {.model = row->model, .scale = static_cast<float>(row->modelSize) / 10000, .portrait = row->icon};
}
Asked AskForBoss() { return ClubbossCGMessage::CG_Get_Club_BossInfo(true); }
void Fight() {
  auto* floor = Current();
  if (!floor) return;
  // The duel's settings are handed over before the request goes out, so they are in place when the
  // answer comes.
  PvpDataCenter::Await({.battleType = Main::CLUBBOSS_BATTLE,
                        .pvpType = EmPVPType::ClubBoss,
                        .wayBack = Main::BackTo("Club/ClubWorldBossUIPanel"),
                        .scene = "PVPBattle01",
                        .bossLook = LookOfBoss,
                        .isOpponentUnknown = true});
  ClubbossCGMessage::CG_ClubBoss_battle(floor->barrierId, true).IfRefused(AskForBoss);  // another member may have killed the boss
}
void SendItem(int64_t key, int count, int64_t uid) {
  // The server's reply names only the key, so the count is remembered here for
  // RemoveWareHouseItem.
  boss->CurSellCount = count;
  ClubbossCGMessage::CG_ClubBoss_Send_Item(key, count, uid, true).IfRefused([] {
    ClubbossCGMessage::CG_ClubBoss_Show_BagInfo_List(true);
    ClubDataCenter::AskForMembers();
  });
}
}  // namespace ClubBossDataCenter
