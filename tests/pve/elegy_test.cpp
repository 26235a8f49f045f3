/*
 * Plays the hymn's outposts and the rooms heroes are sent to by the requests and touches a player
 * would make, then compares what the client's data centers hold with what the server should have
 * granted. The fixture enters the city and asks for the whole hymn before a test begins. Progress
 * is either won by a request or written straight into the server's record, and in that case the
 * client has to ask again to learn of it. Answers need time to arrive, so a Run stands between a
 * request and the expectation about it.
 */
#include "servers/pve/elegy.h"
#include "gear/soul_gems/gem_data_center.h"
#include "hero/hero_data_center.h"
#include "player/role_data_center.h"
#include "pve/dispatch/dispatch_rooms.h"
#include "pve/dispatch/ids.h"
#include "pve/elegy/ids.h"
#include "pve/elegy/lost_battle_hymn.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "servers/hero/heroes.h"
#include "tests/changed_table.h"
#include "tests/playing_screens.h"
#include "tests/touching.h"
#include "ui/purse.h"

using namespace LostBattleHymnDataCenter;

namespace {
struct ElegyPlaying : PlayingScreens {
  void SetUp() override {
    PlayingScreens::SetUp();
    Assets::Mount("sample/Scenes", "Scenes");
    SceneObject::Create("Loading")->Add<LoadingManager>();
    Main::ChangeGameState(Main::GS_CITY);
    Ask(ElegyCGMessage::ShowAll);
  }
  void TearDown() override {
    Main::ChangeGameState(Main::GS_NONE);
    PlayingScreens::TearDown();
  }
  void Ask(int what, int outpost = 0) {
    ElegyCGMessage::CG_Request_Elegy(what, outpost);
    Run(1);
  }
  // Moves the player by writing the server's progress, so no fight takes place and no box is left
  // behind. The request afterwards is what brings the new position to the client.
  void ComeTo(int outpost) {
    servers.As(player, [=] { Me().Get<HymnProgress>().now = outpost; });
    Ask(ElegyCGMessage::ShowAll);
  }
};
// The row is dereferenced unchecked, so the outpost must exist in the table. The qualified name
// picks the data center's overload, which takes a row instead of a number.
Standing StandingOf(int outpost) {
  return LostBattleHymnDataCenter::StandingOf(*elegyOutpostTemplateVODataCenter::GetTemplateVO(outpost));
}
}  // namespace

