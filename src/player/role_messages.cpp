#include "player/role_messages.h"

#include "net/data_bus.h"
#include "player/role_data_center.h"

void RoleCGMessage::CG_Loading_Role(bool needWait) { Send(13002, needWait); }
void RoleCGMessage::CG_Role_Bind(int64_t bindPassportId, const std::string& bindUniqueKey, bool needWait) {
  Send(13013, needWait, bindPassportId, bindUniqueKey);
}
FETCH(PLAYERINFO, RoleCGMessage::CG_Loading_Role(true));

namespace RoleGCHandler {
static void GC_Loading_Role(GC_Loading_Role_Msg message) { RoleDataCenter::SetRoleInfo(std::move(message)); }
static void GC_Update_Role(const GC_Update_Role_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleInfoBean = message.roleInfoBean;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
static void GC_Update_RoleRes(const GC_Update_RoleRes_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleResBean = message.roleResBean;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
static void GC_Update_RoleWar(const GC_Update_RoleWar_Msg& message) {
  RoleDataCenter::role->roleInfoData.roleWarBean = message.roleWarBean;
}
static void GC_Enter_Game(const GC_Enter_Game_Msg&) { EnterGame(); }
static void GC_Role_Bind(const GC_Role_Bind_Msg&) { OnBindAccountOK(); }
}  // namespace RoleGCHandler

MESSAGES(RoleGCMessage);
void RoleGCMessage::CollectObservers() {
  On(13003, RoleGCHandler::GC_Loading_Role);
  On(13004, RoleGCHandler::GC_Update_Role);
  On(13005, RoleGCHandler::GC_Update_RoleRes);
  On(13006, RoleGCHandler::GC_Update_RoleWar);
  On(13008, RoleGCHandler::GC_Enter_Game);
  On(13014, RoleGCHandler::GC_Role_Bind);
}
