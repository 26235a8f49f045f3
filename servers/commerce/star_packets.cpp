/*
 * Offers fixed gift bags that each open at a set time of the realm's day and can be taken once.
 * Opening times are worked out from the start of the day, and the list of taken bags is emptied by
 * the daily step.
 */
#include "commerce/gifts/star_packets.h"
#include "commerce/activity/activity_requests.h"

#include "servers/game.h"
#include "servers/player/bag.h"
#include "servers/realm.h"
#include "servers/refused.h"

// Three gift bags a day: at noon, in the afternoon and in the evening.

namespace {
constexpr int32_t hourSeconds = 3600;
struct Bag {
  int32_t item, picture;
  // The first bag, at 7 hours, opens 25200 seconds after the realm's day begins.
  int32_t after;  // seconds since the beginning of the day
};
constexpr Bag bags[] = {
    {50009, 9250009, 7 * hourSeconds}, {50012, 9250012, 11 * hourSeconds}, {50014, 9250014, 15 * hourSeconds}};
struct StarGifts {
  std::vector<int32_t> taken;  // today
};
// The beginning of the realm's day in seconds: the start of the next day, less one day. Now()
// counts milliseconds, hence the division.
int32_t Today() { return static_cast<int32_t>((Now() + Realm::Running().UntilNextDay() - day) / 1000); }
}  // namespace

EVERY_DAY(StarGifts& gifts) { gifts = {}; }
static void Tell(const StarGifts& gifts) {
  GC_GET_STARGIFTBAG_DATA_Msg told{.startTime = Today(), .endTime = Today() + 24 * hourSeconds, .desc = "StarPacket_Desc"};
  for (auto& bag : bags)
    told.beanList.push_back({.itemId = bag.item,
                             .picId = bag.picture,
                             .status = static_cast<int32_t>(std::ranges::count(gifts.taken, bag.item)),
                             .time = Today() + bag.after});
  Reply(told);
}
ON(ActivityCGMessage::CG_GET_STARGIFTBAG_DATA, const StarGifts& gifts) { Tell(gifts); }
ON(ActivityCGMessage::CG_GET_STARGIFTBAG, StarGifts& gifts, int32_t item) {
  auto bag = std::ranges::find(bags, item, &Bag::item);
  // There is no closing time, so an early bag can still be taken late in the day. The factor
  // 1000ll makes the product 64 bits wide, as milliseconds don't fit into 32.
  bool isDue = bag != std::end(bags) && Now() >= (Today() + bag->after) * 1000ll && std::ranges::count(gifts.taken, item) == 0;
  if (!isDue) return Reply(GC_GET_STARGIFTBAG_Msg{.feedback = Refused::NothingLeft});  // a new day may have begun
  gifts.taken.push_back(item);
  Give({ItemKinds::GoodieBag, item, 1});
  Reply(GC_GET_STARGIFTBAG_Msg{.itemId = item});
}
