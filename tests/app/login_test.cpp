// From the login screen into the game, as players go it, with all that the servers may refuse.
#include <filesystem>

#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/error_notice.h"
#include "app/login/ids.h"
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "engine/ui/editing.h"
#include "net/service.h"
#include "net/system_module.h"
#include "platform/platform_manager.h"
#include "player/role_messages.h"
#include "scene/game_state.h"
#include "staticdata/table.h"
#include "tests/errors.h"
#include "tests/playing.h"
#include "tests/touching.h"
#include "ui/ids.h"
#include "ui/message_box.h"
#include "ui/tabs.h"

using Login = LevelManagerLogin;

namespace {
// Brings the program from a settings file to the login screen against the test servers, then lets
// each test act on the top panel as a player would. Fields are found by the name of their object,
// buttons by the operation they call. Whatever is logged meanwhile is gathered in one string,
// which the tests search for secrets and for requests.
struct LoginTest : Playing {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    SceneObject::Create("Local")->Add<UIPanelManagerLocal>();
    SceneObject::Create("Global")->Add<UIPanelManagerGlobal>();
    receiver = Log::AddReceiver([this](Severity, std::string_view text) {
      log += text;
      log += '\n';
    });
    NorvikLocalization::ReloadGameUpdateLanguage();
    NorvikLocalization::LoadLanguageAsset([](bool) { NorvikLocalization::Init(); });
    auto settings = Files::Data() + "/Setting.txt";
    // Only the host is put in here. The braces go into the file as they stand, since the text is
    // joined and not formatted.
    Files::Write(settings, "branchNumber = SAMPLE\ncenterServerAddress = " + servers.AddressOf(Host::Center) +
                               "/center.py?clientBatch={0}&gameCode={1}&safeMd5={2}\n");
    Main::ChangeGameState(Main::GS_LOGIN);
    // The login state is static and outlives a test. It is emptied and then saved, so that
    // LoginStart finds no account from the test before.
    Login::curSlectedGameServer = nullptr;
    Login::SetLoginInfo(false, "", "");
    Login::everLoginAccountLst.clear();
    Login::SavePlayerPrefs();
    bool found = false;
    DownloadManager::state = DownloadManager::STATE_PREENTERGAME;
    DownloadManager::settingFile = settings;
    DownloadManager::LoadSetting();
    // The list of game servers can be asked for only when SetServerInfos has the centre's answer,
    // so the second request is made within the first one's reply. Both replies come while Run
    // passes the time, and found turns true only if the list could be read too.
    DownloadManager::RequestCenterServer([&](auto* infos) {
      DownloadManager::SetServerInfos(infos);
      DownloadManager::RequestGameServer([&](auto* list) { found = Login::SetGameServerInfoByStr(list); });
    });
    Run(0.5);
    ASSERT_TRUE(found);
    Login::LoginStart();
  }
  // The receiver writes to a member of this fixture, so it has to go before the fixture does. The
  // preferences are reloaded after their file is removed; the other way round the old values would
  // stay in memory for the next test.
  void TearDown() override {
    Playing::TearDown();
    Log::RemoveReceiver(receiver);
    Main::ChangeGameState(Main::GS_NONE);
    Scene::Clear();
    std::filesystem::remove(Files::Data() + "/preferences.json");
    Preferences::Reload();
  }

