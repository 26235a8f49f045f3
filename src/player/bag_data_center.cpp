/*
 * Holds the player's items, fragments and equipment as sorted lists and answers questions about
 * them. A full list from the server replaces the held one, while an update merges or erases single
 * records; both end by sorting the list and announcing the change. Each record is joined with its
 * row of the static tables when it is made. Equipment without a row is left out of its list, so
 * code for equipment uses the row unchecked, whereas items and fragments need a check. The
 * red-point rules at the end ask these same queries.
 */
#include "player/bag_data_center.h"

#include "core/bounds.h"
#include "net/data_bus.h"
#include "net/server_time.h"
#include "player/equip_queries.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/where.h"
#include "staticdata/shared/function_ids.h"
#include "staticdata/static_data_center.h"
#include "ui/purse.h"
#include "ui/red_points.h"

// The row is looked up with the member, because `told` has already been moved from. This needs
// itemBagInfo to be declared before itemTemplateVO, since members are initialised in the order of
// their declaration; the other two records work the same way.
ItemDataInfo::ItemDataInfo(ItemBagInfo told)
    : itemBagInfo(std::move(told)), itemTemplateVO(ItemTemplateVODataCenter::GetTemplateVO(itemBagInfo.itemId, true)) {}
int64_t ItemDataInfo::GoesBadAt() const {
  // Only the item with the id petEssenceID expires. Got at 1000 with a lasttime of 500, it goes
  // bad at 1500.
  bool passes = itemTemplateVO && itemTemplateVO->itmeID == StaticDataCenter::GetConstVO()->gear.petEssenceID;
  return passes ? itemBagInfo.getTime + itemTemplateVO->lasttime : 0;
}
bool ItemDataInfo::IsGiftToOpen() const {
  // The comparison is strict, so at the very moment of expiry the gift no longer counts.
  bool lasts = GoesBadAt() == 0 || GoesBadAt() > SystemDataCenter::GetServerTime();
  return itemTemplateVO && itemTemplateVO->type == ItemKinds::GoodieBag && lasts;
}
FragmentDataInfo::FragmentDataInfo(ItemBagInfo told)
    : fragmentBagInfo(std::move(told)),
      fragmentTemplateVO(EquipTemplateVODataCenter::GetTemplateVO(fragmentBagInfo.itemId, true)) {}
EquipDataInfo::EquipDataInfo(EquipBagInfo told)
    : equipBagInfo(std::move(told)), equipTemplateVO(EquipTemplateVODataCenter::GetTemplateVO(equipBagInfo.equipId, true)) {}

