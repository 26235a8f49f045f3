/*
 * Keeps what the server tells about shared links and invitations, and sends messages through the
 * device's messenger. Each handler first changes the stored data, where the message brings any
 * change, and then raises a data event; screens read the store again when the event comes. Sending
 * runs the other way: the caller's callback is stored, the Java side is called, and the device's
 * confirmation runs the callback.
 */
#include "social/sharing/share_data_center.h"

#include "engine/log.h"
#include "host/bridge.h"
#include "net/data_bus.h"
#include "net/messages.h"
#include "social/sharing/ids.h"

PerPlayer<InviteDataCenter::Invitations> InviteDataCenter::invitations;
PerPlayer<ShareDataCenter::Shares> ShareDataCenter::shares;

namespace ShareGCHandler {
using InviteDataCenter::invitations;

static void Publish(DataType type) {
  auto place = [](const Share& share) {
    // Sorts by the negated status, with taken rewards moved to the end: CanTake gives -2, CanShare
    // -1, NotReached 0 and Taken 1. Equal states are ordered by shareid. The wider type lets any
    // 32-bit status be negated without overflow.
    return std::pair(share.status == Share::Taken ? 1 : -int64_t{share.status}, share.shareid);
  };
  auto& list = ShareDataCenter::shares->shareList;
  // Sorted before the event, as screens show the list in its stored order and one of them uses its
  // first entry.
  std::sort(list.begin(), list.end(), [&](auto& a, auto& b) { return place(a) < place(b); });
  DynamicDataCenter::ReceiveData(type);
}
static void GC_Get_ShareList(const GC_Get_ShareList_Msg& msg) {
  ShareDataCenter::shares->shareList = msg.shareList;
  Publish(EmDataType::ShareList);
}
static void GC_Update_Share(const GC_Update_Share_Msg& msg) {
  // Kept apart from the list until GetSharePromptList takes and empties it. The full list from
  // GC_Get_ShareList adds no prompts.
  if (msg.share.status == Share::CanShare) ShareDataCenter::shares->promptShareList.push_back(msg.share);
  // Changes the status alone. An id that isn't in the list adds no entry.
  for (auto& share : ShareDataCenter::shares->shareList)
    if (share.shareid == msg.share.shareid) share.status = msg.share.status;
  Publish(EmDataType::UpdateShare);
}

static void GC_Share() { DynamicDataCenter::ReceiveData(EmDataType::ShareReturn); }
static void GC_Give_ShareReward() { DynamicDataCenter::ReceiveData(EmDataType::GiveShareReward); }

static void GC_Get_Share(const GC_Get_Share_Msg& msg) {
  invitations->inviteActiveData = msg;
  DynamicDataCenter::ReceiveData(EmDataType::InviteActiveMainInfo);
}
static void GC_Get_Invitation(const GC_Get_Invitation_Msg& msg) {
  // Replaces just the count, so the code and the status from GC_Get_Share stay.
  invitations->inviteActiveData.invitationcount = msg.invitationcount;
  DynamicDataCenter::ReceiveData(EmDataType::InviteActiveMainInfo);
}
static void GC_Invitation() {
  // The reply has no content, so the new state is set here.
  invitations->inviteActiveData.invitationstatus = 1;
  DynamicDataCenter::ReceiveData(EmDataType::InviteActiveMainInfo);
}
static void GC_Get_InvitationRewardList(const GC_Get_InvitationRewardList_Msg& msg) {
  invitations->inviteRewardidlist = msg.rewardidlist;
  DynamicDataCenter::ReceiveData(EmDataType::InviteRewardidInfo);
}
static void GC_Get_InvitationReward(const GC_Get_InvitationReward_Msg& msg) {
  auto& taken = invitations->inviteRewardidlist;
  // Keeps an id from being listed twice if the reply comes for a reward already known as taken.
  if (std::ranges::count(taken, msg.invitationid) == 0) taken.push_back(msg.invitationid);
  DynamicDataCenter::ReceiveData(EmDataType::InviteRewardidInfo);
}
static void GC_Get_ActionCount(const GC_Get_ActionCount_Msg& msg) {
  invitations->actionCountInfo = msg;
  DynamicDataCenter::ReceiveData(EmDataType::InviteActiveCountInfo);
}
static void GC_Get_ActionReward() {
  invitations->actionCountInfo.getactionstatus = 1;
  DynamicDataCenter::ReceiveData(EmDataType::InviteActiveCountInfo);
}
}  // namespace ShareGCHandler

MESSAGES(ShareGCMessage);
void ShareGCMessage::CollectObservers() {
  using namespace ShareGCHandler;
  On(GC_Get_InvitationRewardList);
  On(GC_Get_InvitationReward);
  On<GC_Get_ActionReward_Msg>(GC_Get_ActionReward);
  On<GC_Invitation_Msg>(GC_Invitation);
  On(GC_Get_Share);
  On(GC_Get_ShareList);
  On(GC_Update_Share);
  On<GC_Share_Msg>(GC_Share);  // GC_Update_Share brings the new state of the task, also after GC_Give_ShareReward_Msg
  On<GC_Give_ShareReward_Msg>(GC_Give_ShareReward);
  On(GC_Get_ActionCount);
  On(GC_Get_Invitation);
}

namespace WeiXinUtil {
static const GameCallJavaBridge messenger("com.calderwyn.qmvd.WeiXinUtil");
// Holds one callback, so sending another message replaces one that is still waiting.
static PerPlayer<VoidDelegate> sendMessageCallback;

void SendTextMessage(const std::string& content, SceneType type, VoidDelegate callback) {
  *sendMessageCallback = std::move(callback);
  messenger.CallMethodReturnVoid("SendTextMessage", {content, static_cast<int32_t>(type)});
}
void SendLinkMessage(const std::string& title, const std::string& description, const std::string& link, SceneType type,
                     VoidDelegate callback) {
  *sendMessageCallback = std::move(callback);
  messenger.CallMethodReturnVoid("SendLinkMessage", {title, description, link, static_cast<int32_t>(type)});
}
void SendMessageSuccesCallback() {
  // Empties the slot before the call. A repeated confirmation then does nothing, and a callback
  // that sends another message doesn't lose the callback it has just stored.
  auto callback = std::exchange(*sendMessageCallback, nullptr);
  if (callback) callback();
}
}  // namespace WeiXinUtil