  // The program starts again: only what was kept is left.
  void Restart() {
    // The order counts: the preferences are read from the file again, the login fields are
    // emptied, and only then does GetPlayerPrefs fill them. Whatever a field holds afterwards was
    // therefore really stored.
    Preferences::Reload();
    Login::SetLoginInfo(false, "", "");
    Login::GetPlayerPrefs();
    UIPanelManagerLocal::instance->ClearPanel(false);
    Login::LoginStart();
    Run(0.5);
  }
  // Asks the local manager only. A message box belongs to the global one and doesn't change the
  // answer; Box reads that.
  std::string Screen() { return UIPanelManagerLocal::instance->GetTopPanel()->_panelID; }
  // Sees only active objects below the top panel, so a field of a covered screen isn't found. The
  // first match wins. Without a match it throws, so callers can use the result unchecked.
  SceneObject* Find(const std::string& name) {
    for (auto* panel : {UIPanelManagerLocal::instance->GetTopPanel()})
      for (auto* input : panel->Owner().AllBelow<Component>())
        if (input->Owner().name == name && input->Owner().Active()) return &input->Owner();
    throw std::runtime_error("nothing is named " + name);
  }
  // Sets the value directly, without focus or key presses; the keyboard has a test of its own.
  void Type(const std::string& field, const std::string& text) { Find(field)->Get<TextInput>()->value = text; }
  // Clicks the first running button with this operation, then gives the servers half a second to
  // answer. It returns at once after the click, because the click may replace the panel whose
  // buttons are being walked through.
  void Press(const std::string& operation) {
    for (auto* button : UIPanelManagerLocal::instance->GetTopPanel()->Owner().AllBelow<Button>())
      if (button->calls == operation && button->Running()) {
        button->OnClick();
        return Run(0.5);
      }
    throw std::runtime_error("no button calls " + operation);
  }
  std::string Said() { return Find("lblErrorNotice")->Get<Label>()->text; }
  // Gives an empty text when the box was never made or is closed, so a test can tell by it whether
  // anything was said.
  std::string Box() {
    auto* box = UIPanelManagerGlobal::instance->TryGetPanelCtrl<UILogPanel>(UIPanelDefine::UILogPanel);
    return box && box->isUIActive() ? box->Shown().logText->text : "";
  }
  void Register(const std::string& account, const std::string& password) {
    Login::SetLoginState(LS_NEW_REGIST);
    Type("inputAccount", account);
    Type("inputPassword", password);
    Type("inputPhoneNumber", account + "@example.org");
    Find("toggleAgreenment")->Get<Toggle>()->Set(true);
    Press("OnRegistClicked");
  }
  // Unlike Register it opens nothing: the form must already be on top, which is why many tests
  // restart first.
  void LogIn(const std::string& account, const std::string& password) {
    Type("inputAccount", account);
    Type("inputPassword", password);
    Press("OnLoginClicked");
  }
  int receiver = 0;
  // Grows through the whole test. Its size at some moment serves as a mark, from which only later
  // lines are searched.
  std::string log;
};

TEST_F(LoginTest, AnAccountIsRegisteredLogsInAndIsRemembered) {
  EXPECT_EQ(Screen(), UIPanelDefine::ChooseLoginTypePanel);
  Register("sigrid", "secret7");
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);

  Restart();  // a new password is asked for once
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginAndRegistpanel);
  EXPECT_EQ(Find("inputAccount")->Get<TextInput>()->value, "sigrid");
  LogIn("sigrid", "secret7");
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
  Restart();
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
  EXPECT_EQ(Find("lblUserID")->Get<Label>()->text, "Logged in as sigrid");

  // The password is nowhere to be read.
  EXPECT_EQ(log.find("secret7"), log.npos);
  // The code from the login centre is as good as a password. An empty one would be found at
  // position 0, so this also fails if none was given.
  EXPECT_EQ(log.find(Login::userCode), log.npos);
  for (auto& file : std::filesystem::recursive_directory_iterator(Files::Data())) {
    auto text = Files::Read(file.path().string()).value_or("");
    EXPECT_EQ(text.find("secret7"), text.npos) << file.path();
  }

  // Changing the account forgets the login but not the name: after the restart the player has to
  // choose again, yet the last account is still known.
  Press("ChangeAccount");
  EXPECT_EQ(Screen(), UIPanelDefine::ChooseLoginTypePanel);
  Restart();
  EXPECT_EQ(Screen(), UIPanelDefine::ChooseLoginTypePanel);
  EXPECT_EQ(Login::GetLastAccount(), "sigrid");
}

TEST_F(LoginTest, ThePlayerCanLogInWithTheKeyboardOnly) {
  Register("sigrid", "secret7");
  Run(2);  // a notice lies over it so long
  Restart();
  // Next moves the focus to a field before each text. After a registration and a restart the
  // account already stands in its field, so typing has to replace it: sigridsigrid would be no
  // registered account.
  for (auto* text : {"sigrid", "secret7"}) {
    Editing::Press(Editing::Key::Next);
    Input::Text(text);
  }
  Input::KeyDown(Input::Key::Enter);
  Run(0.5);
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
}

