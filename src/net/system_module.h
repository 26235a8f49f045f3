#pragma once
#include "engine/hook.h"
#include "net/messages.h"

// The System module: server time, keys, exit, language. Its chat lines are in player/world_chat.h, its rewards in
// player/granted_rewards.h.
class SystemCGMessage : CGMessage {
 public:
  static Asked CG_Sys_GetTime(bool needWait);  // the heartbeat too
  static Asked CG_Sys_Backstage(bool needWait);
  static Asked CG_Sys_Exit(bool needWait);
  static Asked CG_Key(bool needWait);
  // 1 recruit, 2 hero composing, 3 tasks, 4 daily tasks, 5 elite copy
  static Asked CG_OpenPanle(int32_t panleType, bool needWait);
  static Asked CG_Client_SwitchLanguage(int32_t languageType, bool needWait);
  static Asked CG_Client_GetToken(bool needWait);                                       // of the chat's translation
  static Asked CG_Get_Equipment_Ornaments(int64_t uid, int64_t heroid, bool needWait);  // what another player's hero wears
};

// The requests that the server has received, by their serials.
struct GC_Aync_Request_Msg {
  int32_t feedback = 0;
  std::vector<int16_t> requestIdList;
  Extension extension;
};
struct GC_System_Time_Msg {
  int32_t feedback = 0;
  int64_t time = 0;           // ms since 1970 UTC
  int64_t countDownTime = 0;  // ms from then to the next refresh
  std::string timeZone;       // "+08:00"
  Extension extension;        // a 32-bit number: above 0 the server was joined from several
};
struct GC_Key_Msg {
  int32_t feedback = 0;
  uint8_t b1 = 0;
  int32_t pq = 0, e = 0, d = 0;
  Extension extension;  // the key's bytes
};
struct GC_Client_GetToken_Msg {
  int32_t feedback = 0;
  std::string token;
  Extension extension;
};
namespace SystemGCHandler {
void RequestKey();  // after the game server's login
// What follows on the replies above; the login and the chat's translation install it.
inline Hook<void()> LoginAuthenSucc;
inline Hook<void(const std::string& token)> ServerBack;
}  // namespace SystemGCHandler
