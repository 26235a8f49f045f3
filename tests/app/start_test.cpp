// From the start to the login, with servers that answer, refuse, fall silent and come back.
#include <gtest/gtest.h>

#include <filesystem>

#include "app/download_manager.h"
#include "app/game.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/screen.h"
#include "engine/web.h"
#include "net/system_module.h"
#include "player/role_messages.h"
#include "resources/resource_manager.h"
#include "scene/game_state.h"
#include "scene/loading_panel.h"
#include "servers/servers.h"
#include "ui/message_box.h"

namespace fs = std::filesystem;

namespace {
// The servers show the package's world; their texts may be changed.
std::string World() {
  auto world = fs::path(Files::Data()) / "world";
  fs::remove_all(world);
  fs::create_directories(world);
  for (auto& entry : fs::directory_iterator("sample"))
    if (entry.path().filename() == "texts") fs::copy(entry.path(), world / "texts");
    else fs::create_symlink(fs::absolute(entry.path()), world / entry.path().filename());
  return world;
}

struct StartTest : testing::Test {
  std::string world = World();
  Servers servers{{.sample = world, .log = [](auto, auto) {}}};

  void SetUp() override {
    ASSERT_TRUE(Screen::Open({.headless = true}));
    Main::curState = Main::GS_NONE;
    WriteSettings("center.py");
  }
  void TearDown() override {
    Session::Leave();
    SystemGCHandler::LoginAuthenSucc = RoleGCHandler::EnterGame = RoleGCHandler::OnBindAccountOK = [] {};
    Scene::Clear();
    Screen::Close();
    fs::remove_all(Files::Data() + "/downloads");
    ResourceManager::LoadLocalVersions();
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

TEST_F(StartTest, UsesNewTextsOnceTheyAreWhole) {
  auto startAgain = [&] {
    Scene::Clear();
    Main::curState = Main::GS_NONE;
    Game::Start(settings);
    Run();
    EXPECT_EQ(Main::curState, Main::GS_LOGIN);
    return ResourceManager::downloadCountCur;
  };
  auto tip = [] { return NorvikLocalization::Get("Loading_Tip_1"); };
  auto before = Files::Read("sample/texts/English.txt").value();
  EXPECT_EQ(startAgain(), 0) << "nothing has changed";

  Files::Write(world + "/texts/English.txt", before + "\nLoading_Tip_1 = Rest well\n");
  servers.Fail("Res/Language", Fault::Break);
  EXPECT_EQ(startAgain(), 2);
  EXPECT_EQ(tip(), "Rest well");
  EXPECT_EQ(startAgain(), 0);
  EXPECT_EQ(tip(), "Rest well");

  auto kept = ResourceManager::Find("English.txt");
  fs::resize_file(kept, 100);  // as a full disk or a dying device may leave it
  EXPECT_EQ(startAgain(), 1);
  EXPECT_EQ(tip(), "Rest well");

  Files::Write(world + "/texts/English.txt", before + "\nLoading_Tip_1 = Never comes\n");
  servers.Fail("Res/Language", Fault::Damage, 4);
  EXPECT_EQ(startAgain(), 4);
  EXPECT_EQ(tip(), "Rest well") << "the old copy stays";
  servers.Close(Host::Resource);
  EXPECT_EQ(startAgain(), 0);
  EXPECT_EQ(tip(), "Rest well");
}

TEST_F(StartTest, NamesOfDownloadsStayInTheirFolder) {
  auto list = VersionList::Read("<V1>\r\nLanguage/A.txt@aa@12\r\nLanguage/A.txt@bb@1\nLanguage/..@cc@1\nB.txt@dd@1\n"
                                "Language/@ee@1\nx/AndroidHDmd5.txt@ff@1\nx/c\\d.txt@ff@1\nLanguage/short@1\n");
  EXPECT_EQ(list.Text(), "<V1>\nLanguage/A.txt@aa@12\n");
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
