/*
 * Logs a guest in through a chain of requests, each started by the answer to the one before.
 * YKLogin gets a user id and code from the login centre, LoginGameServer presents them to the
 * chosen game server and sets up NetService from its answer, and once the keys have arrived
 * LoginAuthenSucc asks for the role. The id and code are static, so they outlast the scene. A
 * refused request is logged and ends the chain.
 */
#include "app/level_manager_login.h"

#include "app/connection.h"
#include "core/keys.h"
#include "core/per_player.h"
#include "core/text.h"
#include "host/device.h"
#include "net/service.h"
#include "net/system_module.h"
#include "player/role_messages.h"
#include "scene/game_state.h"
#include "scene/loading_panel.h"
#include "ui/panel.h"

COMPONENT(LevelManagerLogin, LevelManagerBase);
LEVEL_MANAGER(LevelManagerLogin, Main::GS_LOGIN);

void LevelManagerLogin::InitUIPanel() { UIPanelManagerLocal::Release(); }
void LevelManagerLogin::StartLevel() {
  UILoadingPanel::Hide();
  UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::UILoginServerPanel);
}

void LevelManagerLogin::YKLogin() {
  auto device = Host::DeviceId();
  // The plain device id is signed, while the address below carries it URL-encoded. The order of
  // the three parts matters, as does the upper case: "a3f" is sent as "A3F".
  auto signature = MUtils::Get16Md5Str(device + Connection::gameCode + Keys::Text("signingKey"));
  for (auto& digit : signature) digit = static_cast<char>(std::toupper(digit));
  // The script's name is appended without a separator, so loginServerInfo has to end with one.
  auto url = Connection::loginServerInfo + MUtils::Format("newQuickerData.py?IDFA={0}&IDFV=&gameCode={1}&safeMd5={2}&serverShowEnum=2",
                                                          MUtils::UrlEncode(device), Connection::gameCode, signature);
  NetService::StartNewCoroutine(url, [](const std::string* text) {
    // A missing answer is treated as an empty one and refused. "0&17&abc" gives userID "17" and
    // userCode "abc"; after a refusal both keep their former values.
    auto fields = MUtils::Split(text ? std::string_view(*text) : "", "&");
    if (fields.size() < 3 || fields[0] != "0") return Log::Error("the login centre refused the guest");
    userID = fields[1], userCode = fields[2];
    LoginGameServer();
  });
}

// Needs userID, userCode and Connection::gameServer to be filled in.
void LevelManagerLogin::LoginGameServer() {
  auto& server = Connection::gameServer;
  Session::serverID = MUtils::PraseInt(server.id, 0);
  auto url = MUtils::Format("{0}:{1}/checkLogin?uid={2}&usercode={3}&serverId={4}", server.url, server.port, MUtils::UrlEncode(userID),
                            MUtils::UrlEncode(userCode), server.id);
  NetService::StartNewCoroutine(url, [](const std::string* text) {
    auto fields = MUtils::Split(text ? std::string_view(*text) : "", "&");
    if (fields.size() < 5 || fields[0] != "0") return Log::Error(Str("the game server refused the login: ", fields[0]));
    NetService::uniqueId = MUtils::PraseInt(fields[4], 0);
    // Both switches come together or not at all: "0&a&b&c&42&1&0" gives the id 42, compression on
    // and encoding off, while an answer of five or six fields leaves them as they were.
    if (fields.size() >= 7) NetService::NET_MESSAGE_COMPRESS = fields[5] == "1", NetService::NET_MESSAGE_ENCODE = fields[6] == "1";
    // Set before RequestKey, since the keys already come from this game server.
    NetService::SetUrl(MUtils::Format("{0}:{1}/hr?uid={2}", Connection::gameServer.url, Connection::gameServer.port, userID));
    SystemGCHandler::RequestKey();
  }, true, true);
}
void LevelManagerLogin::LoginAuthenSucc() { RoleCGMessage::CG_Loading_Role(true); }
