/*
 * Plays the weekly boss stage: swiping between levels, opening waves by victories, and the change
 * of the week. The shared highest data holds levels, scores and ranking as the server last told
 * them, so the tests read it anew after each wait. Victories are reported by hand rather than
 * fought. A second fixture publishes a boss model on a server of its own, so that the download can
 * be caught half done.
 */
#include "battle/level/level_manager_battle.h"
#include "pvp/highest/highest_panel.h"

#include <filesystem>

#include "battle/hud/result_panel.h"
#include "battle/ids.h"
#include "battle/level/level_tower_hero.h"
#include "battle/war_messages.h"
#include "core/localization.h"
#include "engine/files.h"
#include "engine/input.h"
#include "pvp/highest/highest_stage.h"
#include "pvp/highest/ids.h"
#include "resources/asset_bundle_loader.h"
#include "resources/resource_manager.h"
#include "servers/servers.h"
#include "staticdata/battle/models.h"
#include "tests/playing_duels.h"

using namespace WarhighestDataCenter;

namespace {
struct HighestPlaying : PlayingDuels {
  void SetUp() override {
    PlayingDuels::SetUp();
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
    Main::StartWarHighestBattleScene();
    Run(2);
    // The panels of this scene are looked up in the local manager, so it replaces the one set up
    // before.
    manager = UIPanelManagerLocal::instance;
    Touch({0, 0}, {0, 0});  // the boss in front
  }
  void Touch(glm::vec2 from, glm::vec2 to) {
    Input::PointerDown(Screen::ToPixel(from));
    // Two moves, at half way and at the end: from 200 to -200 the pointer passes 0. Equal ends
    // make it a plain tap.
    for (float share : {0.5f, 1.f}) {
      Input::PointerMove(Screen::ToPixel(glm::mix(from, to, share)));
      Run(0.04, 0.02);
    }
    Input::PointerUp(Screen::ToPixel(to));
    Run(1);
  }
  // Looked up anew on each call, because an answer may refill the levels; a reference kept over a
  // message could dangle.
  const std::vector<WarhighestWaveBean>& Waves() { return highest->levels.at(1).waves; }
  // For a wave that isn't open yet the battle isn't entered, so callers check which scene they are
  // in.
  void Fight(size_t wave) {
    highest->curEnterWaveData = Waves().at(wave);
    WarhighestCGMessage::CG_WarHighest_Start(1, Waves().at(wave).waveId, true);
    Run(0.3);
  }
};
}  // namespace

TEST_F(HighestPlaying, ASwipeTurnsTheStageToTheNextLevel) {
  ASSERT_EQ(highest->curEnterLevelID, 1);
  auto& boss = EnhanceShow::instance->stages[0];
  EXPECT_FALSE(boss->ActiveSelf()) << "the waves cover it";
  manager->TryGetPanel(UIPanelDefine::WarHighestChoosePanel)->CloseClick();
  Run(0.5);
  EXPECT_TRUE(boss->ActiveSelf());
  for (glm::vec2 behind : {glm::vec2(-205, 93), glm::vec2(175, 100)}) {
    Touch(behind, behind);
    EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::WarHighestChoosePanel)) << "only the boss in front can be chosen";
  }
  // A reference to the label's own text, so the checks below see it change.
  auto& shown = WarhighestPveUIpanel::instance->levelNameLabel->text;
  Touch({200, 0}, {-200, 10});
  EXPECT_EQ(shown, LevelName(2));
  Touch({0, -200}, {0, 200});
  EXPECT_EQ(shown, LevelName(2)) << "that was no swipe to the side";
  // The first swipe goes from level 2 back to 1, the second from 1 round to 7.
  for (int i = 0; i < 2; ++i) Touch({-200, 0}, {200, 0});
  EXPECT_EQ(shown, LevelName(7));
}

