/*
 * Sends friend operations to the server and checks the client's lists, the friendship points and
 * the player's card. The residents of the server answer gifts and requests by themselves, so one
 * operation can change both sides before the next check. The client knows its friends only after
 * asking, which is why several tests begin with ShowFriends. Passing days are run through in large
 * steps, or the clock is simply set.
 */
#include "core/localization.h"
#include "net/server_time.h"
#include "player/ids.h"
#include "player/other_player.h"
#include "player/role_data_center.h"
#include "servers/social/residents.h"
#include "social/friends/friend_data_center.h"
#include "tests/next_login.h"
#include "tests/playing_screens.h"

using namespace FriendDataCenter;

namespace {
struct Friends : PlayingScreens {
  // Sends the operation and waits a second, enough for the server's answer and for what a resident
  // does in return. Operations that concern nobody in particular leave the role at 0.
  void Operate(FriendOperation operation, int64_t roleId = 0) {
    NewfriendCGMessage::CG_Friend_Operate(operation, roleId);
    Run(1);
  }
};
constexpr int64_t mirelda = 100, thessaly = 102, wynrik = 103, pell = 105, yrsa = 106;

TEST_F(Friends, GiftsGoBothWaysOnceADay) {
  Operate(FriendOperation::ShowFriends);
  EXPECT_TRUE(IsCanReceivedFriendship(mirelda));
  Operate(FriendOperation::SendGift, thessaly);
  EXPECT_TRUE(IsSendFriendship(thessaly));
  EXPECT_TRUE(IsCanReceivedFriendship(thessaly)) << "who lives here sends something back";
  EXPECT_EQ(friends->FriendDataBuffer->sendCount, 1);
  Operate(FriendOperation::ReceiveGift, mirelda);
  // The second time must bring nothing, so the points stand at 1 and not at 2.
  Operate(FriendOperation::ReceiveGift, mirelda);
  EXPECT_EQ(RoleDataCenter::Resources().friendship, 1);
  // One point is there already and Thessaly's gift adds one. Mirelda gets a gift in the same step
  // and answers it, and that answer is received too: 1 + 1 + 1 = 3.
  Operate(FriendOperation::SendAndReceiveAll);
  EXPECT_EQ(RoleDataCenter::Resources().friendship, 3) << "Thessaly's, and Mirelda's answer";
  EXPECT_TRUE(IsSendFriendship(mirelda)) << "the list shows what went out";
  constexpr double day = 86400;
  Run(day, day / 10);
  Operate(FriendOperation::SendGift, thessaly);
  EXPECT_TRUE(IsCanReceivedFriendship(thessaly)) << "and again the next day";
}

TEST_F(Friends, APlayerIsShownAsOnlineWhileHePlays) {
  constexpr int64_t minute = 60'000;
  // Asks the server for the milliseconds since it last heard that the player plays.
  auto away = [&] {
    int64_t told = 0;
    servers.As(player, [&] { told = SincePlaying(GameServer::Me()); });
    return told;
  };
  Run(3600, 10);
  EXPECT_LT(away(), 6 * minute) << "the game says every five minutes that it is there";
  // Setting the clock runs no frames, so the game can't report in between and the whole half hour
  // counts as absence.
  servers.SetTime(SystemDataCenter::Now() + 30 * minute);
  EXPECT_GE(away(), 30 * minute);
}

TEST_F(Friends, ComeByRequestsAndGoFromTheirCards) {
  auto* card = Open<OtherPlayerInfoPanel>(UIPanelDefine::OtherPlayerInfoPanel, Args::Of(mirelda));
  Run(1);
  EXPECT_TRUE(card->deleteFriendBtn->ActiveSelf()) << "the card is the first to ask who is a friend";
  // The second argument tells the direction: false ends a friendship, true asks for one.
  OtherPlayerInfoPanel::befriend(mirelda, false);
  Run(1);
  EXPECT_FALSE(IsMyFriend(mirelda));
  EXPECT_TRUE(card->addFriendBtn->ActiveSelf());

  Operate(FriendOperation::ShowApplications);
  ASSERT_EQ(friends->FriendDataBuffer->applyList.size(), 2);
  // He is one of the two who had applied, so asking him makes a friend at once and takes his
  // request off the list.
  OtherPlayerInfoPanel::befriend(wynrik, true);
  Run(1);
  EXPECT_TRUE(IsMyFriend(wynrik));
  EXPECT_EQ(friends->FriendDataBuffer->applyList.size(), 1) << "he needn't be accepted any more";
  Operate(FriendOperation::Accept, pell);
  // She hasn't applied, and becomes a friend because she accepts within the second that Operate
  // waits.
  Operate(FriendOperation::Apply, yrsa);
  EXPECT_TRUE(IsMyFriend(pell));
  EXPECT_TRUE(IsMyFriend(yrsa));
  EXPECT_TRUE(friends->FriendDataBuffer->applyList.empty());
}

TEST_F(Friends, EndingAFriendshipRemovesItsGift) {
  Operate(FriendOperation::ShowFriends);
  ASSERT_TRUE(IsCanReceivedFriendship(mirelda));
  Operate(FriendOperation::Delete, mirelda);
  // Asks for the list again, so that the check sees what the server still holds and not just what
  // the client removed.
  Operate(FriendOperation::ShowFriends);
  EXPECT_FALSE(IsCanReceivedFriendship(mirelda)) << "its red dot would stay";
  // Sent without Operate, because its wait of a second might outlast the message that is looked
  // for next.
  NewfriendCGMessage::CG_Friend_Operate(FriendOperation::SendGift, mirelda);  // a list may be older than the end
  Run(0.3);
  auto isTold = [why = NorvikLocalization::Get("Friend_NotAnyMore")](auto* label) { return label->text == why; };
  EXPECT_TRUE(std::ranges::any_of(UIPanelManagerGlobal::instance->Owner().AllBelow<Label>(), isTold));
}

TEST_F(Friends, FriendshipGiftsCanBeSentAgainTheNextDay) {
  Operate(FriendOperation::ShowFriends);
  Operate(FriendOperation::SendAndReceiveAll);
  Run(1);
  ASSERT_TRUE(IsSendFriendship(thessaly));
  constexpr double day = 86400;
  Run(day, day / 10);
  // A new login makes the client forget what it sent, so the answer comes from the server's record
  // of the new day.
  LogInAgain(*this);
  Operate(FriendOperation::ShowFriends);
  EXPECT_FALSE(IsSendFriendship(thessaly));
}
}  // namespace