// Whatever way it takes: neither the log, with its addresses and answers, nor a file that could be read.
TEST_F(LoginTest, PasswordsAreNowhereToBeRead) {
  // The errors that the steps below provoke: a login against the closed host, a login whose answer
  // breaks off, and a registration against the closed host.
  ExpectError("login.py error is :Couldn't connect");
  ExpectError("login.py error is :Transferred a partial");
  ExpectError("registered.py error is :Couldn't connect");
  Register("sigrid", "secret7");
  Restart();
  LogIn("sigrid", "wrong77");
  servers.Fail("login.py", Fault::Break);
  LogIn("sigrid", "secret7");
  servers.Close(Host::Login);
  LogIn("sigrid", "secret7");
  Register("astrid", "hidden7");
  servers.Open(Host::Login);
  Restart();
  LogIn("sigrid", "secret7");
  ASSERT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
  // Brings what is still only in memory into the files before they are searched.
  Preferences::Save();

  auto all = log;
  for (auto& file : std::filesystem::recursive_directory_iterator(Files::Data()))
    all += Files::Read(file.path().string()).value_or("");
  // The base 64 text lacks its closing equals signs, so it is found with or without them. The code
  // is passed by c_str() because a braced list needs elements of one type.
  for (std::string secret : {"secret7", "wrong77", "hidden7", "c2VjcmV0Nw", Login::userCode.c_str()})  // the fourth: in base 64
    EXPECT_EQ(all.find(secret), all.npos) << secret;
  // The password is still held in memory, so the search didn't succeed merely because there was
  // nothing left to leak.
  EXPECT_EQ(Login::loginPassword, "secret7");
}

TEST_F(LoginTest, EveryRefusalSaysWhatToDo) {
  for (int code : {11,   16,   1002, 1003, 1004, 1008, 1012, 1013, 1104, 1203, 1207,  2000,  2006,  2102,
                   2106, 2208, 2408, 2409, 2410, 2411, 2608, 2609, 2610, 5001, 20001, 20002, 20003, 77777}) {
    // A text passes as a sentence if it ends with a full stop, has a space and no underscore. A
    // bare key such as ERROR_11 would fail on all three.
    auto text = ErrorNotice::Text(code);
    EXPECT_TRUE(text.ends_with('.') && text.find('_') == text.npos && text.find(' ') != text.npos) << code << ": " << text;
  }
}

TEST_F(LoginTest, ARefusedLoginSaysWhyAndKeepsTheRememberedAccount) {
  Register("sigrid", "secret7");
  // Registering alone leaves the password to be asked for once more. Storing both here makes the
  // restart at the end log in by itself.
  Login::SetLoginInfo(false, "sigrid", "secret7");
  Login::SavePlayerPrefs();
  Register("sigrid", "another7");
  EXPECT_EQ(Said(), "This account name is taken. Choose another one.");
  // Three letters, where six are needed.
  Register("tom", "another7");
  EXPECT_EQ(Said(), "An account has at least 6 letters or digits.");

  Login::loginPassword.clear();  // so that the form opens
  Login::SetLoginState(LS_NEW_LOGIN_REGIST);
  // The password was emptied only to get the form. It is put back so that the refusals below have
  // something they could wrongly overwrite.
  Login::loginPassword = "secret7";
  LogIn("sigrid", "secret8");
  EXPECT_EQ(Said(), "Account and password don't match. Try again, or ask for a new password.");
  // The page now answers with this code whatever it is sent. An empty text further down gives it
  // back its own answers.
  servers.Show("login.py", "4321");
  LogIn("sigrid", "secret9");
  EXPECT_EQ(Said(), "That didn't work (code 4321). Please try again in a moment.");
  servers.Show("login.py", "");
  // Two refused registrations and two refused logins lie behind, and the stored account must still
  // log in without a question.
  Restart();
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
}

