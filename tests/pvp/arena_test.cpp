#include "servers/pvp/arena.h"
#include "battle/duel/pvp_data_center.h"
#include "core/format.h"
#include "core/localization.h"
#include "guidance/dialogue/dialogue_logic.h"
#include "guidance/tasks/task_data_center.h"
#include "hero/lineup/my_formation.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "pve/ids.h"
#include "pvp/arena/arena_panel.h"
#include "pvp/arena/ids.h"
#include "pvp/arena/lineup_panel.h"
#include "pvp/ids.h"
#include "scene/game_state.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "tests/changed_table.h"
#include "tests/playing_duels.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/purse.h"

namespace {
struct ArenaPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    servers.As(player, [] {
      for (int hero : {10050, 10060}) Give({ItemKinds::Hero, hero, 1});
      Me().Get<RoleInfoBean>().lv = 12;
    });
    ArenaDataCenter::RequestArenaList(true);
    Run(0.5);
  }
  static void Shot(const char* name) { Screen::Save(Str("build/gallery/arena_", name, ".png")); }
};

// After a defeat the player has to wait.
TEST_F(ArenaPlaying, AWinnerTakesTheRankOfTheBeatenPlayer) {
  using namespace ArenaDataCenter;
  int before = GetMyRank();
  ASSERT_GT(before, 20);
  UIPanelManagerGlobal::instance->ClearPanel(false);
  auto* panel = Open<ArenaPanel>(UIPanelDefine::ArenaPanel);
  Run(0.5);
  Shot("new");
  manager->ClosePanel(UIPanelDefine::ArenaGoInHigherArenaPanel);
  Run(0.3);
  Shot("panel");
  EXPECT_EQ(panel->rankLabel->text, std::to_string(before));
  auto& list = arena->arenaInfoList;
  auto rival = *std::prev(std::ranges::find(list, before, &ArenaInfo::rank));
  Challenge(rival);
  RequestArenaList(true);
  Run(1);
  ASSERT_FALSE(PvpDataCenter::duel->pvpBattleList.empty());
  if (PvpDataCenter::IsWon()) {
    EXPECT_EQ(GetMyRank(), rival.rank);
    EXPECT_EQ(arena->rankUp, before - rival.rank);
    EXPECT_EQ(LoseCdLeft(), 0);
  } else {
    EXPECT_EQ(GetMyRank(), before);
    EXPECT_GT(LoseCdLeft(), 0);
  }
  constexpr int fightInTheArena = 4;
  auto& today = DailyTaskDatacenter::GetDailyTaskList();
  auto task = std::ranges::find(today, fightInTheArena, [](auto& one) { return one.tmpl->id; });
  ASSERT_NE(task, today.end());
  EXPECT_EQ(task->GetTaskStatus(), DailyTaskData::finished) << "whoever won";
}

// The player hears of his new place when he comes back, and may have fought elsewhere meanwhile.
TEST_F(ArenaPlaying, TheArenasRankUpWindowNamesTheBeatenRivalAfterOtherDuels) {
  using namespace ArenaDataCenter;
  servers.As(player, [] {
    for (auto& hero : Me().Get<OwnedHeroes>().heroes) hero.lv = 60;
  });
  auto rival = *std::prev(std::ranges::find(arena->arenaInfoList, GetMyRank(), &ArenaInfo::rank));
  Challenge(rival);
  Run(1);
  PvpDataCenter::duel->rightInfo.name = "somebody else";
  Main::ChangeGameState(Main::GS_CITY);
  ArenaDataCenter::Open();
  Run(1);
  auto* panel = manager->TryGetPanel(UIPanelDefine::ArenaRankUpPanel);
  ASSERT_TRUE(panel);
  auto names = panel->Owner().AllBelow<Label>();
  EXPECT_TRUE(std::ranges::any_of(names, [&](auto& label) { return label->text == rival.name; }));
}

