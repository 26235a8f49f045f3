/*
 * Checks how a camera is fitted to the background and the shape of the screen. Each test opens a
 * screen without a window, puts a LevelInfo into the scene, and adds the adaption to an object
 * that is still inactive. Activating it and stepping a frame applies the fit, so the scene type
 * has to be set before. Sizes are half heights, as usual for an orthographic camera.
 */
#include "scene/screen_adaption.h"

#include <gtest/gtest.h>

#include "engine/frame.h"

namespace {
struct ScreenAdaptionTest : testing::Test {
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
  }
};

TEST_F(ScreenAdaptionTest, ACameraSeesWhatItsSceneAsksFor) {
  // The background is 2048 by 1536. At 2400 by 1080 its width decides: 1024 * 1080 / 2400 = 460.8,
  // and y = 460.8 - 768 = -307.2 sets the lower edges together. The UI row keeps the 100 the
  // camera began with.
  struct {
    EmSceneType type;
    int width, height;
    float size, y;
  } cases[] = {{EmSceneType::MainCity, 1920, 1080, 540, -228},
               {EmSceneType::PVEBattle, 1024, 768, 768, 0},
               {EmSceneType::PVPBattle, 1920, 1080, 576, 0},
               {EmSceneType::Login, 1920, 1080, 576, -192},
               {EmSceneType::Club, 1024, 768, 384, 0},
               {EmSceneType::NoBlack, 1024, 768, 768, 0},
               {EmSceneType::NoBlack, 2400, 1080, 460.8f, -307.2f},
               {EmSceneType::UI, 1920, 1080, 100, 0}};
  for (auto& one : cases) {
    Screen::Open({.width = one.width, .height = one.height, .headless = true});
    SceneObject::Create("scene")->Add<LevelInfo>()->backgroundSize = {2048, 1536};
    auto* eye = SceneObject::Create("eye", nullptr, true);
    eye->Add<Camera>()->orthographicSize = 100;
    eye->Add<ScreenAdaption>()->sceneType = one.type;
    eye->SetActive(true);
    Frame::Step(0.03);
    EXPECT_NEAR(eye->Get<Camera>()->orthographicSize, one.size, 0.1f) << static_cast<int>(one.type) << " " << one.width;
    EXPECT_NEAR(eye->position.y, one.y, 0.1f) << static_cast<int>(one.type) << " " << one.width;
    // The next case brings its own background and camera, so those of this one have to go.
    Scene::Clear();
  }
}

TEST_F(ScreenAdaptionTest, ADuelIsSeenFromSideToSide) {
  auto fromMiddle = [](int width, int height) {  // of somebody who stands aside, in halves of the screen
    Screen::Open({.width = width, .height = height, .headless = true});
    SceneObject::Create("scene")->Add<LevelInfo>();
    auto* eye = SceneObject::Create("eye", nullptr, true);
    auto* camera = eye->Add<Camera>();
    eye->Add<ScreenAdaption>()->sceneType = EmSceneType::PVPBattle;
    eye->SetActive(true);
    Frame::Step(0.03);
    float x = camera->WorldToScreen({500, 0, 1000}).x / (Screen::Size().x / 2);
    Scene::Clear();
    return x;
  };
  // A screen of 4:3 and one of 16:9 must show the fighter equally far from the middle, so neither
  // player sees more to the side.
  EXPECT_NEAR(fromMiddle(1024, 768), fromMiddle(1920, 1080), 0.001f);
}

TEST_F(ScreenAdaptionTest, TheCityIsDrawnNearerAndThenAsItIs) {
  Screen::Open({.width = 1920, .height = 1080, .headless = true});
  auto* scene = SceneObject::Create("scene", nullptr, true);
  scene->Add<LevelInfo>();
  auto* fits = scene->Add<ScreenAdaption>();
  fits->sceneType = EmSceneType::MainCity;
  fits->startCameraFocus = 0.5f;
  scene->SetActive(true);
  Frame::Step(0.03);
  EXPECT_FLOAT_EQ(scene->scale.y, 1);
  fits->PlayFocusAnimation();
  Frame::Step(0.03);
  // A focus of 0.5 starts the city at about twice its size, and one frame later it has hardly
  // shrunk.
  EXPECT_GT(scene->scale.y, 1.8f);
  // These are 12 seconds by the steps, yet the city is still on its way, so a step of 0.5 can't be
  // counted in full. Three more bring it to exactly 1.
  for (int i = 0; i < 24; ++i) Frame::Step(0.5);  // a slow frame counts little
  EXPECT_GT(scene->scale.y, 1);
  for (int i = 0; i < 3; ++i) Frame::Step(0.5);
  EXPECT_FLOAT_EQ(scene->scale.y, 1);
}
}  // namespace
