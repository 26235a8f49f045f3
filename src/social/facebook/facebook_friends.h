#pragma once
#include "core/common_define.h"
#include "core/per_player.h"
#include "net/messages.h"

// Friends from the social network. Those who don't play yet can be invited. The others and the player send each other stamina.
// The login centre stores who plays, who was invited and who got stamina. Received stamina is taken from the game server.

struct FBInvite {
  std::string fbId, fbName;
  bool isCheck = false;  // chosen for an invitation
};
struct FBFriendPhysicalTempVO {
  std::string fbName;
  bool isComplete = false;  // today's stamina was sent, or taken
};
template <int16_t number>
struct FriendGiftsMsg {
  static constexpr int16_t wireId = number;
  int32_t feedback = 0;
  int32_t draw = 0;                   // stamina taken today
  std::vector<std::string> nameList;  // friends whose stamina waits for the player, or was taken today
  Extension extension;
};
using GC_Show_Draw_Data_Msg = FriendGiftsMsg<15001>;
using GC_Do_Draw_Msg = FriendGiftsMsg<15003>;

class FriendCGMessage : CGMessage {
 public:
  static constexpr Request<15000> CG_Show_Draw_Data{};
  static constexpr Request<15002, std::vector<std::string>> CG_Do_Draw{"nameList"};
};

// Changes are reported by the events FBInvitation_GameFriendList and FBInvitation_CanGetPhysicFriendList.
namespace FBInviteDataCenter {
struct State {
  std::string fbName;                                     // the player's name in the network
  bool isBind = false;                                    // the login centre has stored this name
  std::vector<FBInvite> fbInviteAllList, fbInviteNoList;  // all friends, and those who can be invited
  std::vector<std::string> fbInviteHasList;               // the friends whom the player has invited
  std::vector<FBFriendPhysicalTempVO> fbFriendPhysicalSendList, fbFriendPhysicalGetList;
  int physicalSend = 0, physicalGet = 0;  // stamina of today
  int64_t sentAt = 0;                     // server time of the login centre's last list of sent stamina
  bool isSupported = false;               // the device has the network's application
};
extern PerPlayer<State> facebook;

void LookForNetwork();  // finds out whether the device has the network's application; the answer comes later
void CheckFaceBook();
void FBBind();
void FBFriendFromServer();
void FaceBookInvite();     // invites the chosen friends
void ClearFBInviteList();  // forgets the friends who can be invited, and which of them were chosen
void FBPhysicalSendAll();
void FBPhysicalGet();
}  // namespace FBInviteDataCenter
