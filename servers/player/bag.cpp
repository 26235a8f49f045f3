/*
 * Keeps a player's items, fragments and equipment, and answers requests to sell, use and compose
 * them. Items and fragments lie in stacks that change through ChangeStack; equipment lies as
 * single pieces that the keeper for EquipmentAndDebris adds and Remove deletes. The keepers
 * entered here are what Give and Pay reach for these kinds, so rewards and prices end in the same
 * functions as the player's own requests. The handlers check a request against the bag and the
 * tables, take the goods, and only then give what they yield. Stacks and pieces draw their keys
 * from the same lastKey, so a key isn't used twice.
 */
#include "servers/player/bag.h"

#include "player/bag_messages.h"
#include "player/equip_refine.h"
#include "player/granted_rewards.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/gear/soul_gems.h"
#include "servers/promises.h"
#include "staticdata/commerce/gifts.h"
#include "staticdata/gear/equipment.h"
#include "staticdata/gear/items.h"

COMES_UNASKED(GC_UpDate_EquipBagInfo_List_Msg, GC_UpDate_ItemBagInfo_List_Msg, GC_Sys_Reward_Msg);
COMES_AT_LOGIN(GC_Show_EquipBagInfo_List_Msg, GC_Show_ItemBagInfo_List_Msg);

using namespace ItemKinds;

namespace {
// The reference points into the vector and goes stale once an entry is added or erased there.
// Callers that take things from the bag therefore work on copies.
template <class T>
T& Find(std::vector<T>& all, int64_t key) {
  auto found = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.key == key; });
  return found == all.end() ? throw std::invalid_argument("the player has no such thing") : *found;
}

int64_t LastsFor(int32_t itemId) {  // 0: doesn't expire
  auto row = ItemTemplateVODataCenter::GetTemplateVO(itemId);
  return row ? row->lasttime : 0;
}
bool HasGoneBad(const ItemBagInfo& stack) {
  int64_t lasts = LastsFor(stack.itemId);
  // An item got at 1000 that lasts 500 is still good at 1500 and bad from 1501 on.
  return lasts > 0 && stack.getTime + lasts < Now();
}
// Changes the number of an item in the bag. Each kind has one stack, but items that expire aren't added to older ones. With `key`
// only that stack is changed.
bool ChangeStack(BagKind kind, int32_t id, int64_t by, int64_t key = 0) {
  auto& owned = Me().Get<OwnedItems>();
  auto& stacks = kind == BagKind::Item ? owned.items : owned.fragments;
  // A stack has only one getTime, so each gain of an expiring item opens a new stack: 3 got today
  // and 2 got tomorrow stay apart. Fragment ids belong to the equipment table and aren't looked up
  // as items.
  bool isNew = by > 0 && kind == BagKind::Item && LastsFor(id) > 0;
  auto stack =
      isNew ? stacks.end()
            : std::find_if(stacks.begin(), stacks.end(), [&](auto& one) { return key == 0 ? one.itemId == id : one.key == key; });
  auto told = UpdateKind::Changed;
  if (stack == stacks.end()) {
    // Taking nothing from a missing stack succeeds and taking something fails; neither leaves an
    // empty stack behind.
    if (by <= 0) return by == 0;
    stack = stacks.insert(stack, {.key = ++owned.lastKey, .itemId = id, .getTime = Now()});
    told = UpdateKind::Added;
  }
  if (!Add(stack->count, by)) return false;
  bool isUsedUp = stack->count == 0;
  if (isUsedUp) told = UpdateKind::Deleted;
  // The message holds its own copy of the stack, so the status set below isn't stored in the bag.
  // The copy must be made before a used-up stack is erased.
  GC_UpDate_ItemBagInfo_List_Msg update{.bagType = kind, .itemId = id, .itemNum = stack->count, .updateItemBagList = {*stack}};
  update.updateItemBagList[0].statusType = told;
  Reply(update);
  if (isUsedUp) stacks.erase(stack);
  return true;
}

