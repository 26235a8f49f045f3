// From the start to the login, with servers that answer, refuse, fall silent and come back.
#include <gtest/gtest.h>

#include "app/download_manager.h"
#include "app/game.h"
#include "core/localization.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/screen.h"
#include "engine/web.h"
#include "scene/game_state.h"
#include "scene/loading_panel.h"
#include "servers/servers.h"
#include "ui/message_box.h"

namespace {
struct StartTest : testing::Test {
  Servers servers{{.log = [](auto, auto) {}}};

  void SetUp() override {
    ASSERT_TRUE(Screen::Open({.headless = true}));
    Main::curState = Main::GS_NONE;
    WriteSettings("center.py");
  }
  void TearDown() override {
    Scene::Clear();
    Screen::Close();
    DownloadManager::state = DownloadManager::STATE_NONE;
    Main::curState = Main::GS_NONE;
  }
  void WriteSettings(const std::string& page) {
    Files::Write(settings, Str("settingID = none\nbranchNumber = SAMPLE\nshowServerList = true\ncenterServerAddress = ",
                               servers.AddressOf(Host::Center), '/', page, "?clientBatch={0}&gameCode={1}&safeMd5={2}\n"));
  }
  std::string settings = Files::Data() + "/Setting.txt";

  UILogPanel* Box() {
    auto* box = Scene::FindComponent<UILogPanel>();
    return box && box->isUIActive() ? box : nullptr;
  }
  // Until the login is there or the player is asked something.
  void Run() {
    for (int frames = 0; frames < 300; ++frames) {
      while (Web::OnTheWay() > 0) Web::Wait(0.001);
      Frame::Step(0.03);
      if (Box() || (Main::curState == Main::GS_LOGIN && !UILoadingPanel::IsShown())) return;
    }
    FAIL() << "it goes neither on nor back, in state " << DownloadManager::state;
  }
  void Retry() {
    ASSERT_TRUE(Box());
    Box()->logPanelType01->Sure();
    Run();
  }
};

TEST_F(StartTest, TriesAgainWhateverWasWrong) {
  struct Mishap {
    const char *page, *answer, *text;
  };
  servers.Close(Host::Center);
  Game::Start(settings);
  Run();
  ASSERT_TRUE(Box());
  EXPECT_EQ(Box()->logPanelType01->logText->text, NorvikLocalization::GetGULK("InternetDisable"));
  EXPECT_EQ(Box()->logPanelType01->CancelBtnLabel->text, NorvikLocalization::GetGULK("Quit"));
  servers.Open(Host::Center);

  for (auto [page, answer, text] : {Mishap{"center.py", "100;http://half", "InternetDisable"},
                                    {"clientGameServerData.py", "203", "ClientBatchInvalid_noserverlist"},
                                    {"clientGameServerData.py", "<html>", "ClientBatchInvalid_other"}}) {
    servers.Show(page, answer);
    Retry();
    ASSERT_TRUE(Box()) << answer;
    EXPECT_TRUE(Box()->logPanelType01->logText->text.starts_with(NorvikLocalization::GetGULK(text))) << answer;
    servers.Show(page, "");
  }
  Retry();
  EXPECT_FALSE(Box());
  EXPECT_EQ(Main::curState, Main::GS_LOGIN);
  EXPECT_EQ(DownloadManager::setting.settingID, 1);
}

TEST_F(StartTest, EndsWhenThisClientIsNoLongerKnown) {
  servers.Show("center.py", "102");
  Game::Start(settings);
  Run();
  ASSERT_TRUE(Box());
  EXPECT_EQ(DownloadManager::state, DownloadManager::STATE_ERROR);
  EXPECT_FALSE(Box()->logPanelType01->CancelBtn->Owner().ActiveSelf());
}
}  // namespace