// With a boss whose model must be downloaded first.
struct LateBossPlaying : HighestPlaying {
  const std::string published = Files::Data() + "/published", late = published + "/assets/models/LateBoss.json";
  std::optional<Servers> resources;
  void SetUp() override {
    HighestPlaying::SetUp();
    manager->TryGetPanel(UIPanelDefine::WarHighestChoosePanel)->CloseClick();
    Run(0.5);
    std::filesystem::create_directories(published + "/assets/models");
    // A packaged model is published under the name LateBoss, so that asking for this name has to
    // fetch it from the server started below.
    std::filesystem::copy_file(Files::Package() + "/assets/models/Monster_20010.json", late,
                               std::filesystem::copy_options::overwrite_existing);
    resources.emplace(Servers::Options{.sample = published, .log = [](auto, auto) {}});
    Look();
  }
  void TearDown() override {
    // The file goes before Look, whose check then no longer finds it. The server in resources must
    // still be there for that check.
    std::filesystem::remove(late);
    Look();  // otherwise later tests would fetch it from this server
    HighestPlaying::TearDown();
  }
  void Look() {
    // CheckServer reports through the callback, which writes to this local, so Look may not return
    // before it has been called.
    bool isOver = false;
    ResourceManager::CheckServer(resources->AddressOf(Host::Resource), "WAN9", [&](int) { isOver = true; });
    while (!isOver) Run(0.05);
  }
};

TEST_F(LateBossPlaying, TheWayHomeDoesntWaitForBossesThatAreStillLoading) {
  bool hasCome = false;
  AssetBundleLoader::LoadAsset("LateBoss", [&](auto) { hasCome = true; });
  ASSERT_FALSE(AssetBundleLoader::IsLoadAssetOver());
  manager->TryGetPanel(UIPanelDefine::WarHighestPVEPanel)->CloseClick();
  Run(2);
  EXPECT_TRUE(Main::IsInCity());
  EXPECT_FALSE(hasCome);
}

// The lobby shows the levels that it knows, and again when the server has told them.
TEST_F(LateBossPlaying, ABossThatLoadsWhileTheLevelsAreToldAgainStandsThereOnce) {
  // The table hands out constant rows, but it is the table's own string that is swapped here.
  // Later tests share it, hence the restoring at the end.
  auto& model = const_cast<std::string&>(InstanceMarkTemplateVODataCenter::GetTemplateVO(20010)->hdAssetBundleName);
  auto before = std::exchange(model, "LateBoss");
  auto& place = EnhanceShow::instance->stages[0]->Children();
  size_t figures = place.size();
  for (int i = 0; i < 2; ++i) EnhanceShow::instance->ShowBosses();
  ASSERT_FALSE(AssetBundleLoader::IsLoadAssetOver());
  while (!AssetBundleLoader::IsLoadAssetOver()) Run(0.05);
  Run(0.1);
  // Two rounds were started while the model was loading; a figure from each would make one too
  // many, from neither one too few.
  EXPECT_EQ(place.size(), figures);
  model = before;
}

TEST_F(HighestPlaying, AVictoryScoresAndOpensTheNextWave) {
  EXPECT_TRUE(Screen::Save("build/gallery/highest_waves.png"));
  ASSERT_EQ(Waves().size(), 3u);
  EXPECT_EQ(Waves()[1].isOpen, 0);
  Fight(1);
  EXPECT_FALSE(Main::IsInWarHighestPveBattle()) << "it isn't open yet";
  Fight(0);
  ASSERT_TRUE(Main::IsInWarHighestPveBattle());
  CG_War_Report_Msg report{.ep = 20};
  report.warReportInfo.waveId = Waves()[0].waveId;
  LevelManagerBattle::battleSceneState = EBattleState::END;
  WarCGMessage::CG_War_Report(report, true);
  Run(0.3);
  ASSERT_GT(Waves()[0].score, 0);
  Run(6);
  auto* won = manager->TryGetPanel(UIPanelDefine::FbJieSuanUIpanel)->Owner().GetBelow<FbJieSuanWinUIPanel>();
  EXPECT_TRUE(won->jifengObj->ActiveSelf());
  EXPECT_EQ(won->lblJifen->text, std::to_string(Waves()[0].score));
  EXPECT_EQ(Waves()[1].isOpen, 1);
  EXPECT_EQ(highest->totalScore, Waves()[0].score);
  EXPECT_GT(highest->rank, 0);
}

