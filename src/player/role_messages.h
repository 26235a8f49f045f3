#pragma once
#include "engine/hook.h"
#include "net/messages.h"

// Replies that bring nothing but their result code.
using GC_Change_HeadIcon_Msg = BareReply<13018>;

class RoleCGMessage : CGMessage {
 public:
  static constexpr Request<13000, std::vector<int16_t>> CG_Aync_Request{"requestIdList"};  // part of every request
  static constexpr Request<13002> CG_Loading_Role{};
  static constexpr Request<13028> CG_Update_Role{};
  static constexpr Request<13007> CG_CompleteNewWave{};
  static constexpr Request<13030> CG_Update_FightPower{};
  // Gives the guest's role to the account with this id and code.
  static constexpr Request<13013, int64_t, std::string> CG_Role_Bind{"bindPassportId", "bindUniqueKey"};
  static constexpr Request<13009> CG_ReFreshname{};  // asks for a suggested name
  static constexpr Request<13011, std::string> CG_Rename{"name"};
  static constexpr Request<13017, int32_t> CG_Change_HeadIcon{"headIconId"};
  static constexpr Request<13035> CG_Update_Head{};
  static constexpr Request<13032, int64_t, int32_t> CG_Requset_Other_Role_Data{"roleKey", "type"};
  static constexpr Request<13037, int64_t, int64_t> CG_Requset_Hero_Data{"roleKey", "heroKey"};  // a hero of another player
};

namespace RoleGCHandler {
// Called when the game server has let the player in. The start-up sets it.
inline Hook<void()> EnterGame;
inline Hook<void()> OnBindAccountOK;  // called when the guest's role has been given to the account
}  // namespace RoleGCHandler