TEST_F(ArenaPlaying, ANewLevelIsntToldOnTheWayHome) {
  servers.As(player, [] {
    auto& role = Me().Get<RoleInfoBean>();
    role.curExp = PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv)->exp - 1;
    Me().Get<RoleWarBean>().maxWave = 10203;  // where levels have begun to come slowly
  });
  int level = RoleDataCenter::Info().lv;
  ArenaDataCenter::Challenge(ArenaDataCenter::arena->arenaInfoList[0]);
  for (int i = 0; i < 100 && (!Main::IsInPvpBattle() || LoadingManager::IsLoading()); ++i) Run(0.2);
  ASSERT_TRUE(Main::IsInPvpBattle());
  Main::LeaveFight();
  for (int i = 0; i < 100 && (Main::IsInPvpBattle() || LoadingManager::IsLoading()); ++i) Run(0.2);
  EXPECT_GT(RoleDataCenter::Info().lv, level);
  EXPECT_FALSE(RoleDataCenter::role->isShowLevelUpPanel);
}

// At the end of a scene all screens are closed once more. A reward that comes meanwhile waits for the next opening.
TEST_F(ArenaPlaying, TheRewardForANewBestRankShowsAfterTheRankUpWindow) {
  using namespace ArenaDataCenter;
  arena->breakRecordAward = {.rank = 40, .upRank = 9, .diamond = 15};
  OpenPanel(UIPanelDefine::ArenaRankUpPanel, 9);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::ArenaRankUpPanel);
  auto& rewards = *UIPanelManagerGlobal::instance;
  EXPECT_TRUE(rewards.IsPanelOpen(UIPanelDefine::CommonRewardPanel));
  rewards.ClosePanel(UIPanelDefine::CommonRewardPanel);
  arena->breakRecordAward = {.rank = 30, .upRank = 10, .diamond = 25};
  UIPanelManagerLocal::Release();
  EXPECT_FALSE(rewards.IsPanelOpen(UIPanelDefine::CommonRewardPanel));
  EXPECT_TRUE(arena->breakRecordAward);
}

// What is in the way of a fight is told in this order, and nothing is asked of the server.
TEST_F(ArenaPlaying, NobodyFightsWhoRestsOrIsTiredOrHasNoLineUp) {
  using namespace ArenaDataCenter;
  OpenPanel(UIPanelDefine::ArenaPanel);
  Run(0.5);
  manager->ClosePanel(UIPanelDefine::ArenaGoInHigherArenaPanel);
  auto rival = *std::ranges::find_if(arena->arenaInfoList, [](auto& one) { return one.rank < GetMyRank(); });
  auto own = *std::ranges::find(arena->arenaInfoList, Session::roleKey, &ArenaInfo::roleKey);
  auto isRefused = [&](const ArenaInfo& who) {
    Challenge(who);
    Run(0.5);
    return PvpDataCenter::duel->pvpBattleList.empty();
  };
  auto energy = [&](int count) {
    servers.As(player, [=] {
      for (bool has = true; has;) has = Pay({ItemKinds::Energy, 0, 1});
      if (count > 0) Give({ItemKinds::Energy, 0, count});
    });
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.3);
  };
  energy(0);
  arena->rest = 60'000;
  EXPECT_TRUE(isRefused(rival));
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::StrengthEnergyBuyPanel)) << "he has to rest first";
  arena->rest = 0;
  EXPECT_TRUE(isRefused(own));
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::StrengthEnergyBuyPanel)) << "nobody fights himself";
  EXPECT_TRUE(isRefused(rival));
  EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::StrengthEnergyBuyPanel));
  manager->ClosePanel(UIPanelDefine::StrengthEnergyBuyPanel);
  energy(100);
  auto lineUp = std::exchange(GetMyFormation(), {});
  EXPECT_TRUE(isRefused(rival));
  GetMyFormation() = lineUp;
  EXPECT_FALSE(isRefused(rival));
}
TEST_F(ArenaPlaying, FiveFightsEndWithTheEnergy) {
  servers.As(player, [] {
    for (bool has = true; has;) has = Pay({ItemKinds::Energy, 0, 1});
    Give({ItemKinds::Energy, 0, 3 * StaticDataCenter::GetConstVO()->role.energyConsumption});
  });
  servers.As(player, [] {
    auto& places = RingOrder(StandingInArena().ring);
    constexpr size_t inTheMiddle = 40;
    std::swap(*std::ranges::find(places, int64_t{Me().id}), places[inTheMiddle]);
  });
  using namespace ArenaDataCenter;
  RoleCGMessage::CG_Loading_Role(true);
  RequestArenaList(true);
  Run(0.5);
  UIPanelManagerGlobal::instance->ClearPanel(false);
  OpenPanel(UIPanelDefine::ArenaPanel);
  Run(0.5);
  for (auto* news : {UIPanelDefine::ArenaGoInHigherArenaPanel, UIPanelDefine::ArenaRankUpPanel}) manager->ClosePanel(news);
  auto& players = arena->arenaInfoList;
  auto behind = std::ranges::find_if(players, [](auto& one) { return one.rank > GetMyRank(); }) - players.begin();
  Touch(*this, Str("click City/ArenaPanel/playerGrid/", behind, "/fiveTimesBtn\nseconds 1"));
  auto* result = manager->TryGetPanel("City/ArenaChallenge5TimesResultpanel");
  ASSERT_TRUE(result);
  auto& text = result->Owner().Descendant("labelResult")->Get<Label>()->text;
  std::set<std::string> threeFights;
  for (int won = 0; won <= 3; ++won) threeFights.insert(NorvikLocalization::Get("Arena_Challenge5TimesResult2", 3, won, 3 - won));
  EXPECT_TRUE(threeFights.contains(text)) << text;
  EXPECT_EQ(RoleDataCenter::GetMoneyNum(ItemKinds::Energy), 0);
}