bool ChangeItems(const RewardSlot& what, int64_t by) {
  if (!ItemTemplateVODataCenter::CheckHasID(what.id)) throw std::invalid_argument(Str("there is no item ", what.id));
  return ChangeStack(BagKind::Item, what.id, by);
}
// These kinds share one bag and are told apart there only by id, so the same id given as two kinds
// lands in one stack, unless it expires.
AT_START {
  for (int kind :
       {NormalItem, GoodieBag, ExpItem, HeroGiftBag, InstanceMaterial, TimeItem, LimitHeadFrame, LimitHeadIcon, YuhunGift})
    EnterKeeper(kind, &ChangeItems);
}

bool IsRefined(const OwnedItems& owned, const EquipBagInfo& piece) {
  // Having a record isn't enough: a piece whose finished refinement is still fresh counts as not
  // refined.
  auto info = owned.refined.find(piece.key);
  return info != owned.refined.end() && !info->second.equipFinishSuccinct.IsFresh();
}

KEEPS_KIND(EquipmentAndDebris, const RewardSlot& what, int64_t by) {
  auto row = EquipTemplateVODataCenter::GetTemplateVO(what.id);
  if (!row) throw std::invalid_argument(Str("there is no equipment ", what.id));
  // Ids with fragment 0 are kept as stacks of fragments. The others become single pieces with
  // their own keys.
  if (row->fragment == 0) return ChangeStack(BagKind::Fragment, what.id, by);

  // Refused before the first piece is added, so a gift that is too large adds nothing.
  if (by > mostAtOnce) return false;
  auto& owned = Me().Get<OwnedItems>();
  for (; by > 0; --by) {
    owned.equips.push_back({.key = ++owned.lastKey, .equipId = what.id, .price = row->sell, .count = 1});
    TellEquip(UpdateKind::Added, owned.equips.back());
  }
  // Equipment that a hero wears, or that was raised or refined, isn't taken.
  auto canGo = [&](auto& piece) {
    return piece.equipId == what.id && piece.heroKey == 0 && piece.lv == 0 && !IsRefined(owned, piece);
  };
  // After a gain, by has counted down to 0 and the rest does nothing. With by = -3, three pieces
  // must qualify before the first one goes, so a price is paid whole or not at all.
  if (std::count_if(owned.equips.begin(), owned.equips.end(), canGo) < -by) return false;
  for (; by < 0; ++by) {
    EquipBagInfo piece = *std::find_if(owned.equips.begin(), owned.equips.end(), canGo);
    Remove(owned, piece);
  }
  return true;
}

// Takes a number of items from a stack, before they are used or sold.
void Take(BagKind kind, const ItemBagInfo& stack, int64_t count) {
  // A count below 1 is refused, because -count would then add items. The key makes exactly this
  // stack pay, even if the player has another one of the same item.
  if (count < 1 || !ChangeStack(kind, stack.itemId, -count, stack.key))
    throw std::invalid_argument("the player hasn't that many");
}
}  // namespace

void GiveAndShow(const std::vector<RewardSlot>& rewards) {
  GC_Sys_Reward_Msg shown;
  // Everything is given before the list is built, because NewestGem can only find a gem that the
  // player already has.
  for (auto& reward : rewards)
    if (reward) Give(reward);
  for (auto& reward : Shown(rewards)) {
    // So that a tap can show the gem.
    if (reward.rewardKind == ItemKinds::Yuhun) reward.param = std::to_string(NewestGem(reward.rewardId));
    shown.rewardList.push_back(Make<RewardData>(reward));
  }
  Reply(shown);
}
std::vector<RewardData> Shown(const std::vector<RewardSlot>& rewards) {
  std::vector<RewardData> shown;
  for (auto& one : rewards)
    if (one) shown.push_back({one.kind, one.id, one.count});
  return shown;
}
RewardSlot SlotOf(const RewardData& told) { return {static_cast<EItemType>(told.rewardKind), told.rewardId, told.rewardCount}; }
void AddTo(std::vector<RewardSlot>& all, const RewardSlot& reward) {
  if (!reward) return;
  // Kind and id must both match: {Silver, 0, 100} and {Silver, 0, 50} become one entry of 150.
  auto same = std::ranges::find_if(all, [&](auto& one) { return one.kind == reward.kind && one.id == reward.id; });
  if (same == all.end())
    all.push_back(reward);
  else
    same->count += reward.count;
}
bool PayAll(std::span<const RewardSlot> prices) {
  for (size_t i = 0; i < prices.size(); ++i) {
    if (prices[i].count <= 0 || Pay(prices[i])) continue;
    // If the third of three prices can't be paid, the first two are given back. Prices of 0 or
    // less were skipped above, so they are skipped here too.
    for (auto& paid : prices.first(i))
      if (paid.count > 0) Give(paid);
    return false;
  }
  return true;
}
RewardSlot Times(RewardSlot one, int64_t count) {
  // Multiplied in 64 bits and then capped: 3,000 times 1,000,000 gives 2,147,483,647 instead of
  // wrapping round.
  int64_t sum = one.count * count;
  one.count = static_cast<int>(std::min<int64_t>(sum, std::numeric_limits<int>::max()));
  return one;
}

