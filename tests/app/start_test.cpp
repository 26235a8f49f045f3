// From the start to the login, with servers that answer, refuse, fall silent and come back.
#include "app/update_version.h"
#include "core/game_settings.h"
#include "core/localization.h"
#include "resources/asset_bundle_path.h"
#include "tests/app/whole_game.h"
#include "tests/errors.h"
#include "ui/ids.h"

namespace fs = std::filesystem;

namespace {
// A test first arranges what the servers will answer, with Show, Fail or Close, then calls
// Game::Start and lets Run or Frames carry it on. How far the start has come is read from the
// message box, from DownloadManager::state and from Main::curState.
struct StartTest : WholeGame {
  // Answers the box with its first button and lets the start go on. A failed ASSERT leaves only
  // this method, not the test that called it, so callers look at the box again themselves.
  void Retry() {
    ASSERT_TRUE(Box());
    Box()->logPanelType01->Sure();
    Run();
  }
};

TEST_F(StartTest, SaysWhenTheDeviceIsTooWeak) {
  // No device has more than the largest int, so the check is bound to refuse this one.
  auto needed = std::exchange(GameSettingData::limitMemory, std::numeric_limits<int>::max());
  Game::Start(settings);
  Run();
  // Put back before the first ASSERT, which could leave the test early and let the limit reach all
  // later ones.
  GameSettingData::limitMemory = needed;
  ASSERT_TRUE(Box());
  EXPECT_EQ(Box()->logPanelType01->logText->text, NorvikLocalization::GetGULK("Notice_Refuse_login"));
  EXPECT_EQ(DownloadManager::state, DownloadManager::STATE_DEVICE_NOTICE);
}

TEST_F(StartTest, GoesNoFurtherWhileANewerClientIsOffered) {
  servers.Show("center.py", "100;http://login/;http://files;http://counts;WAN1;1.10.0;;https://example.org/game;120;More heroes");
  Game::Start(settings);
  Frames(60);
  EXPECT_EQ(DownloadManager::state, DownloadManager::STATE_UPDATEVERSION);
  auto* panel = UIPanelManagerGlobal::instance->GetTopPanel();
  EXPECT_EQ(panel->_panelID, UIPanelDefine::UIUpdateVersionPanel);
  panel->Call("Cancel");
  // Reads the state and resets it in one step. It and the update's data outlive the test, so both
  // are cleared here.
  EXPECT_EQ(std::exchange(UpdateVersionManager::updateState, {}), UpdateVersionManager::UPDATE_CANCELSTATE);
  UpdateVersionManager::SetUpdateInfo("", "", "", "");
}

TEST_F(StartTest, TriesAgainWhateverWasWrong) {
  ExpectError("center.py error is :Couldn't connect");
  ExpectError("that is no center server's answer");
  ExpectError("其他错误0");
  ExpectError("没有对应服务器列表");
  ExpectError("网络连接错误");
  // Which page goes wrong, what it answers then, and the key of the text that the player has to
  // see.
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
    // The page is spoilt before the box of the previous round is answered, so each Retry runs into
    // the next mishap and has to bring up a new box.
    servers.Show(page, answer);
    Retry();
    ASSERT_TRUE(Box()) << answer;
    // Only the beginning is compared, so the message may carry more after the known text.
    EXPECT_TRUE(Box()->logPanelType01->logText->text.starts_with(NorvikLocalization::GetGULK(text))) << answer;
    servers.Show(page, "");
  }
  Retry();
  EXPECT_FALSE(Box());
  EXPECT_EQ(Main::curState, Main::GS_LOGIN);
  EXPECT_EQ(DownloadManager::setting.settingID, 7);
}

