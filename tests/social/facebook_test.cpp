/*
 * Follows the friends of a social network from the first look for it to invitations and gifts of
 * stamina. Host preferences play the part of the platform, so each has to be written before the
 * call that reads it. The steps build on each other: the friends bound first are invited, the
 * invitation brings stamina, and the day that passes at the end brings new gifts from those who
 * play.
 */
#include "engine/preferences.h"
#include "net/service.h"
#include "platform/platform_manager.h"
#include "player/stamina.h"
#include "servers/accounts.h"
#include "social/facebook/facebook_friends.h"
#include "social/ids.h"
#include "social/login_centre.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/tabs.h"

using FBInviteDataCenter::facebook;

TEST_F(PlayingScreens, FriendsFromTheNetworkAreInvitedAndSendStamina) {
  // The function set below captures nothing and reads this variable. Being static, it stays valid
  // if userID is asked after the test has ended.
  static std::string account;
  servers.As(player, [] { account = std::to_string(Me().Get<Admission>().account); });
  LoginCentre::userID = [] { return account; };
  Preferences::SetInt("Host.PlatformType", PlatformManager::PLATFORM_GOOGLEPLAY);
  PlatformManager::CreatePlatform(*SceneObject::Create("Main"));
  FBInviteDataCenter::LookForNetwork();
  Run(0.2);
  // The platform alone isn't enough: without a user of the network there is no support.
  EXPECT_FALSE(facebook->isSupported);
  Preferences::SetString("Host.Facebook.Me", "1,Anna | B");
  FBInviteDataCenter::LookForNetwork();
  Run(0.2);
  EXPECT_TRUE(facebook->isSupported);
  // A semicolon parts the friends and a comma the fields of each. Letters beyond ASCII and a bar
  // belong to the names and must come through unharmed.
  Preferences::SetString("Host.Facebook.Friends", "8,Ben Ö,;9,Yrsa Holt,;10,C|d,");
  FBInviteDataCenter::FBBind();
  Run(1);
  // Three friends are listed and one of them plays, which leaves two to invite.
  ASSERT_EQ(facebook->fbInviteNoList.size(), 2) << "Yrsa plays already";
  OpenPanel(UIPanelDefine::FB_invite_PopPanel);
  Touch(*this, "click City/FBInvite_popUIpanel/btnAllCheck");
  EXPECT_TRUE(facebook->fbInviteNoList.at(0).isCheck);
  Touch(*this, "click City/FBInvite_popUIpanel/CloseClick");
  OpenPanel(UIPanelDefine::FB_invite_PopPanel);
  Run(1);
  EXPECT_FALSE(facebook->fbInviteNoList.at(0).isCheck) << "whoever was chosen is forgotten when the screen closes";
  auto before = RoleDataCenter::GetStrength().value;
  // Only the first is chosen this time, so he alone moves to the invited and one remains.
  facebook->fbInviteNoList[0].isCheck = true;
  FBInviteDataCenter::FaceBookInvite();
  Run(1);
  EXPECT_EQ(facebook->fbInviteHasList, std::vector<std::string>{"Ben Ö"});
  EXPECT_EQ(facebook->fbInviteNoList.size(), 1);
  FBInviteDataCenter::FBPhysicalSendAll();
  Run(1);
  EXPECT_EQ(facebook->physicalSend, 4);

  FriendCGMessage::CG_Show_Draw_Data(true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::GetStrength().value, before + 5) << "what an invitation brings";
  // Measured anew, so that the 5 from the invitation don't count here.
  before = RoleDataCenter::GetStrength().value;
  // The second try must bring nothing: the gain is 4 for both together.
  for (int i = 0; i < 2; ++i) {
    FBInviteDataCenter::FBPhysicalGet();
    Run(0.5);
  }
  EXPECT_EQ(RoleDataCenter::GetStrength().value, before + 4);

  auto* tabs = OpenPanel(UIPanelDefine::FB_invite_PopPanel)->Owner().Descendant("tabCtrl")->Get<UITabCtrl>();
  constexpr double day = 86400;
  // The second number is the length of a step, so the day passes in ten steps.
  Run(day, day / 10);
  tabs->SelectTab(2);
  Run(1);
  EXPECT_EQ(std::ranges::count(facebook->fbFriendPhysicalGetList, false, &FBFriendPhysicalTempVO::isComplete), 2)
      << "who plays on finds the new day's";
  // Preferences that stayed would give later tests this platform and its user.
  Preferences::Delete("Host.Facebook.Me");
  Preferences::Delete("Host.Facebook.Friends");
  Preferences::Delete("Host.PlatformType");
}
