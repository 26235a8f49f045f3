/*
 * Sends the requests for invitation codes and shares directly and checks in the client's own data
 * that each reward is paid once, and that the share panel copes with a state it doesn't know.
 */
#include "player/bag_data_center.h"
#include "player/role_data_center.h"
#include "social/sharing/ids.h"
#include "social/sharing/share_data_center.h"
#include "tests/playing_screens.h"

using InviteDataCenter::invitations;

TEST_F(PlayingScreens, ACodeIsEnteredOnceAndAShareIsRewardedOnce) {
  auto gifts = [] { return BagDataCenter::GetItemNumByID(50009); };
  int before = gifts();
  // Three codes are sent and the gifts may rise by one in all, so whatever follows an accepted
  // code must bring nothing.
  for (auto* code : {"NV1", "NV104", "NV102"}) {
    ShareCGMessage::CG_Invitation(code, true);
    Run(0.5);
  }
  EXPECT_EQ(gifts(), before + 1);
  EXPECT_EQ(invitations->inviteActiveData.invitationstatus, 1);

  int diamonds = RoleDataCenter::Resources().diamond;
  auto& shares = ShareDataCenter::shares->shareList;
  ASSERT_EQ(shares.at(0).status, Share::CanShare);
  // Claimed before anything was shared, so the diamonds must not move. After CG_Share two claims
  // are sent, and just one may pay its 20.
  ShareCGMessage::CG_Give_ShareReward(1, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
  ShareCGMessage::CG_Share(1, true);
  Run(0.5);
  for (int i = 0; i < 2; ++i) {
    ShareCGMessage::CG_Give_ShareReward(1, true);
    Run(0.5);
  }
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds + 20);
  EXPECT_EQ(shares.at(0).status, Share::Taken);
}

// A server may know more states than this client.
TEST_F(PlayingScreens, AShareInAnUnknownStateOffersNothing) {
  auto* panel = OpenPanel(UIPanelDefine::UIShareJumpPanel, Share{1, 7});
  ASSERT_TRUE(panel);
  auto* button = panel->Owner().Descendant("nextStep");
  EXPECT_FALSE(button->ActiveSelf());
  // The button found above is used again after the panel is closed and reopened, so this relies on
  // the panel being kept.
  panel->CloseClick();
  OpenPanel(UIPanelDefine::UIShareJumpPanel, Share{1, Share::CanTake});
  EXPECT_TRUE(button->ActiveSelf());
}
