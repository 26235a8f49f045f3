/*
 * Plays recruiting from the client's side against the sample servers and compares what the data
 * centers hold before and after. Tests give the player items on the server, send recruit requests
 * and call Run, because the client's counts change when the answers arrive and not when a request
 * is sent. The last test drives a message box instead and looks at the setting that it leaves
 * behind.
 */
#include "hero/hero_data_center.h"
#include "hero/recruit/recruit_data_center.h"
#include "net/data_bus.h"
#include "player/bag_data_center.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"
#include "staticdata/table.h"
#include "tests/playing.h"
#include "ui/ids.h"
#include "ui/message_box.h"

namespace {
struct Recruits : Playing {
  // The half second at the end lets the answers about the role and the recruits come, for the
  // first test reads the recruit state at once.
  void SetUp() override {
    Table::LoadAll("sample/tables");
    Session::Leave();
    Playing::SetUp();
    RoleCGMessage::CG_Loading_Role(true);
    RecruitCGMessage::CG_Show_Recruit(true);
    Run(0.5);
  }
  size_t Heroes() { return HeroDataCenter::GetAllHero().size(); }
};

TEST_F(Recruits, AFreeDrawAndThenDiamonds) {
  using namespace RecruitTypes;
  auto draw = RecruitDataCenter::PlayRecruit(Senior, false);
  EXPECT_TRUE(draw.allowed && draw.isFree);
  RecruitCGMessage::CG_Hero_Recruit(Senior, 2, draw.isFree, false, true);
  RecruitCGMessage::CG_Show_Recruit(true);
  Run(0.5);
  EXPECT_EQ(RecruitDataCenter::GetRecruitInfo(Senior)->recruitCount, 1);
  EXPECT_GT(RecruitDataCenter::GetRecruitInfo(Senior)->freeCdTime.Left(), 23 * 3'600'000);

  int letters = BagDataCenter::GetItemNumByID(50002);
  // The free draw is spent by now, yet the request still claims to be free, so the count of
  // letters must stay as it was.
  RecruitCGMessage::CG_Hero_Recruit(Senior, 2, true, false, true);
  Run(0.5);
  EXPECT_EQ(BagDataCenter::GetItemNumByID(50002), letters) << "nobody pays for what he believes to be free";

  auto diamonds = RoleDataCenter::Resources().diamond;
  auto heroes = Heroes();
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 2500}); });
  RecruitCGMessage::CG_Hero_Recruit(Senior10, 2, false, true, true);
  Run(0.5);
  // The amount was read before the gift, so being equal again means that ten draws took exactly
  // the 2500 given.
  EXPECT_EQ(RoleDataCenter::Resources().diamond, diamonds);
  EXPECT_GT(Heroes(), heroes);  // one of ten is always whole
}

TEST_F(Recruits, TheHeroesWhomTheLimitedRecruitShowsDoCome) {
  servers.As(player, [] { Give({ItemKinds::NormalItem, 50002, 100}); });
  for (int i = 0; i < 10; ++i) RecruitCGMessage::CG_Hero_Recruit(RecruitTypes::LimitRecruitTen, 4, false, false, true);
  Run(1);
  for (int hero : {10040, 10050, 10060})
    EXPECT_TRUE(HeroDataCenter::GetHeroDebrisCountByID(hero * 100) > 0 || HeroDataCenter::GetHeroDataByHeroId(hero)) << hero;
}

TEST_F(Recruits, TheFirstThousandPointsBringASummons) {
  constexpr int summons = 50014;
  int before = BagDataCenter::GetItemNumByID(summons);
  servers.As(player, [] { Give({ItemKinds::NormalItem, 50001, 200}); });
  // Counts from the start of the test and not from the last call: 9 tens give 0, the 10th gives 1,
  // and after 20 tens, which use up the 200 items, it is still 1.
  auto drawTens = [&](int times) {
    for (; times > 0; --times) RecruitCGMessage::CG_Hero_Recruit(RecruitTypes::Junior10, 1, false, false, true);
    Run(1);
    return BagDataCenter::GetItemNumByID(summons) - before;
  };
  EXPECT_EQ(drawTens(9), 0);
  EXPECT_EQ(drawTens(1), 1);
  EXPECT_EQ(drawTens(10), 1);
}

TEST_F(Recruits, TheQuestionBeforeTenDrawsCanBeSilenced) {
  auto* screens = SceneObject::Create("GlobalUi")->Add<UIPanelManagerGlobal>();
  MUtils::ShowNotice("Ten?", nullptr, nullptr, LogPanelType::type_02, true, UIPanelDefine::RecruitPanel);
  auto& box = screens->TryGetPanelCtrl<UILogPanel>(UIPanelDefine::UILogPanel)->Shown();
  box.tipBtn->Set(true);
  box.Sure();
  EXPECT_TRUE(RecruitDataCenter::recruit->tenTimesTipIsClose);
  Scene::Clear();
}
}  // namespace
