/*
 * Keeps the player's friends, applicants and recommended players in one buffer, FriendDataBuffer,
 * and updates it from the server's answers. A full list replaces its old copy there, while the
 * result of a single operation changes a few entries or leads to a new request for the friends.
 * After a change an event tells the panels which list to read again. The questions at the top,
 * such as IsMyFriend, read the same buffer and answer no while it is null.
 */
#include "social/friends/friend_data_center.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/player_prefer_entries.h"
#include "net/data_bus.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "social/friends/ids.h"
#include "ui/reward_panel.h"

FETCH(FriendListData, NewfriendCGMessage::CG_Friend_Operate(FriendOperation::ShowFriends, 0, true));

ANSWERS(OtherPlayerInfoPanel::isMyFriend, FriendDataCenter::IsMyFriend);
// Switching on sends an application, not a finished friendship, so IsMyFriend can still say no
// afterwards.
ANSWERS(OtherPlayerInfoPanel::befriend, [](int64_t roleKey, bool on) {
  NewfriendCGMessage::CG_Friend_Operate(on ? FriendOperation::Apply : FriendOperation::Delete, roleKey, true);
});

namespace FriendDataCenter {
PerPlayer<Friends> friends;

// The list is given as a pointer to a member, so one search serves the three lists of ids.
static bool Has(std::vector<int64_t> GC_Friend_Init_Msg::*list, int64_t roleId) {
  auto& held = friends->FriendDataBuffer;
  return held && std::count((*held.*list).begin(), (*held.*list).end(), roleId) > 0;
}
static void Remove(std::vector<FriendBean>& from, int64_t roleId) {
  std::erase_if(from, [&](auto& one) { return one.roleId == roleId; });
}

bool IsMyFriend(int64_t roleId) {
  auto& held = friends->FriendDataBuffer;
  return held && std::any_of(held->friendList.begin(), held->friendList.end(), [&](auto& one) { return one.roleId == roleId; });
}
bool IsSendFriendship(int64_t roleId) { return Has(&GC_Friend_Init_Msg::sendFriendShipList, roleId); }
bool IsReceivedFriendship(int64_t roleId) { return Has(&GC_Friend_Init_Msg::receieveFriendShipList, roleId); }
bool IsCanReceivedFriendship(int64_t roleId) { return Has(&GC_Friend_Init_Msg::canReceieveFriendShipList, roleId); }

// Changes only what this client holds and doesn't wait for the server. The event is sent even if
// the player wasn't in the list.
void DeleteSearchListData(int64_t roleId) {
  if (auto& held = friends->FriendDataBuffer) Remove(held->findFriendBean, roleId);
  PlayerPreferEntries::DeleteApplyFriendTextID(roleId);
  DynamicDataCenter::ReceiveData(EmDataType::FriendSearchData);
}
// Takes the ids from applyList, so it must run before that list is cleared.
void DeleteAllApplyList() {
  if (auto& held = friends->FriendDataBuffer)
    for (auto& applicant : held->applyList) PlayerPreferEntries::DeleteApplyFriendTextID(applicant.roleId);
}

static void ShowPoints(int64_t count) {
  ShowRewards({{ItemKinds::FriendShip, 0, static_cast<int32_t>(count)}}, {.oneByOne = true});
}

// An answer fills only the lists that belong to its state. Copying the whole message would empty
// the others, so each branch takes over its own fields.
static void OnReceiveFriendOperationData(const Ptr<GC_Friend_Init_Msg>& told) {
  auto& held = friends->FriendDataBuffer;
  if (!held) held = Make<GC_Friend_Init_Msg>();
  switch (told->state) {
    case FriendOperation::ShowFriends:
      held->sendCount = told->sendCount;
      held->canReceieveFriendShipList = told->canReceieveFriendShipList;
      held->receieveFriendShipList = told->receieveFriendShipList;
      held->sendFriendShipList = told->sendFriendShipList;
      held->friendList = told->friendList;
      // friendList has to be replaced first, because IsMyFriend reads it.
      for (auto* others : {&held->applyList, &held->findFriendBean})  // some of them may have become friends from their cards
        std::erase_if(*others, [](auto& one) { return IsMyFriend(one.roleId); });
      return DynamicDataCenter::ReceiveData(EmDataType::FriendListData);
    case FriendOperation::ShowApplications:
      held->applyList = told->applyList;
      return DynamicDataCenter::ReceiveData(EmDataType::FriendApplyListData);
    case FriendOperation::ShowRecommended:
      held->findFriendBean = told->findFriendBean;
      return DynamicDataCenter::ReceiveData(EmDataType::FriendSearchData);
    default:
      return;
  }
}

static void AskForFriends() { NewfriendCGMessage::CG_Friend_Operate(FriendOperation::ShowFriends, 0, false); }
static void OnReceiveFriendSingleOperationData(const GC_Friend_Single_Msg& told) {
  auto& held = friends->FriendDataBuffer;
  // This comes before the check for null, so a failed operation asks for the lists even if none
  // has arrived yet.
  if (MUtils::ShowGCMessageError(told.tipsCode)) return AskForFriends();  // the player's lists are outdated
  if (!held) return;
  switch (told.state) {
    case FriendOperation::Apply:  // if the other player had applied too, both are friends now
      return AskForFriends();
    // The message names only an id, so the new friend's entry has to come from the server. The
    // next branch then removes the applicant and the stored greeting.
    case FriendOperation::Accept:
      Tip("Friend_addFriendSucceed");
      AskForFriends();
      [[fallthrough]];
    case FriendOperation::Refuse:
      Remove(held->applyList, told.roleId);
      PlayerPreferEntries::DeleteApplyFriendTextID(told.roleId);
      return DynamicDataCenter::ReceiveData(EmDataType::FriendApplyListData);
    // The stored greetings aren't touched here. DeleteAllApplyList has to remove them beforehand,
    // while the ids are still known.
    case FriendOperation::RefuseAll:
      held->applyList.clear();
      return DynamicDataCenter::ReceiveData(EmDataType::FriendApplyListData);
    case FriendOperation::SendAndReceiveAll:
      // roleId is a number of points here: 12 shows a reward of 12, and 0 means that nothing was
      // received, so only the sending is reported.
      told.roleId > 0 ? ShowPoints(told.roleId) : Tip("Friend_sendFriendshipSucceed");
      return AskForFriends();  // the answer doesn't say which friends sent or got gifts
    // The id and the count are kept up to date here without asking for the lists again. The cells
    // use the id to grey the button, and the count is checked against the daily limit.
    case FriendOperation::SendGift:
      held->sendFriendShipList.push_back(told.roleId);
      ++held->sendCount;
      Tip("Friend_sendFriendshipSucceed");
      break;
    case FriendOperation::ReceiveGift:
      // The id moves from one list to the other, which turns the button from usable to grey.
      std::erase(held->canReceieveFriendShipList, told.roleId);
      held->receieveFriendShipList.push_back(told.roleId);
      ShowPoints(1);
      break;
    case FriendOperation::GiftCame:
      held->canReceieveFriendShipList.push_back(told.roleId);
      break;
    case FriendOperation::Delete:
      Remove(held->friendList, told.roleId);
      break;
    default:
      return;
  }
  // Reached by the branches that changed friends or gifts in place.
  DynamicDataCenter::ReceiveData(EmDataType::FriendListData);
}
}  // namespace FriendDataCenter

MESSAGES(NewfriendGCMessage);
void NewfriendGCMessage::CollectObservers() {
  On(FriendDataCenter::OnReceiveFriendOperationData);
  On(FriendDataCenter::OnReceiveFriendSingleOperationData);
}