ItemBagInfo& OwnedItems::Item(int64_t key) { return Find(items, key); }
ItemBagInfo& OwnedItems::Fragment(int64_t key) { return Find(fragments, key); }
EquipBagInfo& OwnedItems::Equip(int64_t key) { return Find(equips, key); }

void TellEquip(UpdateKind kind, const EquipBagInfo& piece) {
  Reply(GC_UpDate_EquipBagInfo_List_Msg{.statusType = kind, .updateEquipBagList = {piece}});
}
// Nothing here takes the piece off a hero, so the callers in this file first make sure that
// heroKey is 0.
void Remove(OwnedItems& owned, const EquipBagInfo& piece) {
  TellEquip(UpdateKind::Deleted, piece);
  owned.refined.erase(piece.key);
  owned.levelSilver.erase(piece.key);
  // The key is copied into the lambda because piece may itself lie in equips, where erase_if moves
  // later entries over it.
  std::erase_if(owned.equips, [key = piece.key](auto& one) { return one.key == key; });
}

AT_LOGIN(OwnedItems& owned) {
  Reply(GC_Show_EquipBagInfo_List_Msg{.showEquipBagList = owned.equips});
  Reply(GC_Show_ItemBagInfo_List_Msg{.bagType = BagKind::Item, .showItemBagList = owned.items});
  Reply(GC_Show_ItemBagInfo_List_Msg{.bagType = BagKind::Fragment, .showItemBagList = owned.fragments});
}

// Removes expired items in the morning.
EVERY_DAY(OwnedItems& owned) {
  // Loops over a copy, since Take erases stacks from owned.items.
  for (auto& stack : std::vector(owned.items))
    if (HasGoneBad(stack)) Take(BagKind::Item, stack, stack.count);
}

// Takes the piece by value: the batch handler passes a reference into owned.equips, and Remove
// erases that entry.
static void SellPiece(OwnedItems& owned, EquipBagInfo piece) {
  auto row = EquipTemplateVODataCenter::GetTemplateVO(piece.equipId);
  if (!row || row->sell < 1 || piece.heroKey != 0) throw std::invalid_argument("nobody buys that");
  Remove(owned, piece);
  Give({Silver, 0, row->sell});
}
// Selling.
ON(BagInfoCGMessage::CG_BatchSell_BagInfo, OwnedItems& owned, std::vector<SellBagInfo> sold) {
  for (auto& some : sold) {
    if (some.bagType == BagKind::Equip) {
      SellPiece(owned, owned.Equip(some.key));
      continue;
    }
    if (some.bagType != BagKind::Item) throw std::invalid_argument("nobody buys fragments");
    auto stack = owned.Item(some.key);
    auto row = ItemTemplateVODataCenter::GetTemplateVO(stack.itemId);
    if (!row || !row->isSale) throw std::invalid_argument("nobody buys that");
    Take(BagKind::Item, stack, some.count);
    // A moneyType of 0 pays in silver. Five items at a price of 30 bring 150.
    Give(Times({row->moneyType ? static_cast<EItemType>(row->moneyType) : Silver, 0, row->recyclingPrice}, some.count));
  }
}

