#pragma once
#include "core/per_player.h"
#include "net/messages.h"

// The player's friends, who else would like to be one, and the friendship gifts that friends send each other once a day.

struct FriendBean {
  int64_t roleId = 0;
  std::string name;
  int32_t headIcon = 0, headFrameId = 0;
  int32_t level = 0;
  uint8_t privity = 0;        // points of friendship with the player
  int64_t lastLoginTime = 0;  // so many ms ago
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
  GiftCame,  // the server says so unasked
  ShowRecommended = 10,
  Delete,
  RefuseAll,
  SendAndReceiveAll
};
struct GC_Friend_Init_Msg {
  static constexpr int16_t wireId = 17010;
  int32_t feedback = 0;
  FriendOperation state{};  // which of the lists were asked for
  int32_t sendCount = 0;    // gifts sent today
  std::vector<int64_t> canReceieveFriendShipList, receieveFriendShipList, sendFriendShipList;  // friends, by their gifts of today
  std::vector<FriendBean> friendList, applyList, findFriendBean;
  Extension extension;
};
struct GC_Friend_Single_Msg {
  static constexpr int16_t wireId = 17011, answers[] = {17009};
  int32_t feedback = 0;
  int32_t tipsCode = 0;  // how the operation itself went
  FriendOperation state{};
  int64_t roleId = 0;  // of SendAndReceiveAll, the points that came
  Extension extension;
};

class NewfriendCGMessage : CGMessage {
 public:
  static constexpr Request<17009, FriendOperation, int64_t> CG_Friend_Operate{"operation", "roleId"};
};

namespace FriendDataCenter {
struct Friends {
  Ptr<GC_Friend_Init_Msg> FriendDataBuffer;  // all lists as they stand; null until the first came
};
extern PerPlayer<Friends> friends;

bool IsMyFriend(int64_t roleId);
bool IsSendFriendship(int64_t roleId);
bool IsReceivedFriendship(int64_t roleId);
bool IsCanReceivedFriendship(int64_t roleId);
void DeleteSearchListData(int64_t roleId);  // the player has written to them
void DeleteAllApplyList();                  // forgets the applicants' greetings
}  // namespace FriendDataCenter