TEST_F(LoginTest, AnAutomaticLoginIsTriedOnce) {
  ExpectError("login.py error is :Couldn't connect to server");
  Register("sigrid", "secret7");
  // Stored as remembered, so that the restart tries to log in without the player.
  Login::SetLoginInfo(false, "sigrid", "secret7");
  Login::SavePlayerPrefs();
  servers.Close(Host::Login);
  Restart();
  EXPECT_EQ(Screen(), UIPanelDefine::ChooseLoginTypePanel);
  EXPECT_NE(Box(), "");
  // Marks the end of the log. Five seconds later no line after the mark may name the login page,
  // or the program would be asking again and again.
  auto asked = log.size();
  Run(5);
  EXPECT_EQ(log.find("login.py", asked), log.npos);
  servers.Open(Host::Login);
  Press("AccountLogin");  // the account is still known
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);

  // A remembered login that is refused isn't tried again, whatever the reason. The next start may find a centre that knows it.
  for (auto [page, said] : {std::pair("", "Account and password don't match. Try again, or ask for a new password."),
                            {"4321", "That didn't work (code 4321). Please try again in a moment."}}) {
    // In the first round the page answers by itself and refuses oldone7 as a wrong password; in
    // the second it gives a code without a text of its own.
    servers.Show("login.py", page);
    Login::SetLoginInfo(false, "sigrid", "oldone7");
    Login::SavePlayerPrefs();
    Restart();
    EXPECT_EQ(Screen(), UIPanelDefine::UILoginAndRegistpanel);
    EXPECT_EQ(Said(), said);
    // The refusal empties the password in memory, which stops another attempt in this run. The
    // stored one stays, as reading the preferences again shows.
    EXPECT_EQ(Login::loginPassword, "");
    Login::GetPlayerPrefs();
    EXPECT_EQ(Login::loginPassword, "oldone7");
  }
}

TEST_F(LoginTest, ACodeIsSentAndAnAddressIsAnAccount) {
  Login::SetLoginState(LS_NEW_REGIST);
  // On this page an account name isn't needed: the address takes its place, and the code sent to
  // it proves that it is the player's.
  Find("uiTab")->Get<UITabCtrl>()->SelectTab(2);
  Type("inputPhoneNumber", "sigrid@example.org");
  Type("inputPassword", "secret7");
  Press("OnSendVarifyCodeClicked");
  EXPECT_NE(Said().find("The code is on its way."), std::string::npos) << Said();
  // The button is locked after sending, so that codes can't be asked for in a row, and has to be
  // free again when 61 seconds are over.
  EXPECT_FALSE(Find("btnSendMsg")->Get<Button>()->interactable);
  Run(61, 1);
  EXPECT_TRUE(Find("btnSendMsg")->Get<Button>()->interactable);

  Find("toggleAgreenment")->Get<Toggle>()->Set(true);
  Type("inputVarifyCode", "1");
  Press("OnRegistClicked");
  EXPECT_EQ(Said(), "The code is wrong. Check it, or have a new one sent.");
  // The code is the last word of the mail: everything after the last space is typed, so nothing
  // may follow it there.
  auto mail = servers.Mail("sigrid@example.org");
  Type("inputVarifyCode", mail.substr(mail.rfind(' ') + 1));
  Press("OnRegistClicked");
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
  Restart();
  LogIn("sigrid@example.org", "secret7");
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
}

// A shop's host tells who the player is, and the login centre takes its word.
TEST_F(LoginTest, APlayerOfAShopIsLoggedInByIt) {
  ExpectError("VelloqPlatform: the login lacks a part");
  Preferences::SetInt("Host.PlatformType", PlatformManager::PLATFORM_VELLOQ);
  auto* main = SceneObject::Create("Main");
  PlatformManager::CreatePlatform(*main);
  // Sends what the host would, for example {"callbackType": "VelloqInit", "code": 0, "data": ""}.
  // The data is put in unescaped, so a quotation mark or a backslash in it would spoil the JSON.
  auto hostSays = [&](const std::string& type, int code, const std::string& data) {
    main->Tell("OnVelloqCallback", Str(R"({"callbackType": ")", type, R"(", "code": )", code, R"(, "data": ")", data, "\"}"));
    Run(0.5);
  };
  hostSays("VelloqInit", 0, "");
  EXPECT_TRUE(PlatformManager::activePlatform->isInit);
  Press("AccountLogin");
  // Input is blocked while the shop's own login is open. A code other than 0 has to release it, or
  // the player could press nothing more.
  EXPECT_TRUE(ForceInputCtrl::IsActive());
  hostSays("VelloqLogin", 1, "closed");
  Run(2);
  EXPECT_FALSE(ForceInputCtrl::IsActive());
  hostSays("VelloqLogin", 0, "4711");  // half of it
  hostSays("Unheard", 0, "");
  main->Tell("OnVelloqCallback", std::string("no JSON"));
  EXPECT_EQ(Screen(), UIPanelDefine::ChooseLoginTypePanel);

  // Three parts divided by bars make a whole login. The space and the ampersand in the middle one
  // would cut a request short if they were sent unescaped.
  hostSays("VelloqLogin", 0, "4711|a secret & more|7");
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
  auto account = Login::userID;
  // The first part alone decides whose account it is: 4712 gets another one, and 4711 gets the old
  // one back although its secret has changed.
  hostSays("VelloqLogin", 0, "4712|another|7");
  EXPECT_NE(Login::userID, account);
  hostSays("VelloqLogin", 0, "4711|a new secret|7");
  EXPECT_EQ(Login::userID, account);
  EXPECT_EQ(log.find("secret"), log.npos);

  Press("ChangeAccount");
  auto shown = Screen();
  // An answer of the shop counts only on the login screens. In the city neither the account nor
  // the screen may change.
  Main::ChangeGameState(Main::GS_CITY);
  hostSays("VelloqLogin", 0, "4712|too late|7");
  EXPECT_EQ(Login::userID, account);
  EXPECT_EQ(Screen(), shown) << "the start screen comes over the game";
}

