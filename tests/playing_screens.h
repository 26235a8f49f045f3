#pragma once
#include "core/per_player.h"
#include "engine/assets/assets.h"
#include "engine/screen.h"
#include "hero/lineup/lineup_messages.h"
#include "net/data_bus.h"
#include "net/system_module.h"
#include "player/role_messages.h"
#include "staticdata/table.h"
#include "tests/playing.h"
#include "ui/panel.h"

// A new player of the sample world, with the game's own screens.
struct PlayingScreens : Playing {
  UIPanelManagerLocal* manager = nullptr;

  void SetUp() override {
    Table::LoadAll("sample/tables");
    Assets::Mount("sample/templates", "PanelPrefab");
    Session::Leave();
    Playing::SetUp();
    RoleCGMessage::CG_Loading_Role(true);
    Run(0.5);
    LineupCGMessage::CG_Show_Arena_Embattle(true);  // as the city does
    Run(0.5);
    ASSERT_TRUE(Screen::Open({.headless = true}));
    SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
    manager = SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
  }
  void TearDown() override {
    Scene::Clear();
    Session::Leave();
    Screen::Close();
    Assets::Unmount("sample/templates");
    Playing::TearDown();
  }
  void Run(double seconds, double step = 0.05) {  // with the news that the start-up hands out each frame
    for (; seconds > step / 5; seconds -= step) {
      Playing::Run(step, step);
      DynamicDataCenter::Update();
    }
  }
  void TakeNews() {  // they come with the answer to any request
    SystemCGMessage::CG_Sys_GetTime(false);
    Run(0.5);
  }
  template <class T>
  T* Open(const char* id, const Args& args = {}) {
    return OpenPanel(id, args)->Owner().template Get<T>();
  }
};
