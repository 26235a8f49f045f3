/*
 * Ranks players by fighting power, shows the ranking and pays its places when a new round begins.
 * The ranking isn't stored: RankByPower builds it from the players' records for each use. Beside
 * it runs a reward for reaching a certain power, whose state is sent again when a change to the
 * player's role alters it.
 */
#include "commerce/activity/games/thunder_god.h"
#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/social/mail.h"
#include "servers/social/rankings.h"
#include "servers/social/residents.h"

COMES_UNASKED(GC_ThunderGod_Update_Item_Msg);

// The ranking by power. The places are rewarded at the end of a round.

namespace {
std::vector<ThunderGodRank> RankByPower() {
  std::vector<ThunderGodRank> ranks;
  for (auto& [id, player] : Players()) {
    auto& role = player.Get<RoleInfoBean>();
    // Records without a role key are left out, so they take no place.
    if (role.roleKey > 0)
      ranks.push_back({.uid = role.roleKey,
                       .roleName = role.name,
                       .roleLv = role.lv,
                       .image = role.image,
                       .headframeId = role.headframeId,
                       .fightPower = role.fightpower});
  }
  RankBy(ranks, &ThunderGodRank::fightPower, &ThunderGodRank::rankIndex);
  return ranks;
}
struct RankReward {
  int32_t from, to;
  RewardSlot reward;
};
// Must stay sorted by place, because the search for a prize compares only the upper end.
const RankReward forPlaces[] = {{1, 1, {ItemKinds::Diamond, 0, 1000}},
                                {2, 3, {ItemKinds::Diamond, 0, 600}},
                                {4, 10, {ItemKinds::Diamond, 0, 300}},
                                {11, 50, {ItemKinds::Diamond, 0, 100}}};
void SendPrizes() {
  for (auto& one : RankByPower()) {
    auto player = Players().find(one.uid);
    // Takes the first row that reaches the place: place 3 is past row 1 and gets 600 from the
    // second. Place 51 finds no row and gets nothing.
    auto prize = std::ranges::find_if(forPlaces, [&](auto& row) { return one.rankIndex <= row.to; });
    // Residents hold their places in the ranking but are sent no prize, and the players behind
    // them don't move up.
    if (player != Players().end() && !LivesHere(player->second) && prize != std::end(forPlaces))
      SendPay(player->second, {.title = "ThunderEvent_01",
                               .content = "Mail_Race",
                               .contentParamList = {std::to_string(one.rankIndex)},
                               .rewardDataList = Shown({prize->reward})});
  }
}
struct ThunderRound {
  int64_t begins = 0;
};
ActivityItemBean RewardForPower(const ServerActivity& activity) {
  auto reward = ConditionsOf(activity).at(0);
  // Puts the goal and the player's present power into one text, parted by #.
  reward.progress = Str(activity.steps.at(0).goal, '#', Me().Get<RoleInfoBean>().fightpower);
  return reward;
}
struct PowerReward {
  int32_t state = ActivityItemBean::NotReached;  // the state that the client knows
};
}  // namespace

// When the first player comes in a new round, all players get the rewards of the last one.
EVERY_DAY(Shared<ThunderRound> round) {
  auto* activity = FindActivity(ActivityTypes::THORPOWERACTIVITY);
  if (!activity || round->begins == activity->Begins()) return;
  // The new beginning is stored before the prizes are sent, so later players in the round stop at
  // the check above. An old value of 0 means that there was no earlier round to reward.
  if (std::exchange(round->begins, activity->Begins()) != 0) SendPrizes();
}
TELLS_DETAIL(THORPOWERACTIVITY, const ServerActivity& activity) {
  GC_Show_Thunder_GodDetail_Msg told{
      .activityId = activity.id, .startTime = activity.Begins(), .endTime = activity.Ends(), .rankList = RankByPower()};
  for (auto& [from, to, reward] : forPlaces)
    told.rankActivityItemList.push_back({.progress = Str(from, '#', to), .itemRewardList = Shown({reward})});
  // Looked up before the list is cut to 50, so a player in place 80 still learns his rank.
  for (auto& one : told.rankList)
    if (one.uid == Me().Get<RoleInfoBean>().roleKey) told.myRank = one;
  constexpr size_t most = 50;
  if (told.rankList.size() > most) told.rankList.resize(most);
  told.reachStandardActivityItem = RewardForPower(activity);
  Reply(told);
}
// Sends the state of the reward for power, because the player may reach the goal while the ranking is open.
void TellRewardForPower() {
  auto& told = Me().Get<PowerReward>();
  auto* activity = FindActivity(ActivityTypes::THORPOWERACTIVITY);
  if (!activity) return;
  auto reward = RewardForPower(*activity);
  // The role record changes for many reasons, so a message goes out only if the state differs from
  // the last one stored here.
  if (std::exchange(told.state, reward.rewardState) != reward.rewardState)
    Reply(GC_ThunderGod_Update_Item_Msg{.reachStandardActivityItem = reward});
}
CHANGED(const RoleInfoBean&) { TellRewardForPower(); }
