// What the loading screen shows on the way, and how its bar moves.
#include "scene/loading_panel.h"

#include <gtest/gtest.h>

#include "core/localization.h"
#include "engine/frame.h"
#include "engine/screen.h"
#include "scene/game_state.h"
#include "ui/panel.h"

namespace {
// Each test gets a panel manager, a screen without a window and small tables. Rows 1 and 2 have no
// range of waves, 11 to 13 share mode 1 but not the range, and 21 is alone in mode 2.
struct LoadingPanelTest : testing::Test {
  void SetUp() override {
    ASSERT_TRUE(Screen::Open({.headless = true}));
    SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
    Table::Load({{"LoadingTipsTemplateVO", "ID,textureID,desID\n1,,Loading_Tip_1\n2,,Loading_Tip_2\n3,,Loading_Tip_3\n"},
                 {"LoadingShowTemplateVO",
                  "ID,tipID,advertisingID,weight,WaveMin,WaveMax,modeType\n"
                  "1,1,1,0,-1,-1,1\n2,2,1,0,-1,-1,1\n11,1,1,1,0,10,1\n12,2,1,3,0,10,1\n13,3,1,0,11,99,1\n21,3,1,5,0,99,2\n"},
                 {"TextureData", "textureID,textureName,bWhole\n1,Loading_TheFord,1\n"}});
  }
  void TearDown() override {
    // The states, the fight and highestWave are global, so they are put back for the tests that
    // follow.
    Main::curState = Main::prevState = Main::GS_NONE;
    Main::EndFight();
    UILoadingPanel::highestWave = [] { return 0; };
    Scene::Clear();
    Screen::Close();
    Table::Load({});
  }
  // Puts the game on its way between two states, shows the panel and reads the tip it chose. The
  // choice depends on globals that must be set before Show.
  std::string Tip(Main::GameState from, Main::GameState to, int wave = 0) {
    Main::prevState = from;
    Main::curState = to;
    Main::BeginFight({.waveID = wave});
    UILoadingPanel::Show(true);
    return Scene::FindComponent<UILoadingPanel>()->labelTip->text;
  }
};

TEST_F(LoadingPanelTest, ChoosesByTheWayAndTheProgress) {
  using namespace Main;
  auto tip = [](int number) { return NorvikLocalization::Get("Loading_Tip_" + std::to_string(number)); };
  EXPECT_EQ(Tip(GS_LOGIN, GS_BATTLE_PVE, 100001), tip(1));
  EXPECT_EQ(Tip(GS_BATTLE_PVE, GS_CITY, 100001), tip(2));
  EXPECT_EQ(Tip(GS_LEVELMAP, GS_CITY), tip(2)) << "over the map";
  EXPECT_EQ(Tip(GS_CITY, GS_BATTLE_PVP), tip(3));
  EXPECT_EQ(Tip(GS_BATTLE_PVP, GS_CITY), tip(3));
  std::map<std::string, int> seen;
  // At progress 0 rows 11 and 12 fit, with weights 1 and 3, so tip 2 is due in 3 of 4 cases, 300
  // of 400. The spread is about 9, which makes 50 a wide margin.
  for (int i = 0; i < 400; ++i) ++seen[Tip(GS_CITY, GS_CLUB)];
  EXPECT_EQ(seen.size(), 2u);
  EXPECT_NEAR(seen[tip(2)], 300, 50) << "three times as heavy";
  // Progress 20 lies in the range 11 to 99 of row 13 alone, so it is chosen although its weight is
  // 0.
  UILoadingPanel::highestWave = [] { return 20; };
  EXPECT_EQ(Tip(GS_CITY, GS_CLUB), tip(3)) << "alone, whatever its weight";
}

TEST_F(LoadingPanelTest, BarOnlyMovesOn) {
  UILoadingPanel::Show(false);
  auto& bar = *Scene::FindComponent<UILoadingPanel>()->progressBar;
  Frame::Step(0.1);
  UILoadingPanel::UpdateLoadingPercent(35, 35);
  // The 20 is behind the 35 already shown, so the bar stays there and then creeps to the new goal
  // of 40 over the next frames.
  UILoadingPanel::UpdateLoadingPercent(20, 40);
  EXPECT_FLOAT_EQ(bar.value, 0.35f);
  for (int i = 0; i < 9; ++i) Frame::Step(0.1);
  EXPECT_FLOAT_EQ(bar.value, 0.4f);
  UILoadingPanel::ShowDownload(5, 10);
  EXPECT_FLOAT_EQ(bar.value, 0.5f);
  UILoadingPanel::SetLoadingPercent(6);
  EXPECT_FLOAT_EQ(bar.value, 0);
}
}  // namespace
