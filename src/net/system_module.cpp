#include "net/system_module.h"

#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/hook.h"
#include "host/language.h"
#include "net/server_time.h"
#include "net/service.h"

Asked SystemCGMessage::CG_Sys_GetTime(bool needWait) { return Send(13401, needWait); }
Asked SystemCGMessage::CG_Sys_Backstage(bool needWait) { return Send(13404, needWait); }
Asked SystemCGMessage::CG_Sys_Exit(bool needWait) { return Send(13406, needWait); }
Asked SystemCGMessage::CG_Key(bool needWait) { return Send(13411, needWait); }
Asked SystemCGMessage::CG_OpenPanle(int32_t panleType, bool needWait) { return Send(13412, needWait, panleType); }
Asked SystemCGMessage::CG_Client_SwitchLanguage(int32_t languageType, bool needWait) {
  return Send(13413, needWait, languageType);
}
Asked SystemCGMessage::CG_Client_GetToken(bool needWait) { return Send(13418, needWait); }
Asked SystemCGMessage::CG_Get_Equipment_Ornaments(int64_t uid, int64_t heroid, bool needWait) {
  return Send(13408, needWait, uid, heroid);
}

// The server words what it sends in the player's language.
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
  On(13402, SystemDataCenter::ServerTime);
  On(13403);  // something about the user is unusual
  On(13405);  // the game was in the background
  On(13407);  // the exit
  On(13410, SystemGCHandler::GC_Key);
  On(13417);  // the language
  On(13419, SystemGCHandler::GC_Client_GetToken);
}
