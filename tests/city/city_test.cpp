#include "city/scene_ui_panel.h"
#include "core/per_player.h"
#include "engine/assets/assets.h"
#include "engine/assets/templates.h"
#include "player/functions.h"
#include "player/role_messages.h"
#include "scene/background_drag.h"
#include "scene/game_state.h"
#include "scene/level_manager.h"
#include "staticdata/table.h"
#include "tests/playing.h"

namespace {
struct City : Playing {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    Assets::Mount("sample/templates", "PanelPrefab");
    Session::Leave();
    Playing::SetUp();
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    ASSERT_TRUE(Screen::Open({.width = 1920, .height = 1080, .headless = true}));
    SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
    manager = SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
    ASSERT_TRUE(Templates::Instantiate("Scenes/City", nullptr));
    Main::ChangeGameState(Main::GS_CITY);
    Main::CreateLevelManager();
    Main::GetLevelManager()->StartLevel();
    Run(0.5);
    camera = UIScreenBackgroundDrag::instance;
  }
  void TearDown() override {
    Main::curState = Main::prevState = Main::GS_NONE;
    Scene::Clear();
    Screen::Close();
    Assets::Unmount("sample/templates");
    Playing::TearDown();
  }
  void Run(double seconds, double step = 0.05) {  // with the news that the start-up hands out each frame
    for (; seconds > step / 2; seconds -= step) Playing::Run(step, step), DynamicDataCenter::Update();
  }
  void Click(const SceneObject& object) {
    auto at = Screen::ToPixel(glm::vec2(object.WorldPosition()));
    Input::PointerDown(at);
    Run(0.1);
    Input::PointerUp(at);
    Run(0.5);
  }
  void Drag(glm::vec2 by) {
    auto from = Screen::ToPixel({0, -370});
    Input::PointerDown(from);
    for (float share : {0.5f, 1.f}) Input::PointerMove(from + by * share), Run(0.02, 0.02);
    Input::PointerUp(from + by);
  }
  UIPanelManagerLocal* manager;
  Handle<UIScreenBackgroundDrag> camera;
};

TEST_F(City, ABuildingAndItsLabelLeadToAScreenOnceItsFunctionIsOpen) {
  constexpr int tavern = 179;
  auto* building = LevelInfo::instance->GetBuildingByFunctionID(tavern);
  auto* label = SceneUIPanel::instance->GetBuilding(tavern);
  EXPECT_TRUE(label->lockSprite->Owner().Active());
  Click(building->Owner());
  EXPECT_FALSE(manager->IsPanelOpen(UIPanelDefine::TavernQuestPanel));

  RoleDataCenter::OnNewFunctionOpened({tavern});
  Run(0.5);
  EXPECT_FALSE(label->lockSprite->Owner().Active());
  for (auto* touched : {&building->Owner(), &label->Owner()}) {
    Click(*touched);
    EXPECT_TRUE(manager->IsPanelOpen(UIPanelDefine::TavernQuestPanel));
    manager->ClosePanel(UIPanelDefine::TavernQuestPanel);
  }
}

TEST_F(City, IsDraggedWithMomentumUpToItsEdges) {
  auto* sky = LevelInfo::instance->Layers().front();
  Drag({-200, 0});
  EXPECT_FLOAT_EQ(camera->CameraPos().x, 200);
  Run(1, 0.02);
  float glided = camera->CameraPos().x;
  EXPECT_GT(glided, 250);
  Run(1);
  EXPECT_FLOAT_EQ(camera->CameraPos().x, glided);

  for (int i = 0; i < 3; ++i) Drag({-900, 300}), Run(1);
  float end = (LevelInfo::instance->Background().x - 1920) / 2;
  EXPECT_EQ(camera->CameraPos(), glm::vec2(end, 0));
  EXPECT_FLOAT_EQ(sky->Owner().WorldPosition().x, end * (sky->moveFactor - 1)) << "what is far away hardly moves";

  camera->MoveTo({-100, 0});
  Run(0.5, 0.02);
  EXPECT_GT(end - camera->CameraPos().x, (end + 100) / 2) << "it slows down";
  Drag({300, 0});
  Run(0.6, 0.02);
  EXPECT_NEAR(camera->CameraPos().x, -100, 0.01);
}

TEST_F(City, IsFoundAsItWasLeft) {
  camera->SetCameraPos({321, 0});
  Main::ChangeGameState(Main::GS_BATTLE_PVE);
  camera->SetCameraPos({0, 0});
  Main::ChangeGameState(Main::GS_CITY);
  Main::GetLevelManager()->StartLevel();
  EXPECT_EQ(camera->CameraPos(), glm::vec2(321, 0));
}
}  // namespace
