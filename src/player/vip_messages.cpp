/*
 * Stores what the server reports about the daily VIP gift and about the switch that hides the VIP
 * level.
 */
#include "player/vip_messages.h"

#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "ui/ids.h"

PerPlayer<VipDataCenter::VipState> VipDataCenter::vip;

// Both replies, to showing and to drawing the gift, carry the same flag.
template <class Message>
static void GC_VipDailyGift(const Message& message) {
  VipDataCenter::vip->hasGetDailyVipGifBag = message.isDraw;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
static void GC_VipSwitch(const GC_VipSwitch_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleInfoBean.vipSwitch = message.vipSwitch;
}

MESSAGES(VipGCMessage);
void VipGCMessage::CollectObservers() {
  On<const GC_Show_VipDailyGift_Msg&>(GC_VipDailyGift);
  On<const GC_Draw_VipDailyGift_Msg&>(GC_VipDailyGift);
  On(GC_VipSwitch);
}
