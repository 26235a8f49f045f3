#pragma once
#include "engine/hook.h"
#include "net/messages.h"

// Replies that bring nothing but their result code.
using GC_User_Unusual_Msg = BareReply<13403>;
using GC_Sys_Backstage_Msg = BareReply<13405>;
using GC_Sys_Exit_Msg = BareReply<13407>;

// The System module: server time, keys, exit, language. Its chat lines are in player/world_chat.h, its rewards in
// player/granted_rewards.h.
class SystemCGMessage : CGMessage {
 public:
  static constexpr Request<13401> CG_Sys_GetTime{};  // the heartbeat too
  static constexpr Request<13404> CG_Sys_Backstage{};
  static constexpr Request<13406> CG_Sys_Exit{};
  static constexpr Request<13411> CG_Key{};
  // 1 recruit, 2 hero composing, 3 tasks, 4 daily tasks, 5 elite copy
  static constexpr Request<13412, int32_t> CG_OpenPanle{"panleType"};
  static constexpr Request<13413, int32_t> CG_Client_SwitchLanguage{"languageType"};
  static constexpr Request<13418> CG_Client_GetToken{};  // of the chat's translation
  static constexpr Request<13408, int64_t, int64_t> CG_Get_Equipment_Ornaments{"uid",
                                                                               "heroid"};  // what another player's hero wears
};

// The requests that the server has received, by their serials.
struct GC_Aync_Request_Msg {
  static constexpr int16_t wireId = 13001;
  int32_t feedback = 0;
  std::vector<int16_t> requestIdList;
  Extension extension;
};
struct GC_System_Time_Msg {
  static constexpr int16_t wireId = 13402;
  int32_t feedback = 0;
  int64_t time = 0;           // ms since 1970 UTC
  int64_t countDownTime = 0;  // ms from then to the next refresh
  std::string timeZone;       // "+08:00"
  Extension extension;        // a 32-bit number: above 0 the server was joined from several
};
struct GC_Key_Msg {
  static constexpr int16_t wireId = 13410, answers[] = {13411};
  int32_t feedback = 0;
  uint8_t b1 = 0;
  int32_t pq = 0, e = 0, d = 0;
  Extension extension;  // the key's bytes
};
struct GC_Client_SwitchLanguage_Msg {
  static constexpr int16_t wireId = 13417, answers[] = {13413};
  int32_t feedback = 0;
  int32_t languageType = 0;
  Extension extension;
};
struct GC_Client_GetToken_Msg {
  static constexpr int16_t wireId = 13419;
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
