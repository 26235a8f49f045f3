#pragma once
#include "engine/hook.h"
#include "net/messages.h"

// Notices that run across the top of the screen. The client shows the server's list one by one, with a pause between them, and
// then asks for a new list.

struct BroadcastParam {
  std::string param;
  Extension extension;
};
struct Broadcast {
  int32_t type = 0;  // 1: from a player, 2: from the system
  int32_t priority = 0;
  std::string triggerid;  // the id of the text
  int32_t count = 0;      // how often a player's notice is shown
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
  static constexpr Request<10404> CG_Get_FreeTime{};  // the number of free notices today; it comes with a chat message
};

namespace RoleDataCenter {
void RequestLouder(int64_t milliseconds = 0);              // shows the next notice after this time; 0: after the usual pause
inline Hook<void(const Ptr<Broadcast>& notice)> showHorn;  // shows a notice; the panels for notices set it
}  // namespace RoleDataCenter