TEST_F(ArenaPlaying, TheBestAreWorshippedOnceADay) {
  using namespace ArenaDataCenter;
  int64_t gold = RoleDataCenter::role->roleInfoData.roleResBean.gold;
  Worship(3);
  Run(0.3);
  EXPECT_EQ(RoleDataCenter::role->roleInfoData.roleResBean.gold, gold + 5000);
  EXPECT_FALSE(CanWorship(3));
  Worship(3);
  Worship(0);
  Run(0.3);
  EXPECT_EQ(RoleDataCenter::role->roleInfoData.roleResBean.gold, gold + 50000);
  auto third = [] { return std::ranges::find(arena->arenaInfoList, 3, &ArenaInfo::rank)->worshipNum; };
  int told = third();
  EXPECT_GT(told, 0);
  arena->arenaInfoList.clear();
  ArenaCGMessage::CG_Show_Arena(true);
  Run(0.3);
  EXPECT_EQ(arena->warshipList.size(), 10u);
  EXPECT_EQ(third(), told) << "the server remembers whom";
}

TEST_F(ArenaPlaying, OtherRivalsCanBeAskedForAgainAndAgain) {
  auto& button = *Open<ArenaPanel>(UIPanelDefine::ArenaPanel)->refreshBtn;
  Run(0.5);
  for (int i = 0; i < 2; ++i) {
    ASSERT_TRUE(button.isEnabled());
    ArenaDataCenter::Refresh();
    Run(1);
    EXPECT_FALSE(button.isEnabled());
    Run(6, 0.2);
  }
  EXPECT_TRUE(button.isEnabled());
}

TEST_F(ArenaPlaying, TheWelcomeWaitsUntilTheArenaWasExplained) {
  constexpr int explanation = 9412;
  auto isWelcomed = [&] { return manager->IsPanelOpen(UIPanelDefine::ArenaGoInHigherArenaPanel); };
  Open<ArenaPanel>(UIPanelDefine::ArenaPanel);
  DialogueLogic::PlayDialog(explanation, false);  // as the guide does at once
  Run(1);
  EXPECT_FALSE(isWelcomed());
  while (DialogueLogic::IsPlaying()) Touch(*this, "click Global/DialoguePanel/OnWordsClicked\nseconds 0.5");
  EXPECT_TRUE(isWelcomed());
}