namespace BagDataCenter {
PerPlayer<Bag> bag;

namespace {
// Gives the match nearest the front of the list, or null if there is none.
template <class T>
Ptr<T> First(const std::vector<Ptr<T>>& all, auto test) {
  auto found = std::find_if(all.begin(), all.end(), [&](auto& one) { return test(*one); });
  return found == all.end() ? nullptr : *found;
}
int Count(auto test) {
  return static_cast<int>(std::count_if(GetEquipsInBag().begin(), GetEquipsInBag().end(), [&](auto& one) { return test(*one); }));
}

// The stack's sorting key in the bag. Items that the tables don't know come last.
auto Place(const ItemDataInfo& stack) {
  auto row = stack.itemTemplateVO;
  return row ? std::tuple(false, row->sort, row->itmeID) : std::tuple(true, 0, stack.itemBagInfo.itemId);
}
auto Place(const FragmentDataInfo& stack) {
  auto row = stack.fragmentTemplateVO;
  // Tuples compare from the left and false sorts before true, so known fragments lead, and among
  // them those that suffice for a piece. The minus sign puts high grades first: -5 sorts before
  // -3.
  return std::tuple(!row, !stack.CouldCompose(), row ? -row->grade : 0, MUtils::Falling(stack.fragmentBagInfo.itemId),
                    -stack.fragmentBagInfo.count);
}
auto Place(const EquipDataInfo& piece) {
  auto& row = *piece.equipTemplateVO;
  // Worn pieces come first, then the higher grades.
  return std::tuple(!piece.IsWorn(), -row.grade, MUtils::Falling(piece.equipBagInfo.lv), row.equipType);
}

template <class T>
void Arranged(std::vector<Ptr<T>>& list, DataType tell) {
  // Entries with equal keys keep their earlier order. The change is announced after the sorting,
  // so that listeners find the list in its final order.
  std::stable_sort(list.begin(), list.end(), [](auto& a, auto& b) { return Place(*a) < Place(*b); });
  DynamicDataCenter::ReceiveData(tell);
}
template <class T>
void Receive(std::vector<Ptr<T>>& list, const GC_Show_ItemBagInfo_List_Msg& message, Ptr<T> (*turn)(const ItemBagInfo&),
             DataType tell) {
  list.clear();
  // The sorting dereferences each entry, so `turn` must not return null. The two functions passed
  // here make a record even if the tables lack its row.
  for (auto& told : message.showItemBagList) list.push_back(turn(told));
  Arranged(list, tell);
}
template <class T>
void Update(std::vector<Ptr<T>>& list, const GC_UpDate_ItemBagInfo_List_Msg& message, DataType tell) {
  // Each record has its own statusType, so one message can mix removals with other changes.
  // Deleting a key that isn't held changes nothing.
  for (auto& told : message.updateItemBagList)
    if (told.statusType == UpdateKind::Deleted)  // for a deleted item the server may send nothing but the key
      std::erase_if(list, [&](auto& stack) { return stack->Key() == told.key; });
    else
      MergeUpdate(list, told.statusType, T(told), &T::Key);
  Arranged(list, tell);
}

KEEPS(ITEM_IN_SLOT, [](int kind, int id) -> std::optional<int64_t> {
  // An empty result means that such a slot isn't counted here, which differs from 0, none owned.
  if (RewardSlot{static_cast<EItemType>(kind)}.Target().table != "ItemTemplateVO") return std::nullopt;
  return GetItemNumByID(id);
});
KEEPS(EQUIP_IN_SLOT, [](int kind, int id) -> std::optional<int64_t> {
  if (kind != ItemKinds::EquipmentAndDebris) return std::nullopt;
  // Pieces and fragments share the ids of EquipTemplateVO, so 2 pieces and 15 fragments of one id
  // give 17.
  return GetEquipNumById(id) + GetFragmentDataCountByID(id);
});
}  // namespace

Ptr<ItemDataInfo> TurnItemDataType(const ItemBagInfo& told) { return Make<ItemDataInfo>(told); }
Ptr<FragmentDataInfo> TurnFragmentDataType(const ItemBagInfo& told) { return Make<FragmentDataInfo>(told); }
Ptr<EquipDataInfo> TurnEquipDataType(const EquipBagInfo& told) {
  auto piece = Make<EquipDataInfo>(told);
  return piece->equipTemplateVO ? piece : nullptr;
}

void ReceiveItemOrFragmentInBag(const GC_Show_ItemBagInfo_List_Msg& message) {
  if (message.bagType == BagKind::Item) ReceiveItemInBag(message);
  if (message.bagType == BagKind::Fragment) ReceiveFragmentInBag(message);
}
void ReceiveItemInBag(const GC_Show_ItemBagInfo_List_Msg& message) {
  Receive(bag->itemSlotInBag, message, TurnItemDataType, EmDataType::ITEM_IN_SLOT);
}
void ReceiveFragmentInBag(const GC_Show_ItemBagInfo_List_Msg& message) {
  Receive(bag->fragmentSlotInBag, message, TurnFragmentDataType, EmDataType::FRAGMENT_IN_SLOT);
}
void UpdateItemOrFragmentInBag(const GC_UpDate_ItemBagInfo_List_Msg& message) {
  if (message.bagType == BagKind::Item) UpdateItemInBag(message);
  if (message.bagType == BagKind::Fragment) UpdateFragmentInBag(message);
}
void UpdateItemInBag(const GC_UpDate_ItemBagInfo_List_Msg& message) {
  // GoesBadAt starts from getTime, so the held time is written over the server's one, in a copy
  // because the message is const. Records without a held stack keep the time that was sent.
  auto update = message;
  // When a stack changes, its expiry time stays.
  for (auto& told : update.updateItemBagList)
    if (auto held = First(bag->itemSlotInBag, [&](auto& stack) { return stack.Key() == told.key; });
        held && told.statusType == UpdateKind::Changed)
      told.getTime = held->itemBagInfo.getTime;
  Update(bag->itemSlotInBag, update, EmDataType::ITEM_IN_SLOT);
}
void UpdateFragmentInBag(const GC_UpDate_ItemBagInfo_List_Msg& message) {
  Update(bag->fragmentSlotInBag, message, EmDataType::FRAGMENT_IN_SLOT);
}

void ReceiveEquipInBag(const GC_Show_EquipBagInfo_List_Msg& message) {
  bag->equipSlotInBag.clear();
  // The full list is treated as pieces added to an empty bag, which reuses the filtering and
  // sorting there. The bagType left out defaults to Equip and so passes the check.
  UpdateEquipInBag({.statusType = UpdateKind::Added, .updateEquipBagList = message.showEquipBagList});
}
void UpdateEquipInBag(const GC_UpDate_EquipBagInfo_List_Msg& message) {
  if (message.bagType != BagKind::Equip) return;
  auto& pieces = bag->equipSlotInBag;
  for (auto& told : message.updateEquipBagList) {
    // A count below 1 removes the piece too, whatever the kind of the update.
    bool gone = message.statusType == UpdateKind::Deleted || told.count < 1;
    // Erases by key and hero together, so an equal piece on another hero stays.
    if (gone) std::erase_if(pieces, [&](auto& one) { return one->Key() == std::pair(told.key, told.heroKey); });
    auto piece = gone ? nullptr : TurnEquipDataType(told);
    if (!piece) continue;
    // Looked up before the merge, because the callback needs the old values.
    auto before = First(pieces, [&](auto& one) { return one.Key() == piece->Key(); });
    if (before && message.statusType == UpdateKind::Changed && told.key == bag->equipmentChangedKey) {
      // Cleared before the call, so the callback runs once for each raise and a key that it sets
      // itself isn't wiped. Going from level 3 to 4, it gets `before` with 3 and `told` with 4.
      bag->equipmentChangedKey = 0;
      OnEquipmentEnhanceValueChanged(before->equipBagInfo, told);
    }
    // If the hero puts on one of several equal pieces, the server reports a change of a piece that the client doesn't have. So it
    // is added.
    MergeUpdate(pieces, UpdateKind::Added, std::move(*piece), &EquipDataInfo::Key);
  }
  Arranged(pieces, EmDataType::EQUIP_IN_SLOT);
}

ItemList GetItemByType(int itemType) {
  return Where(GetItemsInBag(), [&](auto& stack) { return stack.itemTemplateVO && stack.itemTemplateVO->type == itemType; });
}
ItemList GetGiftsToOpen() {
  return Where(GetItemsInBag(), [](auto& stack) { return stack.IsGiftToOpen(); });
}
Ptr<ItemDataInfo> GetItemByID(int id) {
  return First(GetItemsInBag(), [&](auto& stack) { return stack.itemBagInfo.itemId == id; });
}
int64_t GetItemNumByID(int id) {
  // The sum has 64 bits because several stacks of 32-bit counts can exceed an int.
  int64_t sum = 0;
  for (auto& stack : GetItemsInBag())
    if (stack->itemBagInfo.itemId == id) sum += stack->itemBagInfo.count;
  return sum;
}

Ptr<FragmentDataInfo> GetFragmentDataByID(int id) {
  return First(GetFragmentInBag(), [&](auto& stack) { return stack.fragmentBagInfo.itemId == id; });
}
int GetFragmentDataCountByID(int id) {
  // Takes the count of the first stack with this id, not a sum as for items.
  auto stack = GetFragmentDataByID(id);
  return stack ? stack->fragmentBagInfo.count : 0;
}

EquipList GetEquipsInBag(EmEquipPosition pos) {
  return Where(GetEquipsInBag(), [&](auto& piece) { return piece.equipTemplateVO->equipType == pos; });
}
EquipList GetEquipsInBagByPos(EmEquipPosition pos) {
  return Where(GetEquipsInBag(), [&](auto& piece) { return !piece.IsWorn() && piece.equipTemplateVO->equipType == pos; });
}
EquipList GetEquipsNotInHero() {
  return Where(GetEquipsInBag(), [](auto& piece) { return !piece.IsWorn(); });
}
Ptr<EquipDataInfo> GetEquipByKey(int64_t key) {
  return First(GetEquipsInBag(), [&](auto& piece) { return piece.equipBagInfo.key == key; });
}
Ptr<EquipDataInfo> GetEquipById(int equipID) {
  return First(GetEquipsInBag(), [&](auto& piece) { return piece.equipBagInfo.equipId == equipID; });
}
EquipList GetRefineEquipsInBag() {
  return Where(GetEquipsInBag(),
               [](auto& piece) { return piece.equipTemplateVO->grade > 2 && MUtils::IsEquip(piece.equipTemplateVO->equipType); });
}
// Counts pieces, since one record may stand for several.
static int CountPieces(int id, auto is) {
  int sum = 0;
  for (auto& piece : GetEquipsInBag())
    if (piece->equipBagInfo.equipId == id && is(*piece)) sum += piece->equipBagInfo.count;
  return sum;
}
int GetEquipNumById(int id) {
  return CountPieces(id, [](auto&) { return true; });
}
int GetEquipNumByIdNotInHero(int id) {
  return CountPieces(id, [](auto& piece) { return !piece.IsWorn(); });
}
int GetEquipCountNotInHero(int id) { return GetEquipNumByIdNotInHero(id); }
Ptr<EquipDataInfo> GetEquipsInHeroPosition(EmEquipPosition pos, int64_t heroKey) {
  // The heroKey must belong to a hero: with 0 this finds a piece that nobody wears.
  return First(GetEquipsInBag(),
               [&](auto& piece) { return piece.equipBagInfo.heroKey == heroKey && piece.equipTemplateVO->equipType == pos; });
}
std::array<Ptr<EquipDataInfo>, 4> GetEquipsOnHero(int64_t heroKey) {
  using enum EmEquipPosition;
  // The order of the places is fixed, and an empty place gives null.
  return {GetEquipsInHeroPosition(WUQI, heroKey), GetEquipsInHeroPosition(TOUKUI, heroKey),
          GetEquipsInHeroPosition(KAIJIA, heroKey), GetEquipsInHeroPosition(XIEZI, heroKey)};
}
EquipList GetStrongEquipsInHeroPosition(EmEquipPosition pos, int64_t heroKey) {
  auto worn = GetEquipsInHeroPosition(pos, heroKey);
  auto worth = [](const EquipDataInfo& piece) {
    // The grade decides first, then the level, then the power: grade 4 at level 1 beats grade 3 at
    // level 50.
    return std::tuple(piece.equipTemplateVO->grade, piece.equipBagInfo.lv, piece.GetEquipPower());
  };
  // If the place is empty, every spare piece for it qualifies. A piece of equal worth doesn't,
  // since the comparison is strict.
  return Where(GetEquipsInBagByPos(pos), [&](auto& piece) { return !worn || worth(piece) > worth(*worn); });
}
}  // namespace BagDataCenter