TEST_F(HighestPlaying, TheMonstersGrowFromWaveToWave) {
  std::vector<int> strength;  // in hundredths of what the wave says
  // A copy, since starting the scenes may refill the levels during the loop.
  for (auto& wave : std::vector(Waves())) {
    highest->curEnterWaveData = wave;
    Main::StartWarHighestPVEScene(Challenge(), 1, wave.waveId);
    Run(3);
    // A whole percentage: a ratio 1.2 times the wave's own gives 120.
    strength.push_back(battleRun.enemyRatio.hp * 100 / BattleNormalSetVODataCenter::GetTemplateVO(wave.waveId)->hpRatio);
  }
  EXPECT_EQ(strength, (std::vector{100, 120, 150}));
}

// The lent heroes alone can be posted, and stand there again the next time.
TEST_F(HighestPlaying, OnlyLentHeroesFight) {
  auto fight = Challenge();
  auto heroes = fight.heroes();
  ASSERT_EQ(heroes.size(), 5u);
  fight.savePosts({{.key = heroes[2].xyKey, .coordId = 3}});
  Run(0.3);
  // Dropping the client's levels makes the answer to CG_WarHighest_Wave the source of the saved
  // posts. They come back under heroId, though they were sent with xyKey.
  highest->levels.clear();
  WarhighestCGMessage::CG_WarHighest_Wave(1, true);
  Run(0.3);
  ASSERT_EQ(fight.savedPosts()->size(), 1u);
  EXPECT_EQ(fight.savedPosts()->at(0).key, heroes[2].heroBean->heroId);
}

TEST_F(HighestPlaying, StartingALevelOfTheLastWeekShowsTheNewWeeksLevels) {
  Fight(0);
  CG_War_Report_Msg report{.ep = 20};
  report.warReportInfo.waveId = Waves()[0].waveId;
  LevelManagerBattle::battleSceneState = EBattleState::END;
  WarCGMessage::CG_War_Report(report, true);
  Run(0.3);
  ASSERT_EQ(Waves()[1].isOpen, 1);
  Playing::Run(7 * 24 * 3600, 3600);
  // The second wave was open last week. Asking to start it now brings the new week's data, where
  // it is closed again.
  WarhighestCGMessage::CG_WarHighest_Start(1, Waves()[1].waveId, true);
  Run(0.3);
  EXPECT_EQ(Waves()[1].isOpen, 0);
  EXPECT_EQ(GetWarhighestLevelDataByLevelID(1)->levelScore, 0);
}

// Levels open day by day, for everybody.
TEST_F(HighestPlaying, OnlyOpenLevelsCountForTheRanking) {
  constexpr int32_t mostOfLevel = 300 + 600 + 900;
  WarhighestCGMessage::CG_WarHighest_Rank(true);
  Run(0.3);
  // One level gives at most 1800 points, so with 3 open levels nobody may have more than 5400.
  auto open = std::ranges::count(GetCurweekend(), 1, &WarhighestBean::isOpen);
  ASSERT_FALSE(highest->warhighestRankList.empty());
  for (auto& one : highest->warhighestRankList) EXPECT_LE(one.score, open * mostOfLevel) << one.roleName;
}

TEST_F(HighestPlaying, AFightThatTheNewWeekEndsCountsForNeither) {
  Fight(0);
  // The week ends while the battle is still on, so the report that follows belongs to a fight of
  // the old week.
  Playing::Run(7 * 24 * 3600, 24 * 3600);
  CG_War_Report_Msg report{.ep = 20};
  report.warReportInfo.waveId = Waves()[0].waveId;
  LevelManagerBattle::battleSceneState = EBattleState::END;
  WarCGMessage::CG_War_Report(report, true);
  Run(0.3);
  ASSERT_TRUE(manager->IsPanelOpen(UIPanelDefine::FbJieSuanUIpanel));
  EXPECT_EQ(highest->totalScore, 0);
  Run(6);
  auto* won = manager->TryGetPanel(UIPanelDefine::FbJieSuanUIpanel)->Owner().GetBelow<FbJieSuanWinUIPanel>();
  EXPECT_FALSE(won->jifengObj->ActiveSelf()) << "no points are promised";
}
