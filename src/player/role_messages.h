#pragma once
#include "engine/hook.h"
#include "net/messages.h"

class RoleCGMessage : CGMessage {
 public:
  static Asked CG_Aync_Request(const std::vector<int16_t>& requestIdList, bool needWait);  // what every request carries as well
  static Asked CG_Loading_Role(bool needWait);
  static Asked CG_Update_Role(bool needWait);
  static Asked CG_CompleteNewWave(bool needWait);
  static Asked CG_Update_FightPower(bool needWait);
  // Makes the guest's role that of the account that has logged in with this id and code.
  static Asked CG_Role_Bind(int64_t bindPassportId, const std::string& bindUniqueKey, bool needWait);
  static Asked CG_ReFreshname(bool needWait);  // proposes a name
  static Asked CG_Rename(const std::string& name, bool needWait);
  static Asked CG_Change_HeadIcon(int32_t headIconId, bool needWait);
  static Asked CG_Update_Head(bool needWait);
  static Asked CG_Requset_Other_Role_Data(int64_t roleKey, int32_t type, bool needWait);
  static Asked CG_Requset_Hero_Data(int64_t roleKey, int64_t heroKey, bool needWait);  // one of another player's
};

namespace RoleGCHandler {
// The game server lets the player in; the start-up installs what follows.
inline Hook<void()> EnterGame;
inline Hook<void()> OnBindAccountOK;  // the guest's role belongs to the account
}  // namespace RoleGCHandler