TEST_F(LoginTest, GuestsAndTheirAccountsAreRememberedInAShopsBuildToo) {
  ExpectError("the preferences were damaged");
  Preferences::SetInt("Host.PlatformType", PlatformManager::PLATFORM_VELLOQ);
  PlatformManager::CreatePlatform(*SceneObject::Create("Main"));
  Press("YKLogin");
  // The notice belongs to the global manager, where Press doesn't look, so its operations are
  // called directly.
  auto notice = [] { return UIPanelManagerGlobal::instance->GetPanel(UIPanelDefine::UIRegistAccountNoticePanel); };
  notice()->Call("OnYKLoginClicked");
  Run(0.5);
  auto guest = Login::userID;
  Restart();
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
  EXPECT_EQ(Login::userID, guest) << "the shop doesn't know him";
  // An unfinished JSON text, which can't be read. The guest must be recognised even so, hence not
  // by the preferences alone.
  Files::Write(Files::Data() + "/preferences.json", "{\"half");
  Restart();
  Press("YKLogin");
  notice()->Call("OnYKLoginClicked");
  Run(0.5);
  EXPECT_EQ(Login::userID, guest) << "his heroes are lost";

  // As if he had kept his heroes in an account.
  Register("sigrid", "secret7");
  auto account = Login::userID;
  Restart();
  LogIn("sigrid", "secret7");
  EXPECT_EQ(Login::userID, account);
  Press("ChangeAccount");
  Press("YKLogin");
  // The notice's other way leads to the form for an account, which has to work in a shop's build
  // as well.
  notice()->Call("OnRegistAccountClicked");
  Run(0.5);
  LogIn("sigrid", "secret7");
  EXPECT_EQ(Login::userID, account);
}

TEST_F(LoginTest, AForgottenPasswordIsReplaced) {
  Register("sigrid", "secret7");
  Restart();
  Press("OnForgetPasswordClicked");
  Type("inputAccount", "sigrid");
  // An address other than the registered one gets no mail but a notice. The right one is the one
  // that Register made from the account.
  Type("inputPhoneNumber", "other@example.org");
  Press("OnFindPasswordClicked");
  EXPECT_EQ(Said(), "The account was registered with another e-mail address. Enter that one.");
  Type("inputPhoneNumber", "sigrid@example.org");
  Press("OnFindPasswordClicked");
  // The new password is the last word of the mail. LogIn then finds its fields on the top panel
  // without another step.
  auto mail = servers.Mail("sigrid@example.org");
  LogIn("sigrid", mail.substr(mail.rfind(' ') + 1));
  EXPECT_EQ(Screen(), UIPanelDefine::UILoginServerPanel);
}

