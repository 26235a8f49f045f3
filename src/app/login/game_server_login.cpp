// Logs in to the game server: opens a session, fetches the keys and the role, and enters the game.
#include "app/login/error_notice.h"
#include "app/login/level_manager_login.h"
#include "core/analytics.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "core/text.h"
#include "net/service.h"
#include "net/system_module.h"
#include "platform/platform_manager.h"
#include "player/notification_manager.h"
#include "player/role_data_center.h"
#include "player/role_messages.h"

using NorvikLocalization::Get, NorvikLocalization::GetGULK;

static void GetLoginGameResult(LoginAttempt& attempt, const std::string* str) {
  using Login = LevelManagerLogin;
  if (!str) return MUtils::ShowNoticeWithoutCancel(Get("Connect_server_Fail"));
  auto fields = MUtils::Split(*str, "&");
  auto code = MUtils::Parse<int>(fields[0]);
  // The player's id is the fifth field. A refusal may be shorter, so a missing id is an error only
  // together with LOGIN_SUCC: "11" alone still reaches its own message below.
  auto player = fields.size() > 4 ? MUtils::Parse<int32_t>(fields[4]) : std::nullopt;
  if (!code || (code == LOGIN_SUCC && !player)) return MUtils::ShowNoticeWithoutCancel(GetGULK("Login_LoginserverFeedBack_null"));
  if (code == PLATFORM_FAIL)
    return MUtils::ShowNoticeWithoutCancel(ErrorNotice::Text(*code),
                                           LoginAttempt::Mine([] { Login::SetLoginState(LS_LOGIN_START); }));
  // This refusal brings its own sentence in the second field. Without that field it falls through
  // to the general refusal below.
  if (code == PLATFORM_BLACK && fields.size() > 1) return MUtils::ShowNoticeWithoutCancel(std::string(fields[1]));
  if (code != LOGIN_SUCC) {
    Log::Warning("AUTHEN_FAIL");
    return MUtils::ShowNoticeWithoutCancel(ErrorNotice::Text(*code));
  }

  // A fourth field surely exists here, because a success without a readable fifth field has
  // already returned.
  Login::isYKLogin = fields[3] == "1";
  NetService::uniqueId = *player;
  // These two switches come as a pair at the end of the answer: "0&a&b&1&77&1&0" turns compression
  // on and encoding off. A shorter answer leaves both settings as they are.
  if (fields.size() > 6) {
    NetService::NET_MESSAGE_COMPRESS = fields[5] == "1";
    NetService::NET_MESSAGE_ENCODE = fields[6] == "1";
  }
  // The order matters: SetGameServerUrl takes its server from the selection, and the address must
  // be set before the key is requested from that server.
  Login::SetSelectedServer(attempt.server);
  Login::SetGameServerUrl();
  Login::everOpendBindAccountPanel = false;
  SivaroSDK::SendAnalyticsEvt(SivaroSDK::GameServerAccepts);
  SystemGCHandler::RequestKey();
}

void LevelManagerLogin::SetGameServerUrl() {
  auto server = GetEffectServerInfo();
  // Without a server the session's id and the address stay unchanged.
  if (!server) return Log::Error("SetGameServerUrl is null");
  Session::serverID = server->serverID;
  NetService::SetUrl(Str(server->url, ':', server->port, "/hr?uid=", MUtils::UrlEncode(userID)));
}

// With these shops the wait ends after three seconds: their own screens may stand over the game.
float LevelManagerLogin::LoginBlockerSeconds() {
  using namespace PlatformManager;
  return platformType == PLATFORM_TERRANO || platformType == PLATFORM_QUICKSDK ? 3 : 0;
}

void LevelManagerLogin::LoginGameServer() {
  auto server = GetEffectServerInfo();
  if (!server) return MUtils::ShowNoticeWithoutCancel(GetGULK("ClientBatchInvalid_noserverlist"));
  NetService::ClearAllData();  // otherwise the client would still request the time of a server that refused him before
  // The attempt carries the server that was effective when the request was made, so the answer
  // selects that one even if the selection has changed meanwhile.
  LoginAttempt::Begin({.server = server}).Ask(GetUrl(E_URL_GAMESERVER), GetLoginGameResult, LoginBlockerSeconds());
}

void LevelManagerLogin::LoginAuthenSucc() {
  RoleCGMessage::CG_Loading_Role(true);
  NotificationManager::CancelAllNotify();
}

ANSWERS(SivaroSDK::commonArgs, []() -> SivaroSDK::Arguments {
  // GetEffectServerInfo falls back to the last server of the list, so without the test for 0 the
  // events would name a server before the session has one.
  auto server = Session::serverID != 0 ? LevelManagerLogin::GetEffectServerInfo() : nullptr;
  if (!server) return {};
  return {{"server_id_server_name", server->serverName},
          {"server_id", Str(server->serverID)},
          {"vp_global_level", Str(RoleDataCenter::Info().lv)}};
});
