/*
 * Runs the whole game without a visible screen against servers of its own, for tests that derive
 * from WholeGame. The constructor lays out a world folder and starts the servers on it, and SetUp
 * opens the screen and writes settings that point to them. Tests then move the game on through
 * Frames, on which both forms of Run, RunUntil and LogIn rest. Much of the game's state is static,
 * so TearDown puts it back by hand; a test that changes other statics must restore them itself.
 */
#pragma once
#include <gtest/gtest.h>

#include <filesystem>
#include <mutex>

#include "app/download_manager.h"
#include "app/game.h"
#include "app/login/level_manager_login.h"
#include "core/per_player.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/preferences.h"
#include "engine/screen.h"
#include "engine/web.h"
#include "net/service.h"
#include "net/system_module.h"
#include "player/role_messages.h"
#include "resources/resource_manager.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"
#include "scene/loading_panel.h"
#include "servers/servers.h"
#include "ui/ids.h"
#include "ui/message_box.h"

void SetLocalNetwork(bool isThere);  // else the carrier's; where the game's `Host` isn't hidden by the servers' own

// The game from its start on, with servers that show the package's world; their texts may be changed.
struct WholeGame : testing::Test {
  explicit WholeGame(const std::string& newcomer = "new")
      : servers({.sample = world, .newcomer = newcomer, .log = [this](Severity severity, std::string_view text) {
                   std::lock_guard lock(listening);
                   if (severity == Severity::Error) complaints.emplace_back(text);
                 }}) {}
  // Members are built in the order of their declaration: the world must exist before the servers
  // get its path, and the lock and the list before the servers can log. They are also destroyed
  // after the servers, so a late message still finds them.
  std::string world = World();
  std::mutex listening;
  std::vector<std::string> complaints;  // of the servers
  Servers servers;
  std::string settings = Files::Data() + "/Setting.txt";

  static std::string World() {
    namespace fs = std::filesystem;
    auto world = fs::path(Files::Data()) / "world";
    // This removes the links of an earlier run, not the sample files they lead to.
    fs::remove_all(world);
    fs::create_directories(world);
    // Only the texts are copied, so a test can change them without touching the sample; everything
    // else is linked. The copy takes just the files directly in that folder, not folders below it.
    // The links need absolute targets, because a relative one would be looked up from the world
    // folder.
    for (auto& entry : fs::directory_iterator("sample"))
      if (entry.path().filename() == "texts")
        fs::copy(entry.path(), world / "texts");
      else
        fs::create_symlink(fs::absolute(entry.path()), world / entry.path().filename());
    return world;
  }

  void SetUp() override {
    ASSERT_TRUE(Screen::Open({.headless = true}));
    Main::curState = Main::GS_NONE;
    WriteSettings("center.py");
  }
  // The order matters: open requests are answered while the screen and servers still exist, and
  // the files are removed before preferences and versions are read again, else the old values
  // would come back.
  void TearDown() override {
    Frames(3);       // whatever is still asked gets its answer
    Frame::Step(3);  // and what closes itself after a while finds its screen
    Session::Leave();
    Main::SetGameSlow(false, 1);
    // A test may have hung functions here that refer to its own variables, which are gone after
    // it. Empty functions take their place, so the hooks can still be called.
    for (auto* hook : {&SystemGCHandler::LoginAuthenSucc, &RoleGCHandler::EnterGame, &RoleGCHandler::OnBindAccountOK})
      *hook = [] {};
    Scene::Clear();
    Screen::Close();
    for (auto* folder : {"/downloads", "/protected"}) std::filesystem::remove_all(Files::Data() + folder);
    for (auto* kept : {"/preferences.json", "/error_out.txt"}) std::filesystem::remove(Files::Data() + kept);
    Preferences::Reload();
    ResourceManager::LoadLocalVersions();
    DownloadManager::state = DownloadManager::STATE_NONE;
    Main::curState = Main::GS_NONE;
    LevelManagerLogin::SetLoginInfo(false, "", "");
    LevelManagerLogin::everLoginAccountLst.clear();
    LevelManagerLogin::curSlectedGameServer = nullptr;
    LevelManagerLogin::curLoginState = LS_NONE;
    LevelManagerLogin::hasLeft = false;
  }
  void WriteSettings(const std::string& page) {
    Files::Write(settings, Str("settingID = 7\nbranchNumber = SAMPLE\nshowServerList = true\ncenterServerAddress = ",
                               servers.AddressOf(Host::Center), '/', page, "?clientBatch={0}&gameCode={1}&safeMd5={2}\n"));
  }

  // A box that was closed may still be found in the scene, so only an active one counts.
  UILogPanel* Box() {
    auto* box = Scene::FindComponent<UILogPanel>();
    return box && box->isUIActive() ? box : nullptr;
  }
  // Real time passes only while requests are on their way; then the game advances by a fixed 0.03
  // seconds. Requests that the servers hold back aren't waited for, as this loop would never end.
  void Frames(int count) {
    for (; count > 0; --count) {
      while (Web::OnTheWay() > servers.Held()) Web::Wait(0.001);
      Frame::Step(0.03);
    }
  }
  // Rounded down and one more: Run(1) makes 33 + 1 = 34 frames.
  void Run(double seconds) { Frames(static_cast<int>(seconds / 0.03) + 1); }
  // The condition is tested before each frame, so nothing moves if it already holds. The default
  // of 1000 frames is 30 seconds of game time. FAIL leaves only this function; the caller goes on.
  void RunUntil(const std::function<bool()>& over, int frames = 1000) {
    for (; !over(); --frames) {
      if (frames == 0)
        FAIL() << "it goes neither on nor back, in state " << DownloadManager::state << " and " << Main::curState
               << (Box() ? ": " + Box()->Shown().logText->text : "");
      Frames(1);
    }
  }
  // Until the login is there or the player is asked something.
  void Run() {
    RunUntil([&] { return Box() || (Main::curState == Main::GS_LOGIN && !UILoadingPanel::IsShown()); });
  }

  bool IsOpen(const char* panel) { return UIPanelManagerLocal::instance && UIPanelManagerLocal::instance->IsPanelOpen(panel); }
  // Works for new and known accounts: it registers first, and if the account isn't logged in after
  // that, it logs in with the same password. The wait for registration is short, 30 frames, but
  // running out of them is a failure.
  void LogIn(const std::string& account, const std::function<void()>& atCity = nullptr) {
    using Login = LevelManagerLogin;
    Login::SetLoginState(LS_NEW_REGIST, LOGIN_OP_USERREGISTER, {account, "secret7", account + "@example.org"});
    RunUntil([&] { return Login::loginAccount == account || Login::curLoginState == LS_NEW_REGIST; }, 30);
    if (Login::loginAccount != account) Login::SetLoginState(LS_NEW_LOGIN_REGIST, LOGIN_OP_NORMALOGIN, {account, "secret7"});
    RunUntil([&] { return IsOpen(UIPanelDefine::UILoginServerPanel); });
    UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("EnterGame");
    // Called as soon as the state is the city, before the main panel is awaited, for tests that
    // must act in between.
    if (atCity) {
      RunUntil([] { return Main::curState == Main::GS_CITY; });
      atCity();
    }
    RunUntil([&] { return IsOpen(UIPanelDefine::MainCityPanel); });
    Frames(60);
  }
};