TEST_F(StartTest, UsesNewTextsOnceTheyAreWhole) {
  ExpectError("LoadServerVersion Error:Couldn't connect");
  ExpectError("a damaged download: English.txt");
  ExpectError("filename English.txt");
  // Imitates a new start of the client within one process: the scene is emptied and the state goes
  // back to none, while the files on the device stay. It returns how many downloads this start
  // counted.
  auto startAgain = [&] {
    Scene::Clear();
    Main::curState = Main::GS_NONE;
    Game::Start(settings);
    Run();
    if (Box()) {
      Box()->logPanelType01->Cancel();
      Run();
    }  // something didn't come: later, then
    EXPECT_EQ(Main::curState, Main::GS_LOGIN);
    return ResourceManager::downloadCountCur;
  };
  auto tip = [] { return NorvikLocalization::Get("Loading_Tip_1"); };
  auto before = Files::Read("sample/texts/English.txt").value();
  EXPECT_EQ(startAgain(), 0) << "nothing has changed";

  Files::Write(world + "/texts/English.txt", before + "\nLoading_Tip_1 = Rest well\n");
  servers.Fail("Res/Language", Fault::Break);
  // One text has changed, but its first download breaks off. The second attempt brings it whole,
  // which makes two.
  EXPECT_EQ(startAgain(), 2);
  EXPECT_EQ(tip(), "Rest well");
  EXPECT_EQ(startAgain(), 0);
  EXPECT_EQ(tip(), "Rest well");

  auto start = Files::Read("sample/texts/English_GameUpdate.txt").value();
  // These texts are needed before the login is shown, so they must be in use in the very start
  // that fetches them.
  Files::Write(world + "/texts/English_GameUpdate.txt", start + "\nTap_To_Login = Come in\n");
  EXPECT_EQ(startAgain(), 1);
  EXPECT_EQ(NorvikLocalization::GetGULK("Tap_To_Login"), "Come in") << "at the same start";

  auto kept = AssetBundlePath::GetLanguageAssetPath("English.txt");
  fs::resize_file(kept, 100);  // as a full disk or a dying device may leave it
  // Nothing new was published. The one download comes from noticing that the kept copy is no
  // longer whole.
  EXPECT_EQ(startAgain(), 1);
  EXPECT_EQ(tip(), "Rest well");

  Files::Write(world + "/texts/English.txt", before + "\nLoading_Tip_1 = Never comes\n");
  servers.Fail("Res/Language", Fault::Damage, 4);
  // All four attempts arrive damaged, then the start gives up. A damaged file must never take the
  // place of the good one.
  EXPECT_EQ(startAgain(), 4);
  EXPECT_EQ(tip(), "Rest well") << "the old copy stays";
  servers.Close(Host::Resource);
  EXPECT_EQ(startAgain(), 0);
  EXPECT_EQ(tip(), "Rest well");
}

// What is more than a megabyte may cost the player money, so he is asked, once.
TEST_F(StartTest, AsksBeforeMuchIsDownloadedWithoutALocalNetwork) {
  SetLocalNetwork(false);
  // Each call publishes the sample with one more line. The content differs every time, so the
  // client finds something to fetch.
  auto publish = [&](const std::string& line) {
    auto all = Files::Read("sample/texts/English.txt").value();
    Files::Write(world + "/texts/English.txt", all + "\nNobodyReadsThis = " + line + '\n');
  };
  auto startAgain = [&] {
    Scene::Clear();
    Main::curState = Main::GS_NONE;
    Game::Start(settings);
    Run();
  };
  publish("Short");
  startAgain();
  EXPECT_FALSE(Box());
  for (int asks : {true, false}) {
    // Both lines are 1'200'000 characters long, over the limit. The letter changes, so the second
    // round has to download again, and this time without a question.
    publish(std::string(1'200'000, asks ? 'a' : 'b'));
    startAgain();
    EXPECT_EQ(bool(Box()), asks);
    if (!asks) break;
    // While the question is open nothing may have been fetched, so the earlier text still holds.
    EXPECT_EQ(NorvikLocalization::Get("NobodyReadsThis"), "Short");
    Box()->logPanelType01->Sure();
    Run();
  }
  EXPECT_EQ(NorvikLocalization::Get("NobodyReadsThis").size(), 1'200'000);
  SetLocalNetwork(true);
}

TEST_F(StartTest, NamesOfDownloadsStayInTheirFolder) {
  // A line is a name, a checksum and a size, divided by "@". Refused are a name seen before, "..",
  // a missing folder or file name, the list's own file, a backslash, and a line with a part too
  // few. The carriage returns are dropped as well.
  auto list = VersionList::Read(
      "<V1>\r\nLanguage/A.txt@aa@12\r\nLanguage/A.txt@bb@1\nLanguage/..@cc@1\nB.txt@dd@1\n"
      "Language/@ee@1\nx/AndroidHDmd5.txt@ff@1\nx/c\\d.txt@ff@1\nLanguage/short@1\n");
  EXPECT_EQ(list.Text(), "<V1>\nLanguage/A.txt@aa@12\n");
}

TEST_F(StartTest, EndsWhenThisClientIsNoLongerKnown) {
  ExpectError("客户端批次号无效");
  servers.Show("center.py", "102");
  Game::Start(settings);
  Run();
  ASSERT_TRUE(Box());
  EXPECT_EQ(DownloadManager::state, DownloadManager::STATE_ERROR);
  // Trying again wouldn't help, so the box offers no second button.
  EXPECT_FALSE(Box()->logPanelType01->CancelBtn->Owner().ActiveSelf());
}
}  // namespace
