#pragma once
#include <set>

#include "commerce/activity/activity_records.h"
#include "commerce/activity/activity_types.h"
#include "servers/game.h"
#include "staticdata/shared/reward.h"

// The activities of this server, which sample/world.json lists. Each activity runs in rounds of several days. With each round all
// players start again.
struct ServerActivity {
  struct Step {
    int32_t goal = 0;  // for offers: the product
    std::vector<RewardSlot> rewards;
    std::string jumpTo;  // for limited-time offers: the value of the gift
    bool isOwn = false;  // for races: the reward is for reaching a goal, whatever the player's place is
  };
  struct Trade {
    RewardSlot price, reward;
    int32_t times = 0;
    int32_t usualPrice = 0;
    bool isDaily = false;  // the limit applies to each day, not to the whole round
  };
  int32_t id = 0, type = 0, model = 0, isHot = 0, days = 7;
  int32_t kind = 1;  // other values: only for players from the game hall
  std::string name;  // the beginning of its texts' keys
  std::string pictures, jumpTo;
  std::vector<Step> steps;
  std::vector<Trade> trades;
  RewardSlot final;  // the reward for all steps together

  int64_t Begins() const;
  int64_t Ends() const;
  int32_t Today() const;  // the day of the present round, from 1
};
const ServerActivity* FindActivity(int32_t type);  // null: no activity of this type is running
// The player's record of the present round. It has a member `round`, and is cleared when a new round has begun.
template <class Kept>
Kept& ThisRound(Kept& kept, const ServerActivity& activity) {
  if (kept.round != activity.Begins()) kept = {.round = activity.Begins()};
  return kept;
}
// The steps with their states for the present player.
std::vector<ActivityItemBean> ConditionsOf(const ServerActivity& activity);

bool ComesFromHall(Player& player);  // some gifts are only for players of the game hall
// A box of the limited recruit, which opens at a number of points.
bool OpenRecruitBox(const ServerActivity& activity, int32_t id);

// Counts the player's actions for the activities of a type.
void CountForActivities(int32_t type, int32_t times = 1);

// Activities with a game of their own send their details themselves:
//   TELLS_DETAIL(HAPPYGO, const ServerActivity& activity) { Reply(GC_Show_HappyGo_ActivityDetail_Msg{...}); }
inline std::map<int32_t, void (*)(const ServerActivity& activity)> activityDetails;
void TellRewardForPower();  // the state of the thunder god's reward, if it has changed
#define TELLS_DETAIL(type, ...)                                                                                          \
  static void tells_##type(__VA_ARGS__);                                                                                 \
  [[maybe_unused]] static const bool entered_##type = activityDetails.emplace(ActivityTypes::type, tells_##type).second; \
  static void tells_##type(__VA_ARGS__)
