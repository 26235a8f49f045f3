#include "commerce/gifts/huge_award.h"
#include "commerce/activity/activity_requests.h"

#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"

COMES_WHEN_PAID(GC_Buy_Favorable_Item_Msg);

namespace {
constexpr int32_t product = 45, mostPurchases = 2;
struct HugeAward {
  int64_t round = 0;
  int32_t bought = 0;
};
using namespace ItemKinds;
const std::vector<RewardSlot> eachTime{{Diamond, 0, 300}, {NormalItem, 50002, 3}, {Silver, 0, 50000}},
    atLast{{Diamond, 0, 1500}, {NormalItem, 50002, 15}, {Silver, 0, 250000}};
// The player isn't told when a round ends, so purchases that he has begun in one round can be completed in the next.
HugeAward& Current(HugeAward& award, const ServerActivity& activity) {
  int32_t begun = award.round == activity.Begins() ? award.bought : award.bought % mostPurchases;
  ThisRound(award, activity).bought = begun;
  return award;
}
}  // namespace

ON(ActivityCGMessage::CG_Show_Favorable_Data, HugeAward& award) {
  auto* activity = FindActivity(ActivityTypes::HUGEAWARD_ARRIVE);
  if (!activity) return Reply(GC_Show_Favorable_Data_Msg{.feedback = Refused::NothingLeft});
  Reply(GC_Show_Favorable_Data_Msg{.day = activity->Today(),
                                   .buyNum = Current(award, *activity).bought,
                                   .rechargeId = product,
                                   .lastTime = -1,
                                   .desc = "Buy it twice, and the large gift is yours too.",
                                   .list1 = Shown(eachTime),
                                   .list2 = Shown(atLast)});
}
WHEN_PAID(const ChargeTemplateVO& paid) {
  auto* activity = FindActivity(ActivityTypes::HUGEAWARD_ARRIVE);
  if (paid.statusID != product || !activity) return;
  auto& award = Current(Me().Get<HugeAward>(), *activity);
  ++award.bought;  // may exceed the limit if the player has paid again before he knew of it
  for (auto& item : eachTime) Give(item);
  if (award.bought == mostPurchases)
    for (auto& item : atLast) Give(item);
  Reply(GC_Buy_Favorable_Item_Msg{.buyNum = award.bought});
}
