// A player's whole day, as it is when nobody watches.
#include <set>

#include "app/return_to_login.h"
#include "city/function_button.h"
#include "engine/scene_object.h"
#include "net/server_time.h"
#include "player/role_data_center.h"
#include "servers/game.h"
#include "tests/app/memory.h"
#include "tests/app/whole_game.h"
#include "ui/ids.h"

namespace {
struct Day : WholeGame {
  static constexpr int64_t midnight = 1'699'920'000'000, hour = 3'600'000;
  std::map<std::string, int> errors;
  int listener = 0;
  void SetUp() override {
    WholeGame::SetUp();
    listener = Log::AddReceiver([this](Severity severity, std::string_view text) {
      if (severity == Severity::Error) ++errors[std::string(text)];
    });
    servers.SetTime(midnight + 5 * hour + 60'000);
    Game::Start(settings);
    Run();
  }
  void TearDown() override {
    Log::RemoveReceiver(listener);
    WholeGame::TearDown();
  }
  void Pass(double seconds, double step) {
    for (; seconds > 0; seconds -= step) {
      while (Web::OnTheWay() > servers.Held()) Web::Wait(0.001);
      Frame::Step(step);
      servers.SetTime(SystemDataCenter::Now());
    }
  }
  // Whatever the city's buttons open.
  void UseEverything() {
    std::set<int> used;
    auto next = [&]() -> FunctionBtnCtrl* {
      auto buttons = UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::MainCityPanel)->Owner().AllBelow<FunctionBtnCtrl>();
      auto at = std::ranges::find_if(buttons, [&](auto* one) { return one->IsEnabled() && used.insert(one->functionID).second; });
      return at == buttons.end() ? nullptr : *at;
    };
    while (auto* button = next()) {
      button->OnClick();
      Pass(2, 0.1);
      if (Main::curState != Main::GS_CITY) {
        Main::StartCityScene();
        RunUntil([&] { return IsOpen(UIPanelDefine::MainCityPanel) && !LoadingManager::IsLoading(); });
      }
      for (auto* panel : UIPanelManagerLocal::instance->OpenPanels())
        if (panel->_panelID != UIPanelDefine::MainCityPanel) panel->ClosePanel();
      Pass(0.5, 0.1);
    }
  }
};
}  // namespace

TEST_F(Day, ADayOfPlayLeavesNoMemoryAndNoErrors) {
  LogIn("sigrid");
  servers.As(NetService::uniqueId, [] { Me().Get<RoleInfoBean>().lv = 60; });  // nearly everything is open
  Main::ReturnTOLogin(true, true);
  Run();
  errors.clear();
  // In the first hours events begin whose screens are then seen for the first time.
  size_t early = 0;
  for (int passed = 0; passed < 25; ++passed) {  // at five in the morning he is led back to the login
    if (Main::curState == Main::GS_LOGIN) LogIn("sigrid");
    UseEverything();
    Pass(3600 - static_cast<double>(SystemDataCenter::Now() % hour) / 1000, 0.5);
    if (passed == 2) early = InUse();
  }
  EXPECT_LT(InUse(), early + early / 50);
  for (auto& [text, times] : errors) ADD_FAILURE() << times << " x " << text;
}
