#include "player/bag_messages.h"

#include "core/format.h"
#include "core/localization.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "ui/message_box.h"

Asked BagInfoCGMessage::CG_Show_BagInfo_List(BagKind bagType, bool needWait) { return Send(10200, needWait, bagType); }
Asked BagInfoCGMessage::CG_Sort_BagInfo(BagKind bagType, bool needWait) { return Send(10203, needWait, bagType); }
Asked BagInfoCGMessage::CG_BatchSell_BagInfo(const std::vector<SellBagInfo>& sellBagList, bool needWait) {
  return Send(10204, needWait, sellBagList);
}
Asked BagInfoCGMessage::CG_UseItem_BagInfo(int64_t itemKey, int32_t count, bool needWait) {
  return Send(10207, needWait, itemKey, count);
}
Asked BagInfoCGMessage::CG_Compose_BagInfo(int64_t key, bool needWait) { return Send(10208, needWait, key); }
Asked BagInfoCGMessage::CG_UseItem_GiveItem(int64_t itemKey, int32_t itemId, bool needWait) {
  return Send(10210, needWait, itemKey, itemId);
}

namespace BagInfoGCHandler {
static void GC_UpDate_ItemBagInfo_List(const GC_UpDate_ItemBagInfo_List_Msg& message) {
  BagDataCenter::UpdateItemOrFragmentInBag(message);
  if (message.itemType == ItemKinds::Skin) Tip("Skin_Use_Success", NorvikLocalization::Get(Str("item", message.itemId)));
}
static void GC_Compose_BagInfo(Ptr<GC_Compose_BagInfo_Msg> message) {
  DynamicDataCenter::ReceiveData(EmDataType::BAG_COMPOSE_EQUIP, message);
}
static void GC_UseItem_GiveItem(Ptr<GC_UseItem_GiveItem_Msg> message) {
  DynamicDataCenter::ReceiveSubData(EmDataType::GiftpackageChooseCallBack, message);
}
}  // namespace BagInfoGCHandler

MESSAGES(BagInfoGCMessage);
void BagInfoGCMessage::CollectObservers() {
  On(10201, BagDataCenter::ReceiveEquipInBag);
  On(10202, BagDataCenter::ReceiveItemOrFragmentInBag);
  On(10205, BagDataCenter::UpdateEquipInBag);
  On(10206, BagInfoGCHandler::GC_UpDate_ItemBagInfo_List);
  On(10209, BagInfoGCHandler::GC_Compose_BagInfo);
  On(10211, BagInfoGCHandler::GC_UseItem_GiveItem);
}
