#pragma once
#include "core/per_player.h"
#include "net/messages.h"

// The player's friends, other players' applications for friendship, and the gifts that friends send each other once a day.

struct FriendBean {
  int64_t roleId = 0;
  std::string name;
  int32_t headIcon = 0, headFrameId = 0;
  int32_t level = 0;
  uint8_t privity = 0;        // points of friendship with the player
  int64_t lastLoginTime = 0;  // ms since the last login
  Extension extension;
};
enum class FriendOperation : int32_t {
  ShowFriends = 1,
  ShowApplications,
  Apply,
  Accept,
  Refuse,
  SendGift,
  ReceiveGift,
  GiftCame,  // a friend has sent a gift; the server says so without a request
  ShowRecommended = 10,
  Delete,
  RefuseAll,
  SendAndReceiveAll
};
struct GC_Friend_Init_Msg {
  static constexpr int16_t wireId = 17010;
  int32_t feedback = 0;
  FriendOperation state{};  // the request that was answered; it decides which lists are filled
  int32_t sendCount = 0;    // gifts sent today
  // Ids of friends whose gift of today can be taken, whose was taken, and to whom the player has sent one.
  std::vector<int64_t> canReceieveFriendShipList, receieveFriendShipList, sendFriendShipList;
  std::vector<FriendBean> friendList, applyList, findFriendBean;
  Extension extension;
};
struct GC_Friend_Single_Msg {
  static constexpr int16_t wireId = 17011, answers[] = {17009};
  int32_t feedback = 0;
  int32_t tipsCode = 0;  // result code of the operation
  FriendOperation state{};
  int64_t roleId = 0;  // for SendAndReceiveAll the number of received points
  Extension extension;
};

class NewfriendCGMessage : CGMessage {
 public:
  static constexpr Request<17009, FriendOperation, int64_t> CG_Friend_Operate{"operation", "roleId"};
};

namespace FriendDataCenter {
struct Friends {
  Ptr<GC_Friend_Init_Msg> FriendDataBuffer;  // all lists; null until the server has sent the first
};
extern PerPlayer<Friends> friends;

bool IsMyFriend(int64_t roleId);
bool IsSendFriendship(int64_t roleId);
bool IsReceivedFriendship(int64_t roleId);
bool IsCanReceivedFriendship(int64_t roleId);
void DeleteSearchListData(int64_t roleId);  // removes a recommended player after the application
void DeleteAllApplyList();                  // removes the stored greetings of all applicants
}  // namespace FriendDataCenter
