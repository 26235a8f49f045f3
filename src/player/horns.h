#pragma once
#include "engine/hook.h"
#include "net/messages.h"

// Notices that cross the top of the screen. The server keeps a pool of them; the client shows one after another, with a pause
// between them, then asks for the pool anew.

struct BroadcastParam {
  std::string param;
  Extension extension;
};
struct Broadcast {
  int32_t type = 0;  // 1 a player's, 2 the system's
  int32_t priority = 0;
  std::string triggerid;  // of the text
  int32_t count = 0;      // how often a player's is shown
  int64_t intervaltime = 0;
  int64_t createtime = 0, invalidtime = 0;
  std::vector<BroadcastParam> paramList;
  Extension extension;
};
struct GC_Get_BroadcastList_Msg {
  static constexpr int16_t wireId = 10400;
  int32_t feedback = 0;
  std::vector<Ptr<Broadcast>> broadcastList;
  Extension extension;
};
struct GC_Get_Broadcast_Msg {
  static constexpr int16_t wireId = 10401;
  int32_t feedback = 0;
  Ptr<Broadcast> broadcastList;
  Extension extension;
};
struct GC_Get_SystemBroadcastList_Msg {
  static constexpr int16_t wireId = 10403;
  int32_t feedback = 0;
  std::vector<Ptr<Broadcast>> systemBroadcastList;
  Extension extension;
};

class BroadcastCGMessage : CGMessage {
 public:
  static constexpr Request<10402> CG_Get_SystemBroadcastList{};
  static constexpr Request<10404> CG_Get_FreeTime{};  // the day's free horns; a chat message tells them
};

namespace RoleDataCenter {
void RequestLouder(int64_t milliseconds = 0);              // until the next one; 0: the usual pause
inline Hook<void(const Ptr<Broadcast>& notice)> showHorn;  // the horn panels install it
}  // namespace RoleDataCenter
