#include "net/system_module.h"

#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/hook.h"
#include "host/language.h"
#include "net/server_time.h"
#include "net/service.h"

// The server's texts come in the player's language, so the server is told of each change.
AT_START {
  NorvikLocalization::AtChange(
      [] { SystemCGMessage::CG_Client_SwitchLanguage(Host::LanguageCode(NorvikLocalization::curLanguage), true); });
}

namespace SystemGCHandler {
void RequestKey() { SystemCGMessage::CG_Key(true); }

static void GC_Key(const GC_Key_Msg& msg) {
  // Without usable ones both sides go on by the built-in keys, as the first byte of each body says.
  if (!NetService::SetKeys({.stages = msg.b1, .pq = msg.pq, .e = msg.e, .d = msg.d, .key = msg.extension.optionalData}))
    TDDebug::LogNet("the server's keys are not usable", DebugLevel::Error);
  LoginAuthenSucc();
}
static void GC_Client_GetToken(const GC_Client_GetToken_Msg& msg) { ServerBack(msg.token); }
}  // namespace SystemGCHandler

MESSAGES(SystemGCMessage);
void SystemGCMessage::CollectObservers() {
  On(SystemDataCenter::ServerTime);
  On<GC_User_Unusual_Msg>();   // something about the user is unusual
  On<GC_Sys_Backstage_Msg>();  // the game was in the background
  On<GC_Sys_Exit_Msg>();       // the exit
  On(SystemGCHandler::GC_Key);
  On<GC_Client_SwitchLanguage_Msg>();
  On(SystemGCHandler::GC_Client_GetToken);
}