static const RedPointRule giftDot("UIBagPanelTab0", {EmDataType::ITEM_IN_SLOT}, [] {
  auto gifts = BagDataCenter::GetGiftsToOpen();
  RedPointAnswer answer(std::ssize(gifts));
  // The first gift with an expiry date is the oldest.
  auto first = std::ranges::find_if(gifts, [](auto& gift) { return gift->GoesBadAt() != 0; });
  // A gift can expire without a message about the bag, so the rule also gives the time left: going
  // bad at 5000, asked at 4200, makes 800.
  if (first != gifts.end()) answer.askAgain = (*first)->GoesBadAt() - SystemDataCenter::GetServerTime();
  return answer;
});
static const RedPointRule forgeDot("EquipmentCanComposite", {EmDataType::EQUIP_IN_SLOT, EmDataType::NEW_FUNCTION_OPEN}, [] {
  // Opening the smithy changes the answer while the equipment stays the same, which is why
  // NEW_FUNCTION_OPEN also triggers this rule.
  if (!RoleDataCenter::IsFunctionOpened(Functions::Smithy)) return false;
  auto spare = BagDataCenter::GetEquipsNotInHero();
  // One kind of spare piece with a positive evolveID and a count of 3 is enough.
  return std::any_of(spare.begin(), spare.end(), [](auto& piece) {
    constexpr int needed = 3;  // to forge a higher piece
    return piece->equipTemplateVO->evolveID > 0 &&
           BagDataCenter::GetNoRefineAndStrengthEquipCountByID(piece->equipBagInfo.equipId) >= needed;
  });
});
