/*
 * Answers how much the player owns by asking the registered keepers in turn. GetMoneyNum and
 * ChangesWith share one search, and CanPay builds on it to open the panel that shows where to get
 * what is lacking.
 */
#include "ui/purse.h"

#include "ui/ids.h"
#include "ui/item_tips.h"

namespace {
struct AmountKeeper {
  DataType changes;
  RoleDataCenter::Keeper count;
};
// Keepers enter themselves while static objects are initialised, in no fixed order between files,
// so the list is made at its first use.
std::vector<AmountKeeper>& AmountKeepers() {
  static std::vector<AmountKeeper> keepers;
  return keepers;
}
// These kinds stand for one item each, so callers may leave out its id. 0: another kind.
int UsualItem(int kind) {
  switch (kind) {
    case ItemKinds::ExpItem:
      return 1001;
    case ItemKinds::HeroAdvanceItem:
      return 1002;
    case ItemKinds::Dice:
      return 1014;
    default:
      return 0;
  }
}
struct Amount {
  int64_t count = 0;
  DataType changes = EmDataType::PLAYERINFO;
};
Amount Find(int kind, int id) {
  // Dice without an id is looked up as NormalItem 1014; an id that was given stays, but the kind
  // still becomes NormalItem.
  if (int item = UsualItem(kind)) {
    id = id ? id : item;
    kind = ItemKinds::NormalItem;
  }
  // The first keeper that answers wins, even with a count of 0.
  for (auto& keeper : AmountKeepers())
    if (auto count = keeper.count(kind, id)) return {*count, keeper.changes};
  return {};  // some currencies are never held
}
}  // namespace

namespace RoleDataCenter {
bool EnterKeeper(DataType changes, Keeper count) {
  AmountKeepers().push_back({changes, count});
  return true;
}
int64_t GetMoneyNum(int itemType, int itemID) { return Find(itemType, itemID).count; }
DataType ChangesWith(int itemType) { return Find(itemType, 0).changes; }
}  // namespace RoleDataCenter

void ShowWhereToGet(int itemType, int itemId) {
  auto* lacking = UIPanelManagerBase::Topmost([](auto& one) { return one.useBlackBg; });  // the window that asked
  MUtils::OpenOver(lacking ? &lacking->Owner() : nullptr, UIPanelDefine::MaterialOriginPanel, Args::Of(itemId, itemType));
}
bool CanPay(const RewardSlot& price) {
  if (RoleDataCenter::Has(price)) return true;
  ShowWhereToGet(price.kind, price.id);
  return false;
}