TEST_F(ElegyPlaying, AVictoryOpensTheNextOutpostAndLeavesABox) {
  ASSERT_EQ(hymn->CurrentLevelID, 101);
  EXPECT_EQ(StandingOf(102), Standing::NotOpen);
  Ask(ElegyCGMessage::Fight, 101);
  ASSERT_EQ(hymn->CurrentLevelID, 102);
  EXPECT_EQ(StandingOf(101), Standing::Won);
  EXPECT_TRUE(hymn->IsLevelWin);
  ASSERT_TRUE(ChapterDataHaveReward(1));
  // Read after the victory, so that the difference below holds the content of the box alone.
  auto gold = RoleDataCenter::GetMoneyNum(ItemKinds::Silver);
  // The second request finds the box already taken. Only one payment of 5000 may arrive.
  for (int twice = 0; twice < 2; ++twice) Ask(ElegyCGMessage::OpenBox, 101);
  EXPECT_FALSE(ChapterDataHaveReward(1));
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Silver), gold + 5000);
}
TEST_F(ElegyPlaying, TheLastOutpostIsWonOnceItHasABox) {
  ComeTo(403);
  EXPECT_EQ(StandingOf(403), Standing::Current);
  EXPECT_FALSE(IsComplete());
  // No outpost follows 403, so the position can't move on to show the victory. An entry in the
  // history has to tell it.
  servers.As(player, [] { Me().Get<HymnProgress>().won.push_back({.passId = 403, .state = ElegyHistoryBean::Taken}); });
  Ask(ElegyCGMessage::ShowAll);
  EXPECT_TRUE(IsComplete());
}
TEST_F(ElegyPlaying, TheBoxThatWasTouchedIsOpenedThoughThePlayerGoesOn) {
  servers.As(player, [] {
    // Two boxes wait, so that a request naming the wrong outpost would open the other one and be
    // noticed.
    for (int outpost : {101, 102}) Me().Get<HymnProgress>().won.push_back({.passId = outpost, .state = ElegyHistoryBean::Waits});
  });
  ComeTo(201);
  Open<UIPanelCtrlBase>(UIPanelDefine::UILostBattleHymnDetailPanel, Args::Of(101));
  // The panel is closed in the same moment the box is touched, and soon shows outpost 102. The
  // request must still name 101, the outpost that was shown at the touch.
  Touch(*this, "seconds 1\nclick City/LostBattleHymnDetailPanel/OnBoxClicked\nclick City/LostBattleHymnDetailPanel/CloseClick");
  Run(0.3);
  Open<UIPanelCtrlBase>(UIPanelDefine::UILostBattleHymnDetailPanel, Args::Of(102));
  Run(2);
  EXPECT_EQ(GetLevelRewardData(101)->state, ElegyHistoryBean::Taken);
  EXPECT_EQ(GetLevelRewardData(102)->state, ElegyHistoryBean::Waits);
}
TEST_F(ElegyPlaying, WhatTheServerRefusesToTellOfTheHymnAtFirstComesByItself) {
  ComeTo(201);
  // Opens a panel while the server refuses, checks that the part stays hidden, then lets the
  // server answer again. The test sends no request of its own after that, so the part can appear
  // only if the client asks once more by itself.
  auto shows = [this](const char* panel, const char* part) {
    servers.Refuse(1);
    auto& screen = OpenPanel(panel, 101)->Owner();
    Run(1);
    EXPECT_FALSE(screen.Descendant(part)->Active());
    servers.Refuse(0);
    Run(10);
    return screen.Descendant(part)->Active();
  };
  EXPECT_TRUE(shows(UIPanelDefine::UILostBattleHymnBattlefieldReportPanel, "fastestPassLevel"));
  // The second panel must start without the data the first one fetched, or it would show its
  // levels despite the refusal.
  manager->ClearPanel(false);
  *hymn = {};
  EXPECT_TRUE(shows(UIPanelDefine::UILostBattleHymnPanel, "levels0"));
}

