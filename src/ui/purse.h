#pragma once
#include <optional>

#include "net/data_type.h"
#include "staticdata/shared/reward.h"

// What the player owns, by the kinds (EItemType) that tables name. Each feature answers for the amounts that it keeps:
//   KEEPS(PLAYERINFO, [](int kind, int id) -> std::optional<int64_t> {
//     return kind == ItemKinds::Silver ? std::optional(Resources().gold) : std::nullopt;
//   });
namespace RoleDataCenter {
int64_t GetMoneyNum(int itemType, int itemID = 0);  // 0 for what can't be counted
DataType ChangesWith(int itemType);                 // the data event that tells of a change
inline bool Has(const RewardSlot& price) { return GetMoneyNum(price.kind, price.id) >= price.count; }

using Keeper = std::optional<int64_t> (*)(int kind, int id);  // none: keeps nothing of that kind
bool EnterKeeper(DataType changes, Keeper count);
#define KEEPS(changes, ...) \
  [[maybe_unused]] static const bool UNIQUE_NAME(keeps_) = RoleDataCenter::EnterKeeper(EmDataType::changes, __VA_ARGS__)
}  // namespace RoleDataCenter

// Whether the player has the item that pays in place of money. False if the row names none.
inline bool HasToken(const RewardSlot& item) {
  return item && RoleDataCenter::GetMoneyNum(item.kind, item.id) >= std::max(1, item.count);
}
// Whether the player has what something costs; if not, the player is shown where to get it:
//   if (CanPay({ItemKinds::Diamond, 0, 50})) HeronewCGMessage::CG_Hero_Bag_Dilatation(true);
bool CanPay(const RewardSlot& price);
void ShowWhereToGet(int itemType, int itemId = 0);
namespace MUtils {
inline bool CheckUserDiamondAndShowNotice(int cost) { return CanPay({ItemKinds::Diamond, 0, cost}); }
inline bool CheckUserCoinAndShowNotice(int cost) { return CanPay({ItemKinds::Silver, 0, cost}); }
}  // namespace MUtils
