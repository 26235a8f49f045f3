#include "commerce/sign_in/online_reward.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/presence.h"
#include "servers/promises.h"
#include "staticdata/commerce/daily_rewards.h"

COMES_AT_LOGIN(GC_Online_TimeReward_Msg);

// Rewards for time spent online.

namespace {
struct OnlineTime {
  int32_t reward = 0;  // the reward that the player is waiting for; -1: there is none left
  int64_t since = 0;   // in the player's own online time
  bool isOfYesterday = false;
};
// A clock that only runs while the player is online.
int64_t OwnTime() { return Now() - Me().Get<Presence>().away; }
int64_t SecondsLeft(const OnlineTime& online, const timeRewardTemplateVO& row) {
  return std::max<int64_t>(0, row.WaitTime * 1000LL - (OwnTime() - online.since));
}
void Tell(const OnlineTime& online) {
  auto row = timeRewardTemplateVODataCenter::GetTemplateVO(online.reward);
  Reply(GC_Online_TimeReward_Msg{.timeRewardId = row ? row->ID : 0, .remainingTime = row ? SecondsLeft(online, *row) : 0});
}
}  // namespace

// The rewards start again each day, but an earned reward waits until the player takes it.
EVERY_DAY(OnlineTime& online) {
  auto row = timeRewardTemplateVODataCenter::GetTemplateVO(online.reward);
  if (row && SecondsLeft(online, *row) == 0)
    online.isOfYesterday = true;
  else
    online = {1, OwnTime()};
}
AT_LOGIN(const OnlineTime& online) { Tell(online); }
ON(OnlineRewardCGMessage::CG_Online_TimeReward, OnlineTime& online) {
  auto row = timeRewardTemplateVODataCenter::GetTemplateVO(online.reward);
  if (!row || SecondsLeft(online, *row) > 0) return Tell(online);
  GiveAndShow(row->TimeReward);
  online = {online.isOfYesterday ? 1 : row->nextID > 0 ? row->nextID : -1, OwnTime()};
  Tell(online);
}
