/*
 * Sells a chain of packages during the activity and keeps for each player how far he has come. A
 * purchase gives the package's items, moves the chain on if it was the package on offer, and sends
 * the panel again. The same message also goes out at login and when the client asks for the
 * activity's details. Progress is read through ThisRound, which ties it to the running round.
 */
#include "commerce/gifts/stage_gift.h"
#include "commerce/activity/activity_requests.h"

#include "player/role_records.h"
#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"

COMES_AT_LOGIN(GC_Show_SeckillGift_Detail_Msg);
COMES_WHEN_PAID(GC_Show_SeckillGift_Detail_Msg);

// Three packages. Each is offered when the one before was bought. They start again with each round.

namespace {
struct StageGift {
  int64_t round = 0;
  // Also the index in packs of the package now on offer.
  int32_t bought = 0;
  int32_t opensByItself = 1;
};
struct Pack {
  int32_t product;
  std::vector<RewardSlot> items;
};
using namespace ItemKinds;
// The order is the order of the chain, since a package's position is compared with the number
// bought.
const std::vector<Pack> packs{{41, {{Diamond, 0, 100}, {NormalItem, 50001, 5}}},
                              {42, {{Diamond, 0, 400}, {NormalItem, 50002, 5}, {NormalItem, 50004, 50}}},
                              {43, {{Diamond, 0, 1200}, {NormalItem, 50007, 3}, {HeroDebris, 1005000, 20}}}};

void Tell(const ServerActivity& activity, const StageGift& gift, bool isLogin) {
  bool isOver = gift.bought >= std::ssize(packs);
  // Counts from 1: with one package bought it is 2, and product 42 is offered. With all three
  // bought it stays at 3, so that the lookup of the product below keeps within the list.
  int32_t now = isOver ? static_cast<int32_t>(packs.size()) : gift.bought + 1;
  GC_Show_SeckillGift_Detail_Msg told{.activityId = activity.id,
                                      .startTime = activity.Begins(),
                                      .endTime = activity.Ends(),
                                      .charge = packs[static_cast<size_t>(now - 1)].product,
                                      .pictureId = 9000203,
                                      .isGet = isOver,
                                      .isShow = gift.opensByItself,
                                      .islogin = isLogin,
                                      .activityItemId = now};
  // The ids are 1, 2 and 3, taken from the length of the list so far, and match activityItemId.
  for (auto& [product, items] : packs)
    told.seckillGifList.push_back(
        {.id = static_cast<int32_t>(told.seckillGifList.size()) + 1, .chargeId = product, .rewardList = Shown(items)});
  Reply(told);
}
}  // namespace

// On the player's first day the panel doesn't open by itself.
AT_LOGIN(StageGift& gift, const RoleInfoBean& role) {
  // New means less than 24 hours since the role was created, whatever the calendar day.
  bool isNew = Now() - role.creatTime < 86'400'000;
  if (auto* activity = FindActivity(ActivityTypes::STAGEGIFT)) Tell(*activity, ThisRound(gift, *activity), !isNew);
}
TELLS_DETAIL(STAGEGIFT, const ServerActivity& activity) { Tell(activity, ThisRound(Me().Get<StageGift>(), activity), false); }
ON(ActivityCGMessage::CG_Show_SeckillGift, StageGift& gift, int32_t opensByItself) {
  // Kept as the client sends it and returned as isShow in the next message.
  gift.opensByItself = opensByItself;
  Reply(GC_Show_SeckillGift_Msg{});
}
WHEN_PAID(const ChargeTemplateVO& product) {
  auto* activity = FindActivity(ActivityTypes::STAGEGIFT);
  if (!activity) return;
  auto& gift = ThisRound(Me().Get<StageGift>(), *activity);
  auto pack = std::ranges::find(packs, product.statusID, &Pack::product);
  if (pack == packs.end()) return;
  GiveAndShow(pack->items);  // also if the chain has started again since the player has paid
  // Only the package on offer moves the chain. With bought at 1, product 42 raises it to 2, while
  // product 41 gives its items again and leaves it at 1.
  if (pack - packs.begin() == gift.bought) ++gift.bought;
  Tell(*activity, gift, false);
}