TEST_F(LoginTest, AGuestPlaysOnTheChosenServerAndBindsAnAccount) {
  // Static, so that the handler can set it without a capture. It is set back by hand, because it
  // would keep its value if the test were run again in the same process.
  static bool entered;
  entered = false;
  RoleGCHandler::EnterGame = [] {
    LoginAttempt::Succeed();
    entered = true;
  };
  RoleGCHandler::OnBindAccountOK = &Login::AccountBound;
  SystemGCHandler::LoginAuthenSucc = &Login::LoginAuthenSucc;
  Login::YKLogin();
  Run(0.5);
  EXPECT_TRUE(Login::isYKLogin);
  EXPECT_TRUE(Login::everLoginAccountLst.empty());

  Login::SetSelectedServer(Login::GetGameServers(1));
  // The centre's answer is held until LetGo, which leaves time to look at the sign for waiting.
  servers.Fail("center", Fault::Hold);
  UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("EnterGame");
  Run(1);
  EXPECT_TRUE(UIPanelManagerGlobal::isFlower()) << "he isn't told that he has to wait";
  servers.LetGo();
  Run(1);
  EXPECT_FALSE(UIPanelManagerGlobal::isFlower());
  EXPECT_EQ(Box(), "This server is closed for maintenance. Choose another one, or come back later.");
  Login::SetSelectedServer(Login::GetGameServers(2));
  Run(1);
  // The player turns to the list of servers while the answer is still held. When it comes, it must
  // not carry him into the game.
  servers.Fail("center", Fault::Hold);
  Press("EnterGame");
  Run(7);
  Press("OnChangeArea");
  servers.LetGo();
  Run(1);
  EXPECT_FALSE(entered) << "a late answer takes the choice away from him";
  UIPanelManagerLocal::instance->GetTopPanel()->CloseClick();
  Run(1);
  // Two answers are held, one for each tap. The taps lie six seconds apart and both answers are
  // let go together, so two logins would follow if the first attempt weren't given up.
  servers.Fail("center", Fault::Hold, 2);
  Press("EnterGame");
  Run(6);
  Press("EnterGame");
  servers.LetGo();
  Run(1);
  ASSERT_TRUE(entered);
  // A request after entering gives the server the occasion to report a second login of the same
  // account, which would show in the box.
  RoleCGMessage::CG_Update_Role(true);
  Run(1);
  EXPECT_NE(Box(), "Your account is being used on another device.") << "who taps twice is logged in once";
  EXPECT_EQ(Session::serverID, 2);

  Main::ChangeGameState(Main::GS_CITY);
  // Binding happens inside the game. Afterwards he is no guest any more, but still on server 2.
  OpenPanel(UIPanelDefine::UIBindAccountRegistpanel);
  Type("inputAccount", "sigrid");
  Type("inputPassword", "secret7");
  Type("inputPhoneNumber", "sigrid@example.org");
  Find("toggleAgreenment")->Get<Toggle>()->Set(true);
  Press("OnRegistClicked");
  Run(1);
  EXPECT_FALSE(Login::isYKLogin);
  EXPECT_EQ(Login::GetEffectServerId(), "2");

  // The role is found again with the account.
  Session::Leave();
  // Back to the login with the session left. The list of played servers must now come with the
  // account and name server 2 only.
  Main::ChangeGameState(Main::GS_LOGIN);
  Restart();
  LogIn("sigrid", "secret7");
  ASSERT_EQ(Login::everLoginedServerList.size(), 1);
  EXPECT_EQ(Login::GetEffectServerId(), "2");
}

TEST_F(LoginTest, AfterARefusalByOneServerThePlayerCanTryAnother) {
  RoleGCHandler::EnterGame = [] {};
  SystemGCHandler::LoginAuthenSucc = &Login::LoginAuthenSucc;
  Login::YKLogin();
  Run(0.5);
  auto enter = [] { UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("EnterGame"); };
  servers.Refuse(1);
  enter();
  Run(1.5);  // until another tap counts
  EXPECT_NE(Box(), "");
  servers.Refuse(0);
  Login::SetSelectedServer(Login::GetGameServers(1));
  enter();
  Run(1);
  EXPECT_EQ(Box(), "This server is closed for maintenance. Choose another one, or come back later.");
  // After two heartbeats it would show if a refused connection were still watched: the panel for
  // reconnecting would open although the player never got in.
  Run(2 * NetService::HEARTBEAT_TIME, 1);
  EXPECT_FALSE(UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIReconnectPanel));
}

TEST_F(LoginTest, ANewListOfServersComesWhileThePlayerLooksForHis) {
  Login::YKLogin();
  Run(0.5);
  // The announcement would lie over the list and catch the touch.
  UIPanelManagerGlobal::instance->ClosePanel(UIPanelDefine::Announcement);
  servers.Fail("clientGameServerData.py", Fault::Hold);
  UIPanelManagerLocal::instance->GetPanel(UIPanelDefine::UILoginServerPanel)->Call("ChooseServer");
  // Touches the first area while the new list is still held. When the list arrives, the page he
  // chose has to stay; Find throws if it doesn't.
  Touch(*this, "click Login/ChooseServerPanel/gridServerArea/0");
  servers.LetGo();
  Run(1);
  EXPECT_NO_THROW(Find("pageOfPlayed")) << "another page comes under his finger";
}

