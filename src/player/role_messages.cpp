#include "player/role_messages.h"

#include "core/analytics.h"
#include "net/data_bus.h"
#include "player/horns.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"

Asked RoleCGMessage::CG_Aync_Request(const std::vector<int16_t>& requestIdList, bool needWait) {
  return Send(13000, needWait, requestIdList);
}
Asked RoleCGMessage::CG_Loading_Role(bool needWait) { return Send(13002, needWait); }
Asked RoleCGMessage::CG_Update_Role(bool needWait) { return Send(13028, needWait); }
Asked RoleCGMessage::CG_CompleteNewWave(bool needWait) { return Send(13007, needWait); }
Asked RoleCGMessage::CG_Update_FightPower(bool needWait) { return Send(13030, needWait); }
Asked RoleCGMessage::CG_Role_Bind(int64_t bindPassportId, const std::string& bindUniqueKey, bool needWait) {
  return Send(13013, needWait, bindPassportId, bindUniqueKey);
}
Asked RoleCGMessage::CG_ReFreshname(bool needWait) { return Send(13009, needWait); }
Asked RoleCGMessage::CG_Rename(const std::string& name, bool needWait) { return Send(13011, needWait, name); }
Asked RoleCGMessage::CG_Change_HeadIcon(int32_t headIconId, bool needWait) { return Send(13017, needWait, headIconId); }
Asked RoleCGMessage::CG_Update_Head(bool needWait) { return Send(13035, needWait); }
Asked RoleCGMessage::CG_Requset_Other_Role_Data(int64_t roleKey, int32_t type, bool needWait) {
  return Send(13032, needWait, roleKey, type);
}
Asked RoleCGMessage::CG_Requset_Hero_Data(int64_t roleKey, int64_t heroKey, bool needWait) {
  return Send(13037, needWait, roleKey, heroKey);
}
FETCH(PLAYERINFO, RoleCGMessage::CG_Loading_Role(true));

namespace RoleGCHandler {
using namespace RoleDataCenter;
static void GC_Loading_Role(GC_Loading_Role_Msg message) { SetRoleInfo(std::move(message)); }
static void GC_Update_Role(const GC_Update_Role_Msg& message) { UpdataRoleBaseMsg(message.roleInfoBean); }
static void GC_Update_RoleRes(const GC_Update_RoleRes_Msg& message) { UpdataRoleResourceMsg(message.roleResBean); }
static void GC_Update_RoleWar(const GC_Update_RoleWar_Msg& message) { UpdataRoleBattleMsg(message.roleWarBean); }
static void GC_FirstLogin(const GC_FirstLogin_Msg&) { role->isNewUser = true; }
static void GC_Enter_Game(const GC_Enter_Game_Msg&) {
  EnterGame();
  if (role->isNewUser) SivaroSDK::SendAnalyticsEvt(SivaroSDK::NewRoleEnters);
  shopHooks::tell(role->isNewUser ? RoleEvent::FirstEntry : RoleEvent::Entry);
  role->isNewUser = false;
  RequestLouder(StaticDataCenter::GetConstVO()->social.hornloginrequesttime);
}
static void GC_Role_Bind(const GC_Role_Bind_Msg&) { OnBindAccountOK(); }
static void GC_Role_PveHero(const GC_Role_PveHero_Msg& message) { role->pveRoleHeroList = message.roleHeroList; }
static void GC_Role_PvpHero(const GC_Role_PvpHero_Msg& message) { role->pvpRoleHeroList = message.roleHeroList; }
static void GC_Role_LvUpRewardData(const GC_Role_LvUpRewardData_Msg&) {}  // the role's update brings the new level
static void GC_Update_FightPower(const GC_Update_FightPower_Msg& message) {
  role->roleInfoData.roleInfoBean.fightpower = message.fightPower;
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
}  // namespace RoleGCHandler

MESSAGES(RoleGCMessage);
void RoleGCMessage::CollectObservers() {
  On(13003, RoleGCHandler::GC_Loading_Role);
  On(13004, RoleGCHandler::GC_Update_Role);
  On(13005, RoleGCHandler::GC_Update_RoleRes);
  On(13006, RoleGCHandler::GC_Update_RoleWar);
  On(13008, RoleGCHandler::GC_Enter_Game);
  On(13014, RoleGCHandler::GC_Role_Bind);
  On(13015, RoleGCHandler::GC_Role_PveHero);
  On(13016, RoleGCHandler::GC_Role_PvpHero);
  On(13018);  // the role's update brings the new head
  On(13019, RoleGCHandler::GC_FirstLogin);
  On(13029, RoleGCHandler::GC_Role_LvUpRewardData);
  On(13031, RoleGCHandler::GC_Update_FightPower);
}