using namespace ZudadevOnHookDataCenter;
TEST_F(ElegyPlaying, HeroesSentToARoomCantBeSentAgainBeforeTheyReturn) {
  ElegyAutoBean sent{.houseId = 1};
  for (auto& hero : HeroDataCenter::GetAllHero()) sent.heroIdList.push_back(hero->heroServerData->key);
  // Captures the dispatch by reference, so the useItemType set further down is part of the second
  // attempt.
  auto start = [&] {
    ElegyCGMessage::CG_Elegy_Auto_Start(sent);
    Run(0.5);
  };
  auto collect = [&] {
    ElegyCGMessage::CG_Elegy_Auto_Receieve_Reward(ElegyCGMessage::Collect, 1);
    Run(0.5);
  };
  // All heroes are sent together, so the first one stands for the rest: 0 at home, otherwise the
  // number of the room.
  auto away = [] { return HeroDataCenter::GetAllHero()[0]->heroServerData->elegyAutoId; };
  start();
  EXPECT_EQ(GetRoomServerData(1), nullptr) << "the room isn't open yet";
  ComeTo(102);
  sent.useItemType = 1;
  auto diamonds = RoleDataCenter::GetMoneyNum(ItemKinds::Diamond);
  start();
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Diamond), diamonds - 50) << "they stand in for the rabbit's foot";
  ASSERT_NE(GetRoomServerData(1), nullptr);
  EXPECT_EQ(away(), 1);
  EXPECT_EQ(CanOnHookRoomNum(), GetCanOnHookRoomTotalNum() - 1);
  collect();
  EXPECT_EQ(away(), 1) << "they aren't done yet";
  constexpr double room = 2 * 3600;
  Playing::Run(room + 1, 60);
  EXPECT_TRUE(GetRoomDataByID(1)->CanReward());
  // Calling them back after their time is up must leave the room as it is, so that the reward can
  // still be collected by the next request.
  ElegyCGMessage::CG_Elegy_Auto_Receieve_Reward(ElegyCGMessage::CallBack, 1);
  Run(0.5);
  EXPECT_NE(GetRoomServerData(1), nullptr) << "who decides too late to call them home loses nothing";
  collect();
  EXPECT_EQ(GetRoomServerData(1), nullptr);
  EXPECT_EQ(away(), 0);
}
// A fifth more of two gems is no whole one, but it was paid for.
TEST_F(ElegyPlaying, ARoomsScreensSendWhoAndWhatWasChosenAndCollectOnce) {
  ComeTo(102);
  servers.As(player, [] {
    for (int i = 0; i < 4; ++i) GrantHero(10051);
  });
  // Gives the news of the four granted heroes time to reach the client before the panel lists
  // them.
  Run(0.5);
  auto diamonds = [] { return RoleDataCenter::GetMoneyNum(ItemKinds::Diamond); };
  auto before = diamonds();
  OpenPanel(UIPanelDefine::UIZudadevOnHookFormationPanel, 1);
  const std::string panel = "click City/LostBattleHymnSendPanel/", yes = "click Global/UILogPanel/OKBtnLabel\nseconds 0.3\n";
  Touch(*this, "seconds 0.3\n" + panel + "speedUps0/OnClickSpeedUp\nseconds 0.3\n" + yes);  // in place of the item
  // Finds the panel anew at each call and looks at the tick's own state, whatever its parents'
  // state may be.
  auto isTicked = [&](const char* speedUp) {
    return manager->TryGetPanel(UIPanelDefine::UIZudadevOnHookFormationPanel)
        ->Owner()
        .Descendant(speedUp)
        ->Descendant("tick")
        ->ActiveSelf();
  };
  EXPECT_TRUE(isTicked("speedUps0"));
  EXPECT_FALSE(isTicked("speedUps1")) << "a higher VIP level has it";
  // The first click fills the places and the second sends the heroes, so their order matters.
  Touch(*this, panel + "OnClickOneKeyDispatch\n" + panel + "OnClickOnHook\nseconds 0.5");
  ASSERT_NE(GetRoomServerData(1), nullptr);
  EXPECT_EQ(GetRoomServerData(1)->useItemType, 1);
  EXPECT_EQ(diamonds(), before - 50);

  constexpr double room = 2 * 3600;
  Playing::Run(room + 1, 60);
  OpenPanel(UIPanelDefine::UIZudadevOnHookPanel);
  const std::string box = "click City/LostBattleHymnAdventureEntranceUIpanel/OnClickBox\n";
  // Collecting waits for the lid: one second after the click the room is still taken, and after
  // another second it must be empty.
  Touch(*this, "seconds 0.5\n" + box + "seconds 1");
  EXPECT_NE(GetRoomServerData(1), nullptr) << "the lid is still moving";
  Run(1);
  EXPECT_EQ(GetRoomServerData(1), nullptr);
}
TEST_F(ElegyPlaying, ARoomThatIsEmptyForTheServerIsSoForThePlayerOnceHeIsRefused) {
  ComeTo(102);
  OpenPanel(UIPanelDefine::UIZudadevOnHookPanel);
  Run(0.5);
  // The room is entered on the client alone; the server knows nothing of it and will refuse to
  // pay. The announcement in the next line lets the open panel show it.
  rooms->AllRoomDataByServer.push_back(Make<ElegyAutoBean>(ElegyAutoBean{.houseId = 1}));  // its last answer was lost
  DynamicDataCenter::ReceiveData(EmDataType::ZudadevOnHookRooms);
  Touch(*this, "seconds 0.5\nclick City/LostBattleHymnAdventureEntranceUIpanel/OnClickBox\nseconds 2");
  EXPECT_EQ(GetRoomServerData(1), nullptr);
}
// Heroes with few stars must not take the places of those whose stars are needed.
TEST_F(ElegyPlaying, ChoosingHeroesForARoomMeetsAllItsStarDemands) {
  // Raises the 60000 in the row of room 1 to 100000, which heroes of few stars can't reach. The
  // table has to be changed before the room is looked at.
  LoadChanged("elegyAutoHouseTemplateVO", {{"\n1,60000,", "\n1,100000,"}, {"Hymn_Room_1_Opens,3,", "Hymn_Room_1_Opens,2,"}});
  servers.As(player, [] {
    for (int hero : {10051, 10051}) GrantHero(hero);
  });
  ComeTo(102);
  manager->ClearPanel(false);  // which shows them
  OpenPanel(UIPanelDefine::UIZudadevOnHookFormationPanel, 1);
  const std::string panel = "click City/LostBattleHymnSendPanel/";
  Touch(*this, "seconds 0.3\n" + panel + "OnClickOneKeyDispatch\n" + panel + "OnClickOnHook\nseconds 0.5");
  EXPECT_NE(GetRoomServerData(1), nullptr);
}
TEST_F(ElegyPlaying, ABonusOfAFifthAddsUpOverManyDispatches) {
  constexpr int times = 20, usual = 2;
  constexpr double room = 2 * 3600;
  ComeTo(102);
  // Enough for all dispatches: 20 times 50 are 1000 diamonds.
  servers.As(player, [] { Give({ItemKinds::Diamond, 0, 50 * times}); });
  ElegyAutoBean sent{.houseId = 1, .useItemType = 1};
  for (auto& hero : HeroDataCenter::GetAllHero()) sent.heroIdList.push_back(hero->heroServerData->key);
  auto before = YuHunDataCenter::GetYuHunCount();
  for (int i = 0; i < times; ++i) {
    ElegyCGMessage::CG_Elegy_Auto_Start(sent);
    Playing::Run(room + 60, 600);
    ElegyCGMessage::CG_Elegy_Auto_Receieve_Reward(ElegyCGMessage::Collect, 1);
    Run(0.5);
  }
  // Two gems and a fifth are 2.4. Rounding down each time would give exactly 40 over twenty
  // dispatches, while the fifths together are worth 8 more, so anything above 40 shows that they
  // count.
  EXPECT_GT(YuHunDataCenter::GetYuHunCount(), before + usual * times);
}
TEST(DispatchRooms, EveryDemandNeedsAHeroOfItsOwn) {
  // The answer holds one hero's index for each demand. Hero 0 with 50000 would satisfy both, but
  // the second demand has nobody else, so the first must take hero 1.
  EXPECT_EQ(WhoAnswers({30000, 50000}, {50000, 40000}), (std::vector{1, 0}));
  // The only hero serves the first demand; -1 marks the one left without anybody.
  EXPECT_EQ(WhoAnswers({30000, 30000}, {50000}), (std::vector{0, -1}));
  EXPECT_EQ(WhoAnswers({40000}, {30000, 60000, 40000}), (std::vector{2})) << "who has just enough";
  // Both rules must hold. 40000 and 50000 make 90000 and include a hero of 40000; two of 40000
  // make just 80000; three of 30000 reach the total, but none of them has 40000.
  elegyAutoHouseTemplateVO room{.totalStarNum = 90000, .heroStarNum = {40000}};
  EXPECT_TRUE(WillDo(room, {40000, 50000}));
  EXPECT_FALSE(WillDo(room, {40000, 40000}));
  EXPECT_FALSE(WillDo(room, {30000, 30000, 30000}));
}