// Using an item.
ON(BagInfoCGMessage::CG_UseItem_BagInfo, OwnedItems& owned, const RoleInfoBean& role, int64_t key, int32_t count) {
  auto stack = owned.Item(key);
  auto row = ItemTemplateVODataCenter::GetTemplateVO(stack.itemId);
  if (row && role.lv < row->uselevel) throw std::invalid_argument("the player isn't grown enough for that");
  if (HasGoneBad(stack)) throw std::invalid_argument("that has gone bad");
  // A use entered for the item's id goes before one for its type, and both go before synthesis and
  // gifts.
  auto use = itemUses.find(stack.itemId);
  if (row && use == itemUses.end()) use = itemUses.find(row->type);
  if (row && use != itemUses.end()) {
    Take(BagKind::Item, stack, count);
    return use->second(*row, count);
  }
  std::vector<RewardSlot> gained;
  if (row && row->type == SyntheseItem && row->synthetic > 0) {
    // Here count is the number of products: with synthetic 5 and count 3, 15 items go and 3 new
    // ones come. The 64 bits keep a large count from wrapping to a small price.
    Take(BagKind::Item, stack, int64_t{count} * row->synthetic);
    gained.push_back({NormalItem, row->syntheticID, count});
  } else if (auto gift = row ? giftTemplateVODataCenter::GetTemplateVO(row->useID) : nullptr; gift && gift->openType != 2) {
    Take(BagKind::Item, stack, count);
    // Opening 4 bags that each hold 200 silver gives 800.
    for (auto& content : gift->contents)
      if (content.item) gained.push_back(Times(content.item, count));
  } else
    throw std::invalid_argument(Str("item ", stack.itemId, " has no use"));
  GiveAndShow(gained);
}
// Opening a gift from which the player chooses one item.
ON(BagInfoCGMessage::CG_UseItem_GiveItem, OwnedItems& owned, int64_t key, int32_t itemId) {
  auto stack = owned.Item(key);
  auto row = ItemTemplateVODataCenter::GetTemplateVO(stack.itemId);
  auto gift = row ? giftTemplateVODataCenter::GetTemplateVO(row->useID) : nullptr;
  if (!gift || gift->openType != 2) throw std::invalid_argument("there is nothing to choose");
  // The choice is checked before Take, so a wrong one costs nothing.
  auto chosen =
      std::find_if(gift->contents.begin(), gift->contents.end(), [&](auto& one) { return one.item && one.item.id == itemId; });
  if (chosen == gift->contents.end()) throw std::invalid_argument("that isn't in the gift");
  Take(BagKind::Item, stack, 1);
  GiveAndShow({chosen->item});
  Reply(GC_UseItem_GiveItem_Msg{.code = 1});
}

// Making a piece of equipment from fragments.
ON(BagInfoCGMessage::CG_Compose_BagInfo, OwnedItems& owned, int64_t key) {
  // A copy, because the id is still needed after Take, which may erase the stack.
  auto stack = owned.Fragment(key);
  auto row = EquipTemplateVODataCenter::GetTemplateVO(stack.itemId);
  if (!row || row->stack < 1) throw std::invalid_argument("these compose nothing");
  Take(BagKind::Fragment, stack, row->stack);
  // A fragment's id is the id of its piece with two more digits at the end: 102301 makes 1023.
  int32_t piece = stack.itemId / 100;
  Give({EquipmentAndDebris, piece, 1});
  Reply(GC_Compose_BagInfo_Msg{.itemId = piece});
}

// Selling equipment by its kind. The least improved pieces go first.
ON(EquipCGMessage::CG_Sell_Equip, OwnedItems& owned, int32_t id, int32_t count) {
  auto row = EquipTemplateVODataCenter::GetTemplateVO(id);
  if (!row || row->fragment == 0 || row->sell < 1 || count < 1) throw std::invalid_argument("nobody buys that");
  // Copies, which stay valid while Remove shrinks owned.equips.
  std::vector<EquipBagInfo> spare;
  std::ranges::copy_if(owned.equips, std::back_inserter(spare), [&](auto& one) { return one.equipId == id && one.heroKey == 0; });
  if (std::ssize(spare) < count) return Reply(GC_Sell_Equip_Msg{-1});
  // False sorts before true, so refinement weighs more than level: an unrefined piece at level 30
  // goes before a refined one at level 0.
  std::ranges::sort(spare, {}, [&](auto& one) { return std::pair(IsRefined(owned, one), one.lv); });
  for (int i = 0; i < count; ++i) Remove(owned, spare[static_cast<size_t>(i)]);
  Give({Silver, 0, row->sell}, count);
  Reply(GC_Sell_Equip_Msg{});
}
