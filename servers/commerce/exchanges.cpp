/*
 * Handles two kinds of exchange. Those of the activity need a running round and have a limit per
 * row, counted in Exchanges. Those for equipment depend only on the price, which PayGear takes
 * from the bag if it names a piece of equipment, and Pay in other cases.
 */
#include "commerce/activity/activity_records.h"
#include "commerce/activity/activity_requests.h"
#include "servers/commerce/activities.h"
#include "servers/game.h"
#include "servers/hero/origins.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"
#include "staticdata/commerce/activities.h"
#include "staticdata/gear/equipment.h"

COMES_UNASKED(GC_Exchange_Data_Msg);

// Exchanges items for others. The client reads the result from its own tables.

namespace {
struct Exchanges {
  int64_t round = 0;
  std::map<int32_t, int32_t> done;
};
constexpr int32_t exchangeActivity = 1;  // the rows of ActivityExchangeTemplateVO with this activity are offered
void Tell(Exchanges& exchanges) {
  auto* activity = FindActivity(ActivityTypes::EXCHANGE_ACTIVITY);
  if (!activity) return;
  // The client gets the remaining time divided by 1000, with the fraction dropped: 90500 becomes
  // 90.
  GC_Exchange_Data_Msg told{.activityId = exchangeActivity, .lastTime = static_cast<int32_t>((activity->Ends() - Now()) / 1000)};
  for (auto [id, times] : ThisRound(exchanges, *activity).done) told.infoList.push_back({exchangeActivity, id, times});
  Reply(told);
}
// Pays with equipment. Its level doesn't matter, but pieces that a hero wears, or that have reached a refining stage, aren't
// taken. The least improved pieces go first.
bool PayGear(OwnedItems& owned, const RewardSlot& price) {
  auto refined = [&](const EquipBagInfo& piece) {
    auto info = owned.refined.find(piece.key);
    return info == owned.refined.end() ? EquipFinishSuccinct() : info->second.equipFinishSuccinct;
  };
  // Holds copies, so the loop below doesn't walk through owned.equips while Remove works on owned.
  std::vector<EquipBagInfo> old;
  for (auto& piece : owned.equips)
    if (piece.equipId == price.id && piece.heroKey == 0 && refined(piece).grade == 0) old.push_back(piece);
  // Checked before the first removal, so a price that can't be met in full takes nothing.
  if (std::ssize(old) < price.count) return false;
  // False sorts before true: a fresh piece of level 40 goes before a refined one of level 1. Level
  // decides only among equals, and ties keep the order of the bag.
  std::ranges::stable_sort(old, {}, [&](auto& piece) { return std::pair(!refined(piece).IsFresh(), piece.lv); });
  for (auto& piece : old | std::views::take(price.count)) Remove(owned, piece);
  return true;
}
bool IsPiece(const RewardSlot& what) {
  auto row = what.kind == ItemKinds::EquipmentAndDebris ? EquipTemplateVODataCenter::GetTemplateVO(what.id) : nullptr;
  return row && row->fragment > 0;
}
}  // namespace

AT_LOGIN(Exchanges& exchanges) { Tell(exchanges); }
ON(ActivityCGMessage::CG_Exchange_Data, Exchanges& exchanges) { Tell(exchanges); }
ON(ActivityCGMessage::CG_Request_Exchange, Exchanges& exchanges, int32_t id) {
  auto* activity = FindActivity(ActivityTypes::EXCHANGE_ACTIVITY);
  auto row = ActivityExchangeTemplateVODataCenter::GetTemplateVO(id);
  if (!activity || !row) throw std::invalid_argument("that can't be exchanged");
  // A row not used before starts at 0. The entry is made only after the row was found, so unknown
  // ids leave nothing in the map.
  auto& done = ThisRound(exchanges, *activity).done[id];
  // With a limit of 3, the fourth request ends here, before anything is paid.
  if (done >= row->time) return Reply(GC_Request_Exchange_Msg{.feedback = Refused::NothingLeft});
  if (!PayAll(row->costs)) return Reply(GC_Request_Exchange_Msg{.feedback = Refused::ItemMissing});
  ++done;
  // Nothing reads event here, but it must be alive while Give runs, so keep it above that call.
  Origins::Of event(Origins::Event);
  Give(row->reward);
  Reply(GC_Request_Exchange_Msg{.activityId = row->activityId, .exchangeId = id});
}
ON(ActivityCGMessage::CG_Do_Equip_Exchage, OwnedItems& owned, int32_t id) {
  auto row = EquipExchangeTemplateVODataCenter::GetTemplateVO(id);
  if (!row) throw std::invalid_argument("that can't be exchanged");
  // Only one of the two ways of paying runs, and a failure of either ends in the same refusal.
  if (!(IsPiece(row->price) ? PayGear(owned, row->price) : Pay(row->price)))
    return Reply(GC_Do_Equip_Exchage_Msg{.feedback = Refused::ItemMissing});
  Give(row->reward);
  Reply(GC_Do_Equip_Exchage_Msg{.id = id});
}
