/*
 * Routes the server's bag messages to the code that handles them. CollectObservers registers the
 * handlers; messages that only change the stored bag go straight to BagDataCenter, while the
 * handlers here add a notice or pass the message on through DynamicDataCenter.
 */
#include "player/bag_messages.h"

#include "core/format.h"
#include "core/localization.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "ui/message_box.h"

namespace BagInfoGCHandler {
static void GC_UpDate_ItemBagInfo_List(const GC_UpDate_ItemBagInfo_List_Msg& message) {
  BagDataCenter::UpdateItemOrFragmentInBag(message);
  // The type belongs to the whole message, so there is one notice however many stacks it lists.
  // For itemId 12 the name is looked up as "item12".
  if (message.itemType == ItemKinds::Skin)
    UIPopTipsManager::PopText(
        MUtils::Format(NorvikLocalization::Get("Skin_Use_Success"), NorvikLocalization::Get(Str("item", message.itemId))));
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
  On(BagDataCenter::ReceiveEquipInBag);
  On(BagDataCenter::ReceiveItemOrFragmentInBag);
  On(BagDataCenter::UpdateEquipInBag);
  On(BagInfoGCHandler::GC_UpDate_ItemBagInfo_List);
  On(BagInfoGCHandler::GC_Compose_BagInfo);
  On(BagInfoGCHandler::GC_UseItem_GiveItem);
}
