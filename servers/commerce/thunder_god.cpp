#include "commerce/activity/games/thunder_god.h"
#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/social/rankings.h"

// The ranking by power.

namespace {
std::vector<ThunderGodRank> RankByPower() {
  std::vector<ThunderGodRank> ranks;
  for (auto& [id, player] : Players()) {
    auto& role = player.Get<RoleInfoBean>();
    if (role.roleKey > 0)
      ranks.push_back({.uid = role.roleKey,
                       .roleName = role.name,
                       .roleLv = role.lv,
                       .image = role.image,
                       .headframeId = role.headframeId,
                       .fightPower = role.fightpower});
  }
  RankBy(ranks, &ThunderGodRank::fightPower, &ThunderGodRank::rankIndex);
  constexpr size_t most = 50;
  if (ranks.size() > most) ranks.resize(most);
  return ranks;
}
struct RankReward {
  const char* places;
  RewardSlot reward;
};
const RankReward forPlaces[] = {{"1#1", {ItemKinds::Diamond, 0, 1000}},
                                {"2#3", {ItemKinds::Diamond, 0, 600}},
                                {"4#10", {ItemKinds::Diamond, 0, 300}},
                                {"11#50", {ItemKinds::Diamond, 0, 100}}};
}  // namespace
TELLS_DETAIL(THORPOWERACTIVITY, const ServerActivity& activity) {
  GC_Show_Thunder_GodDetail_Msg told{
      .activityId = activity.id, .startTime = activity.Begins(), .endTime = activity.Ends(), .rankList = RankByPower()};
  for (auto& [places, reward] : forPlaces)
    told.rankActivityItemList.push_back({.progress = places, .itemRewardList = Shown({reward})});
  for (auto& one : told.rankList)
    if (one.uid == Me().Get<RoleInfoBean>().roleKey) told.myRank = one;
  told.reachStandardActivityItem = ConditionsOf(activity).at(0);
  told.reachStandardActivityItem.progress = Str(activity.steps.at(0).goal, '#', Me().Get<RoleInfoBean>().fightpower);
  Reply(31001, told);
}
