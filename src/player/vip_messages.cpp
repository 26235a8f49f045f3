#include "player/vip_messages.h"

#include "player/role_data_center.h"

void VipCGMessage::CG_VipSwitch(int32_t vipSwitch, bool needWait) { Send(13678, needWait, vipSwitch); }

static void GC_VipSwitch(const GC_VipSwitch_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleInfoBean.vipSwitch = message.vipSwitch;
}

MESSAGES(VipGCMessage);
void VipGCMessage::CollectObservers() { On(13679, GC_VipSwitch); }
