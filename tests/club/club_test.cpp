#include "club/hall/club_data_center.h"
#include "club/hall/club_messages.h"
#include "player/role_data_center.h"
#include "servers/club/clubs.h"
#include "tests/playing_screens.h"

using namespace ClubDataCenter;

namespace {
constexpr int32_t open = 1, asks = 2, closed = 3;  // clubs of the sample world

struct ClubPlaying : PlayingScreens {
  void Found(int mode) {
    ClubCGMessage::CG_Create_Club("The Hollow", "TH", mode, 1, 0, true);
    Run(0.5);
  }
  int Diamonds() { return RoleDataCenter::Resources().diamond; }
};
}  // namespace

TEST_F(ClubPlaying, TakesInWhomTheClubWants) {
  ClubCGMessage::CG_Join_Club(closed, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
  ClubCGMessage::CG_Get_Club_List(true);
  ClubCGMessage::CG_Join_Club(asks, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
  auto listed = std::ranges::find(club->showClubInfoLst, asks, &ClubInfoBean::id);
  ASSERT_NE(listed, club->showClubInfoLst.end());
  EXPECT_EQ(listed->isApply, 1);

  ClubCGMessage::CG_Join_Club(open, true);
  Run(0.5);
  EXPECT_EQ(RoleDataCenter::Info().clubId, open);
  ASSERT_TRUE(club->clubInfo);
  EXPECT_EQ(club->clubInfo->memberNum, 4);
  EXPECT_TRUE(IsClubFunctionOpened(ClubFunctions::Hall));
  EXPECT_FALSE(IsClubFunctionOpened(ClubFunctions::WuExploit));
  EXPECT_FALSE(MayI(&JobTemplateVO::expel));
}
TEST_F(ClubPlaying, AFounderLeadsWhoeverComes) {
  int before = Diamonds();
  Found(NEED_APPLY);
  EXPECT_EQ(Diamonds(), before - 500);
  ASSERT_TRUE(club->clubInfo);
  EXPECT_TRUE(MayI(&JobTemplateVO::agree));
  RequestApplyClubMemberInfo(true);
  Run(0.5);
  ASSERT_FALSE(club->applyClubMemberList.empty());
  auto applicant = club->applyClubMemberList[0].uid;
  ClubCGMessage::CG_Accept_Apply(applicant, 0, true);
  Run(0.5);
  ASSERT_TRUE(GetClubMemberInfo(applicant));
  EXPECT_EQ(club->myClubMemberList[0].uid, Session::roleKey) << "the leader comes first";

  ClubCGMessage::CG_Dissolve_Club(0, true);  // not while somebody else is in it
  Run(0.5);
  EXPECT_TRUE(club->clubInfo);
  ClubCGMessage::CG_Evict_Club(applicant, 0, true);
  Run(0.5);
  EXPECT_FALSE(GetClubMemberInfo(applicant));
  ClubCGMessage::CG_Dissolve_Club(0, true);
  Run(0.5);
  EXPECT_FALSE(club->clubInfo);
  EXPECT_EQ(RoleDataCenter::Info().clubId, 0);
}
TEST_F(ClubPlaying, GrowsByWhatItsMembersDo) {
  Found(FORBIDDEN_ANYONE_ENTER);
  servers.As(player, [] {
    Contribute(Me(), 120);
    GainExp(*ClubOf(Me()), 1300);
  });
  RoleCGMessage::CG_Update_Role(true);
  Run(0.5);
  EXPECT_EQ(club->clubInfo->lv, 2);
  EXPECT_EQ(club->clubInfo->clubExp, 300);
  EXPECT_EQ(RoleDataCenter::Info().clubLv, 2);
  EXPECT_EQ(club->myInfo->curContribute, 120);
  EXPECT_EQ(club->logInfo.back().modelId, Rose);
}
