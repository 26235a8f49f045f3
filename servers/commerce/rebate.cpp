/*
 * Credits a tenth of the diamonds of each purchase made while the activity runs, and mails the sum
 * when the day changes. A purchase adds its share both to the list by event day, which the client
 * can ask to see, and to the owed sum, which the daily step empties into one mail.
 */
#include "commerce/gifts/rebate.h"
#include "commerce/activity/activity_requests.h"

#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/refused.h"
#include "servers/social/mail.h"

// Players get a tenth of the diamonds that they have bought on a day by mail on the next one.

namespace {
struct Rebates {
  int64_t round = 0;
  std::map<int32_t, int32_t> days;  // by the event's day
  int32_t owed = 0;
};
}  // namespace

ON(ActivityCGMessage::CG_GET_RECHARGE_GIFT_DATA, const Rebates& rebates) {
  auto* activity = FindActivity(ActivityTypes::SEND_PACKET);
  if (!activity) return Reply(GC_GET_RECHARGE_GIFT_DATA_Msg{.feedback = Refused::NothingLeft});
  GC_GET_RECHARGE_GIFT_DATA_Msg told{.day = activity->days,
                                     .afterDay = activity->Today(),
                                     .lastTime = static_cast<int32_t>((activity->Ends() - Now()) / 1000),
                                     .desc = "Rebate_Help"};
  // Days of an earlier round stay stored until the first purchase in the new one, so they are held
  // back here.
  if (rebates.round == activity->Begins())
    for (auto& [day, diamonds] : rebates.days) told.beanList.push_back({.day = day, .diamond = diamonds});
  Reply(told);
}
WHEN_PAID(const ChargeTemplateVO& product) {
  constexpr int part = 10;
  auto* activity = FindActivity(ActivityTypes::SEND_PACKET);
  if (!activity || product.awardNum < part) return;
  auto& rebates = Me().Get<Rebates>();
  // A new round clears the days but not the owed sum, so a share from the old round's last day can
  // still be mailed.
  if (rebates.round != activity->Begins()) {
    rebates.round = activity->Begins();
    rebates.days.clear();
  }
  // Each purchase is rounded down by itself: two of 55 diamonds give 5 + 5 = 10.
  rebates.days[activity->Today()] += product.awardNum / part;
  rebates.owed += product.awardNum / part;
}
EVERY_DAY(Player& player, Rebates& rebates) {
  int32_t diamonds = std::exchange(rebates.owed, 0);
  if (diamonds)
    SendMail(player,
             {.title = "Mail_Rebate_Title", .content = "Mail_Rebate", .rewardDataList = {{ItemKinds::Diamond, 0, diamonds}}});
}
