#include "player/vip_messages.h"

#include "net/data_bus.h"
#include "player/role_data_center.h"
#include "ui/ids.h"

PerPlayer<VipDataCenter::VipState> VipDataCenter::vip;

Asked VipCGMessage::CG_Show_VipDailyGift(bool needWait) { return Send(13642, needWait); }
Asked VipCGMessage::CG_Draw_VipDailyGift(bool needWait) { return Send(13644, needWait); }
Asked VipCGMessage::CG_VipSwitch(int32_t vipSwitch, bool needWait) { return Send(13678, needWait, vipSwitch); }

static void GC_VipDailyGift(const GC_VipDailyGift_Msg& message) {
  VipDataCenter::vip->hasGetDailyVipGifBag = message.isDraw;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
static void GC_VipSwitch(const GC_VipSwitch_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleInfoBean.vipSwitch = message.vipSwitch;
}

MESSAGES(VipGCMessage);
void VipGCMessage::CollectObservers() {
  On(13643, GC_VipDailyGift);
  On(13645, GC_VipDailyGift);
  On(13679, GC_VipSwitch);
}
