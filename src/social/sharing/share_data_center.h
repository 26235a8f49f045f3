#pragma once
#include "core/common_define.h"
#include "core/per_player.h"
#include "net/messages.h"

// Rewards for recommending the game: for shared links, and for friends who enter the player's invitation code.

struct Share {
  enum Status { NotReached, CanShare, CanTake, Taken };
  int32_t shareid = 0;  // a row of ShareTemplateVO
  int32_t status = NotReached;
  Extension extension;
};
struct GC_Get_ShareList_Msg {
  static constexpr int16_t wireId = 13811;
  int32_t feedback = 0;
  std::vector<Share> shareList;
  Extension extension;
};
struct GC_Update_Share_Msg {
  static constexpr int16_t wireId = 13812;
  int32_t feedback = 0;
  Share share;
  Extension extension;
};
// The player's own invitations.
struct GC_Get_Share_Msg {
  static constexpr int16_t wireId = 13810;
  int32_t feedback = 0;
  int32_t invitationcount = 0;   // players who came with the code
  int32_t invitationstatus = 0;  // 1: the player has entered somebody's code
  std::string invitationnum;     // the code
  Extension extension;
};
struct GC_Get_InvitationRewardList_Msg {
  static constexpr int16_t wireId = 13803;
  int32_t feedback = 0;
  std::vector<int32_t> rewardidlist;  // rows of InviteTemplateVO whose rewards were taken
  Extension extension;
};
struct GC_Get_InvitationReward_Msg {
  static constexpr int16_t wireId = 13805;
  int32_t feedback = 0;
  int32_t invitationid = 0;
  Extension extension;
};
struct GC_Get_ActionCount_Msg {
  static constexpr int16_t wireId = 13818;
  int32_t feedback = 0;
  int32_t yestodayactivecount = 0, todayactivecount = 0;  // invited players who played
  int32_t getactionstatus = 0;                            // 1: the reward for yesterday's was taken
  Extension extension;
};
struct GC_Get_Invitation_Msg {
  static constexpr int16_t wireId = 13820;
  int32_t feedback = 0;
  int32_t invitationcount = 0;
  Extension extension;
};

// Replies that bring nothing but their result code.
using GC_Get_ActionReward_Msg = BareReply<13807>;
using GC_Invitation_Msg = BareReply<13809>;
using GC_Share_Msg = BareReply<13814>;
using GC_Give_ShareReward_Msg = BareReply<13816>;

class ShareCGMessage : CGMessage {
 public:
  static constexpr Request<13804, int32_t> CG_Get_InvitationReward{"invitationid"};
  static constexpr Request<13806> CG_Get_ActionReward{};
  static constexpr Request<13808, std::string> CG_Invitation{"invitationnum"};
  static constexpr Request<13813, int32_t> CG_Share{"shareid"};
  static constexpr Request<13815, int32_t> CG_Give_ShareReward{"shareid"};
  static constexpr Request<13817> CG_Get_ActionCount{};
  static constexpr Request<13819> CG_Get_Invitation{};
};

namespace ShareDataCenter {
struct Shares {
  std::vector<Share> shareList;        // rewards that can be taken come first, then what can be shared
  std::vector<Share> promptShareList;  // achievements that can be shared and that the player hasn't been told of
};
extern PerPlayer<Shares> shares;
inline std::vector<Share> GetSharePromptList() { return std::exchange(shares->promptShareList, {}); }
}  // namespace ShareDataCenter

namespace InviteDataCenter {
struct Invitations {
  GC_Get_Share_Msg inviteActiveData;
  GC_Get_ActionCount_Msg actionCountInfo;
  std::vector<int32_t> inviteRewardidlist;
};
extern PerPlayer<Invitations> invitations;
}  // namespace InviteDataCenter

// Sends texts and links to friends by the device's messenger. `callback` is called when the device confirms the message.
namespace WeiXinUtil {
enum SceneType { WXSceneSession, WXSceneTimeline, WXSceneFavorite };  // a chat, everyone's page, the player's own notes
void SendTextMessage(const std::string& content, SceneType type, VoidDelegate callback);
void SendLinkMessage(const std::string& title, const std::string& description, const std::string& link, SceneType type,
                     VoidDelegate callback);
void SendMessageSuccesCallback();  // called by the device, once for each message
}  // namespace WeiXinUtil
