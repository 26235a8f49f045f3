/*
 * Shows the steps of a payment activity with their goals, and counts each paid product towards
 * them by its VIP experience.
 */
#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"

// Boxes that open when the player has paid enough during the offer.

TELLS_DETAIL(LIMITTIMEOFFER, const ServerActivity& activity) {
  GC_Show_ActivityDetail_Msg detail{.activityId = activity.id, .startTime = activity.Begins(), .endTime = activity.Ends()};
  detail.activityItemBeanList = ConditionsOf(activity);
  for (auto& box : detail.activityItemBeanList) {
    auto& step = activity.steps[static_cast<size_t>(box.activityItemId - 1)];
    // Moves the jump target behind the goal and empties its own field: goal 100 and target 7
    // become 100#7.
    box.progress = Str(step.goal, '#', std::exchange(box.jumpTo, ""));
  }
  Reply(detail);
}
WHEN_PAID(const ChargeTemplateVO& product) { CountForActivities(ActivityTypes::LIMITTIMEOFFER, product.getVIPExp); }
