#include "servers/game.h"
#include "servers/player/bag.h"
#include "staticdata/commerce/daily_rewards.h"

// Rewards for being online. The time runs while the player is there, so it begins with each login.

namespace {
struct OnlineTime {
  int32_t reward = 0;  // the row that is being earned; -1: none is left
  int64_t since = 0;
};
struct OnlineRewardReply {
  int32_t feedback = 0;
  int32_t id = 0;
  int64_t left = 0;
  Extension extension;
};
void Tell(const OnlineTime& online) {
  auto row = timeRewardTemplateVODataCenter::GetTemplateVO(online.reward);
  int64_t wait = row ? row->WaitTime * 1000LL - (Now() - online.since) : 0;
  Reply(12206, OnlineRewardReply{.id = row ? row->ID : 0, .left = std::max<int64_t>(0, wait)});
}
}  // namespace

EVERY_DAY(OnlineTime& online) {
  online = {1, Now()};
  Tell(online);  // he may be playing
}
AT_LOGIN(OnlineTime& online) {
  online.since = Now();
  Tell(online);
}
ON(12205, OnlineTime& online) {
  auto row = timeRewardTemplateVODataCenter::GetTemplateVO(online.reward);
  if (!row || Now() - online.since < row->WaitTime * 1000LL) return Tell(online);
  GiveAndShow(row->TimeReward);
  online = {row->nextID > 0 ? row->nextID : -1, Now()};
  Tell(online);
}
