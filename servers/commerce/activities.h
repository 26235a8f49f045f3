#pragma once
#include <set>

#include "commerce/activity/activity_records.h"
#include "commerce/activity/activity_types.h"
#include "servers/game.h"
#include "staticdata/shared/reward.h"

// The activities that run on this server: sample/world.json lists them. Each runs in rounds of some days, and players begin anew
// with each.
struct ServerActivity {
  struct Step {
    int32_t goal = 0;  // of what is sold the product
    std::vector<RewardSlot> rewards;
    std::string jumpTo;  // of a limited-time offer what its gift is worth
    bool isOwn = false;  // of a race: won by everybody who comes so far, whatever his place
  };
  struct Trade {
    RewardSlot price, reward;
    int32_t times = 0;
    int32_t usualPrice = 0;
    bool isDaily = false;  // so often each day, not in the whole round
  };
  int32_t id = 0, type = 0, model = 0, isHot = 0, days = 7;
  int32_t kind = 1;  // others are only for players who come from the game hall
  std::string name;  // the stem of its texts
  std::string pictures, jumpTo;
  std::vector<Step> steps;
  std::vector<Trade> trades;
  RewardSlot final;  // for all steps together

  int64_t Begins() const;
  int64_t Ends() const;
  int32_t Today() const;  // the day of its round, from 1
};
const ServerActivity* FindActivity(int32_t type);  // null: none runs
// What a player has done in this round: a record with the `round`, which begins anew with each.
template <class Kept>
Kept& ThisRound(Kept& kept, const ServerActivity& activity) {
  if (kept.round != activity.Begins()) kept = {.round = activity.Begins()};
  return kept;
}
// Its steps, as they stand for the player who asks.
std::vector<ActivityItemBean> ConditionsOf(const ServerActivity& activity);

bool ComesFromHall(Player& player);                               // the game hall, whose players have gifts of their own
bool OpenRecruitBox(const ServerActivity& activity, int32_t id);  // of the limited recruit, by its points

// Counts what the player has done towards the goals of a type.
void CountForActivities(int32_t type, int32_t times = 1);

// An activity with a game of its own tells its detail itself:
//   TELLS_DETAIL(HAPPYGO, const ServerActivity& activity) { Reply(GC_Show_HappyGo_ActivityDetail_Msg{...}); }
inline std::map<int32_t, void (*)(const ServerActivity& activity)> activityDetails;
void TellRewardForPower();  // of the thunder god, when it can be taken or has been
#define TELLS_DETAIL(type, ...)                                                                                          \
  static void tells_##type(__VA_ARGS__);                                                                                 \
  [[maybe_unused]] static const bool entered_##type = activityDetails.emplace(ActivityTypes::type, tells_##type).second; \
  static void tells_##type(__VA_ARGS__)
