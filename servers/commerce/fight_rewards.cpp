/*
 * Gives won elite waves a factor of 2 while the activity can be found, and tells the client that
 * same factor.
 */
#include "servers/commerce/fight_rewards.h"

#include "servers/commerce/activities.h"
#include "servers/game.h"
#include "staticdata/battle/campaign.h"

// While this activity runs, the campaign's elite waves give double rewards.

constexpr uint8_t timesOfElites = 2;

TELLS_DETAIL(WAR_REWARD_DOUBLE, const ServerActivity& activity) {
  Reply(GC_Show_DoubleWarDetail_Msg{.activityId = activity.id,
                                    .startTime = activity.Begins(),
                                    .endTime = activity.Ends(),
                                    .doubleEliteWar = timesOfElites,
                                    .jumpTo = activity.jumpTo});
}
int32_t RewardTimes(const BattleNormalSetVO& wave) {
  // Elite is checked first, so other waves get 1 without a search for the activity.
  return EnumCollection::IsElite(wave) && FindActivity(ActivityTypes::WAR_REWARD_DOUBLE) ? timesOfElites : 1;
}
