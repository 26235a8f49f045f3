#pragma once
#include "net/messages.h"
#include "player/bag_records.h"

// The server tells of the whole bag at the login, and of each change.
class BagInfoCGMessage : CGMessage {
 public:
  static Asked CG_Show_BagInfo_List(BagKind bagType, bool needWait);
  static Asked CG_Sort_BagInfo(BagKind bagType, bool needWait);
  static Asked CG_BatchSell_BagInfo(const std::vector<SellBagInfo>& sellBagList, bool needWait);
  static Asked CG_UseItem_BagInfo(int64_t itemKey, int32_t count, bool needWait);
  static Asked CG_Compose_BagInfo(int64_t key, bool needWait);  // the fragments
  static Asked CG_UseItem_GiveItem(int64_t itemKey, int32_t itemId, bool needWait);
};
