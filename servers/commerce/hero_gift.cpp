/*
 * Opens a randomly drawn box for each payment and counts the payments toward a large box, which
 * the player then asks for. Showing, buying and claiming work on one HeroGifts record per player.
 * Once its end has passed, the daily handler mails a large box that was earned but not taken and
 * starts a new record.
 */
#include "commerce/gifts/hero_gift.h"
#include "commerce/activity/activity_requests.h"

#include "servers/commerce/activities.h"
#include "servers/commerce/payments.h"
#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "servers/social/mail.h"
#include "staticdata/static_data_center.h"

COMES_WHEN_PAID(GC_Get_Hero_Gift_Award_Msg);

// The hero gift can be bought four times. Each purchase opens one of five boxes; after that the large box is free.

namespace {
struct HeroGifts {
  int64_t ends = 0;
  int32_t bought = 0, drawn = 0;
  bool hasLargeBox = false;
};
using namespace ItemKinds;
// Box ids are positions counted from 1. The large box must stay last and directly after the drawn
// ones, since it is reached both as back() and as id drawBoxes + 1.
const std::vector<std::vector<RewardSlot>> boxes{
    {{HeroDebris, 1001000, 20}, {Diamond, 0, 100}},       {{HeroDebris, 1002000, 20}, {NormalItem, 50004, 50}},
    {{HeroDebris, 1003000, 20}, {NormalItem, 50001, 10}}, {{HeroDebris, 1004000, 20}, {NormalItem, 50002, 3}},
    {{HeroDebris, 1005000, 20}, {NormalItem, 50007, 1}},  {{ItemKinds::Hero, 10060, 1}, {Diamond, 0, 500}}};
bool CanTakeLargeBox(const HeroGifts& gifts) { return gifts.bought >= HeroGift::mostPurchases && !gifts.hasLargeBox; }
void Tell(const HeroGifts& gifts) {
  GC_Show_Hero_Gift_Data_Msg told{
      .buyNUm = gifts.bought, .modelId = gifts.drawn, .boxStatus = gifts.hasLargeBox, .lastTime = gifts.ends - Now()};
  for (auto& box : boxes) told.list.push_back({.id = static_cast<int32_t>(told.list.size()) + 1, .rewardList = Shown(box)});
  Reply(told);
}
void Open(int32_t box, int32_t type) {
  auto& items = boxes[static_cast<size_t>(box) - 1];
  for (auto& item : items) Give(item);
  Reply(GC_Get_Hero_Gift_Award_Msg{.id = box, .type = type, .rewardList = Shown(items)});
}
}  // namespace

EVERY_DAY(HeroGifts& gifts) {
  if (gifts.ends > Now()) return;
  // Has to run before the record is replaced, which clears bought and hasLargeBox.
  if (CanTakeLargeBox(gifts)) SendLeft(Me(), "HeroGiftEvent_01", boxes.back());
  auto* activity = FindActivity(ActivityTypes::HERO_GIFT);
  // Without an activity the end is 0, so the next day looks again.
  gifts = {.ends = activity ? activity->Ends() : 0};
}
ON(ActivityCGMessage::CG_Show_Hero_Gift_Data, const HeroGifts& gifts) { Tell(gifts); }
ON(ActivityCGMessage::CG_Get_Hero_Gift_Award, HeroGifts& gifts) {
  if (!CanTakeLargeBox(gifts)) return Reply(GC_Get_Hero_Gift_Award_Msg{.feedback = Refused::AlreadyTaken});
  gifts.hasLargeBox = true;
  Open(HeroGift::drawBoxes + 1, 2);
}
WHEN_PAID(const ChargeTemplateVO& product) {
  auto& gifts = Me().Get<HeroGifts>();
  if (product.statusID != StaticDataCenter::GetConstVO()->commerce.heroSendGiftStatusId) return;
  // A player who has paid again before he knew of the limit also gets a box.
  if (gifts.bought < HeroGift::mostPurchases) ++gifts.bought;
  // Earlier boxes aren't excluded, so the same one can come twice.
  gifts.drawn = Roll(1, HeroGift::drawBoxes);
  Open(gifts.drawn, 1);
}