// A player who declines is asked again with the next list, and can still change his mind.
TEST_F(ArenaPlaying, TheBestPlayersMayMoveUpToTheNextArena) {
  using namespace ArenaDataCenter;
  constexpr int lowest = 12;
  servers.As(player, [] {
    auto& order = RingOrder(lowest);
    std::swap(order[0], *std::ranges::find(order, Me().id));
  });
  auto isOffered = [&] { return manager->IsPanelOpen(UIPanelDefine::ArenaGoInHigherArenaPanel); };
  ArenaDataCenter::Open();
  Run(1);
  Touch(*this, "click City/ArenaRankUpPanel/CloseClick\nseconds 1\nclick City/ArenaGoInHigherArenaPanel/CloseClick\nseconds 1");
  Shot("offer");
  RequestArenaList(true);  // as whoever opens the arena again does; the news comes while he reads
  Run(0.5);
  Touch(*this, "click City/ArenaGoInHigherArenaPanel/OnLeaveClicked\nseconds 1");
  EXPECT_FALSE(isOffered());
  Touch(*this, "click City/ArenaPanel/OnRefreshClicked\nseconds 1");
  EXPECT_FALSE(isOffered()) << "he has said no";
  Shot("declined");
  Touch(*this,
        "click City/ArenaPanel/OnHigherArenaClicked\nseconds 1\nclick City/ArenaGoInHigherArenaPanel/OnEnterClicked\nseconds 2");
  EXPECT_EQ(arena->arenaLv, lowest + 1);
  EXPECT_EQ(RoleDataCenter::War().rankLv, 2) << "the rankings are those of his league";
  EXPECT_TRUE(isOffered()) << "he is welcomed there";
  EXPECT_EQ(manager->TryGetPanel(UIPanelDefine::ArenaPanel)->money.at(2).type, ItemKinds::MiddleHonor)
      << "the purse counts what is won there";
  Shot("next");
}

// Some tables have one prize for the first three ranks instead of one for each.
TEST_F(ArenaPlaying, ARankWithTheFirstRanksPrizeIsShownNoBetterOne) {
  LoadChanged("ArenaRewardTemplateVO", {{"1,1,1,,7,7,400,1,1,40000,", "1,1,3,,7,7,400,0,0,0,"}});
  servers.As(player, [] {
    auto& order = RingOrder(12);
    std::swap(order[1], *std::ranges::find(order, Me().id));
  });
  ArenaDataCenter::RequestArenaList(true);
  Run(0.5);
  auto* panel = Open<ArenaPanel>(UIPanelDefine::ArenaPanel);
  ASSERT_EQ(ArenaDataCenter::GetMyRank(), 2);
  EXPECT_FALSE(panel->nextGroup->ActiveSelf());
  EXPECT_TRUE(panel->awards[0]->Owner().ActiveSelf());
  EXPECT_FALSE(panel->awards[1]->Owner().ActiveSelf());
}

TEST_F(ArenaPlaying, APlaceThatWasWonShowsThoughTheServerRefusesItAtFirst) {
  servers.As(player, [] {
    auto& order = RingOrder(12);
    std::swap(order[4], *std::ranges::find(order, Me().id));
  });
  servers.Refuse(1);
  ArenaDataCenter::AskForList(false);  // as after each duel
  Run(0.5);
  servers.Refuse(0);
  Run(10);
  EXPECT_EQ(ArenaDataCenter::GetMyRank(), 5);
}
TEST_F(ArenaPlaying, TheLineUpIsThereOnceTheServerTellsIt) {
  Session::Leave();
  LogIn();
  RoleCGMessage::CG_Loading_Role(true);
  Run(0.5);
  servers.Refuse(1);
  auto* panel = Open<ArenaLineUpPanel>(UIPanelDefine::ArenaLineUpPanel);
  Run(0.5);
  auto whenEmpty = panel->totalCount->text;
  servers.Refuse(0);
  Run(10);
  EXPECT_NE(panel->totalCount->text, whenEmpty);
  EXPECT_TRUE(ArenaDataCenter::HasHeroInFormation());
}

// An arranged line-up counts once it is saved, and its heroes move up to the first slots.
TEST_F(ArenaPlaying, TheLineUpIsArranged) {
  auto* panel = Open<ArenaLineUpPanel>(UIPanelDefine::ArenaLineUpPanel);
  Run(0.5);
  Shot("lineup");
  auto before = ArenaDataCenter::GetMyFormation();
  ASSERT_GT(before.size(), 1u);
  panel->Call("OnRemoveAllBtnClicked");
  panel->OnSaveBtnClicked();
  EXPECT_EQ(ArenaDataCenter::GetMyFormation().size(), before.size());
  panel->OnAutomaticSelectBtnClicked();
  panel->Call("OnHeroUpItemClicked", Store(panel->Owner().GetBelow<ArenaUpHeroItemCtrl>()));
  panel->OnSaveBtnClicked();
  Run(0.3);
  auto& now = ArenaDataCenter::GetMyFormation();
  ASSERT_FALSE(now.empty());
  EXPECT_EQ(now[0].index, 1);
  servers.As(player, [&] { EXPECT_EQ(LineUpOf(Me()).size(), now.size()); });
}
}  // namespace
