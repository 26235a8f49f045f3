#pragma once
#include "net/messages.h"
#include "player/bag_records.h"

// The server sends the whole bag at the login, and later each change.
class BagInfoCGMessage : CGMessage {
 public:
  static constexpr Request<10200, BagKind> CG_Show_BagInfo_List{"bagType"};
  static constexpr Request<10203, BagKind> CG_Sort_BagInfo{"bagType"};
  static constexpr Request<10204, std::vector<SellBagInfo>> CG_BatchSell_BagInfo{"sellBagList"};
  static constexpr Request<10207, int64_t, int32_t> CG_UseItem_BagInfo{"itemKey", "count"};
  static constexpr Request<10208, int64_t> CG_Compose_BagInfo{"key"};  // makes equipment of the fragments with this key
  static constexpr Request<10210, int64_t, int32_t> CG_UseItem_GiveItem{"itemKey", "itemId"};
};
