/*
 * Passes the server's messages about the role on to RoleDataCenter. Most handlers hand their part
 * of the record to an updater there, which compares, stores and announces it. The handlers for the
 * line-ups, the first login and the fighting power write to the shared state themselves.
 */
#include "player/role_messages.h"

#include "core/analytics.h"
#include "net/data_bus.h"
#include "player/horns.h"
#include "player/lineup_news.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"

FETCH(PLAYERINFO, RoleCGMessage::CG_Loading_Role(true));

namespace RoleGCHandler {
using namespace RoleDataCenter;
static void GC_Loading_Role(GC_Loading_Role_Msg message) { SetRoleInfo(std::move(message)); }
static void GC_Update_Role(const GC_Update_Role_Msg& message) { UpdataRoleBaseMsg(message.roleInfoBean); }
static void GC_Update_RoleRes(const GC_Update_RoleRes_Msg& message) { UpdataRoleResourceMsg(message.roleResBean); }
static void GC_Update_RoleWar(const GC_Update_RoleWar_Msg& message) { UpdataRoleBattleMsg(message.roleWarBean); }
// The flag waits here until GC_Enter_Game reports the entry, so this message has to arrive before
// that one.
static void GC_FirstLogin(const GC_FirstLogin_Msg&) { role->isNewUser = true; }
static void GC_Enter_Game(const GC_Enter_Game_Msg&) {
  EnterGame();
  if (role->isNewUser) SivaroSDK::SendAnalyticsEvt(SivaroSDK::NewRoleEnters);
  shopHooks::tell(role->isNewUser ? RoleEvent::FirstEntry : RoleEvent::Entry);
  // Cleared only after both reports above have read it; a later entry then counts as an ordinary
  // one.
  role->isNewUser = false;
  RequestLouder(StaticDataCenter::GetConstVO()->social.hornloginrequesttime);
}
static void GC_Role_Bind(const GC_Role_Bind_Msg&) { OnBindAccountOK(); }
static void GC_Role_PveHero(const GC_Role_PveHero_Msg& message) { role->pveRoleHeroList = message.roleHeroList; }
static void GC_Role_PvpHero(const GC_Role_PvpHero_Msg& message) {
  // The list is stored before the hook runs, so its listeners find the new line-up.
  role->pvpRoleHeroList = message.roleHeroList;
  lineupChanged();
}
static void GC_Role_LvUpRewardData(const GC_Role_LvUpRewardData_Msg&) {}  // the new level comes with the role's update
static void GC_Update_FightPower(const GC_Update_FightPower_Msg& message) {
  role->roleInfoData.roleInfoBean.fightpower = message.fightPower;
  // This handler changes a single field without an updater, so it has to announce the change
  // itself.
  DynamicDataCenter::ReceiveData(EmDataType::PLAYERINFO);
}
}  // namespace RoleGCHandler

MESSAGES(RoleGCMessage);
// A handler gets its message only if it is entered here. On takes the message type from the
// handler's parameter; a reply without a handler names its type instead.
void RoleGCMessage::CollectObservers() {
  On(RoleGCHandler::GC_Loading_Role);
  On(RoleGCHandler::GC_Update_Role);
  On(RoleGCHandler::GC_Update_RoleRes);
  On(RoleGCHandler::GC_Update_RoleWar);
  On(RoleGCHandler::GC_Enter_Game);
  On(RoleGCHandler::GC_Role_Bind);
  On(RoleGCHandler::GC_Role_PveHero);
  On(RoleGCHandler::GC_Role_PvpHero);
  On<GC_Change_HeadIcon_Msg>();  // the new portrait comes with the role's update
  On(RoleGCHandler::GC_FirstLogin);
  On(RoleGCHandler::GC_Role_LvUpRewardData);
  On(RoleGCHandler::GC_Update_FightPower);
}