// The game server counts its players by it.
TEST_F(LoginTest, AGameServerHearsAllAboutThePlayersGame) {
  Login::YKLogin();
  Run(0.5);
  // These values are global. They are set only while the address is built and put back before
  // anything is compared.
  DownloadManager::AppId = "4711";
  DownloadManager::setting.regionID = 12;
  PlatformManager::platformType = PlatformManager::PLATFORM_CORVALE;
  // This zone has no summer time, so the expected offset of +05:30 holds all year.
  Clock::SetZone("Asia/Kolkata");
  auto address = Login::GetUrl(E_URL_GAMESERVER);
  PlatformManager::platformType = 0;
  DownloadManager::AppId = "0";
  Clock::SetZone("");
  std::map<std::string, std::string> told;
  std::string asked = address.substr(address.find('?') + 1);
  for (auto pair : MUtils::Split(asked, "&")) {
    auto parts = MUtils::Split(pair, "=");
    told[std::string(parts[0])] = parts[1];
  }
  // The plus and the colon of +05:30 have to arrive as %2B and %3A, since a bare plus in a query
  // is commonly read as a space. The 4711 and the 12 are the values set above.
  std::pair<const char*, std::string> expected[] = {{"uid", Login::userID},
                                                    {"usercode", Login::userCode},
                                                    {"serviceId", "0"},
                                                    {"appId", "4711"},
                                                    {"sdkEnum", "37"},
                                                    {"adSpreadChannel", "0"},
                                                    {"appType", "android"},
                                                    {"clientVersion", "1.0.0"},
                                                    {"serverId", Login::GetEffectServerId()},
                                                    {"spreadPakageId", "12"},
                                                    {"timeZone", "%2B05%3A30"},
                                                    {"serviceCode", ""},
                                                    {"language", "10"}};
  for (auto& [name, value] : expected) EXPECT_EQ(told[name], value) << name;
  // Thirteen names are compared by value above; the other six are covered only by this count.
  EXPECT_EQ(told.size(), 19);
}

TEST_F(LoginTest, TheListOfServersIsReadAndErrorsAreRefused) {
  ExpectError("下载游戏服列表时发生网络连接错误");
  ExpectError("其他错误0");
  ExpectError("其他错误299");
  ExpectError("客户端批次号无效");
  // The state comes first, then one entry for each server. The entry "bad" has too few fields and
  // x is no number, so two of four are left. The first leaves port 80 out of its address; the
  // second takes the secure host from its last field instead of b.org.
  std::string list = "200;1,One,a.org,80,1,0;2,Two,b.org,81,2,0,12,1,1,secure.org;bad;x,y,z,1,1,1;";
  EXPECT_TRUE(Login::SetGameServerInfoByStr(&list));
  ASSERT_EQ(Login::gameServersDataAll.size(), 2);
  EXPECT_EQ(Login::GetGameServers(1)->url, "http://a.org");
  EXPECT_EQ(Login::GetGameServers(1)->showServerID, 1);
  EXPECT_EQ(Login::GetGameServers(2)->url, "https://secure.org");
  // The entry named last, 1, becomes the server in effect, while the first, with the name Sigrid,
  // ends up at the back of the list.
  Login::SetServersPlayed({"2|Sigrid|12|9210010", "9|Gone|1|1", "1"});
  EXPECT_EQ(Login::GetEffectServerId(), "1");
  EXPECT_EQ(Login::everLoginedServerList.back()->name, "Sigrid");
  // Only 200 is accepted: 299 is refused although a good entry follows it. A refused reply leaves
  // the two servers from before in place.
  for (auto refused : {"201", "299;1,One,a.org,80,1,0", "", "nonsense"}) {
    std::string reply = refused;
    EXPECT_FALSE(Login::SetGameServerInfoByStr(&reply)) << refused;
    EXPECT_EQ(Login::gameServersDataAll.size(), 2);
  }
}
}  // namespace
