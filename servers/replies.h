#pragma once
#include "servers/game.h"

// A request that changes nothing may be answered by a file, sample/replies/15100.json, which is read anew each time:
//
//   {"15101": [7, "Bo", {"long": 5}, [[1, "first"], [2, "second"]]]}
//
// These are the reply's fields in order, without the code and the extensions. A number has 32 bits unless it is called a byte,
// short or long; a list inside a list is a record, as is {"record": [...]}. Where a line of code names the message, its members
// may be written by name, and nothing needs to be called anything:
//
//   BY_NAME(GC_Show_ChargeFee_Msg);      {"15101": {"name": "Bo"}}
#define BY_NAME(Message)                                     \
  [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = \
      GameServer::EnterMessage(Message::wireId, &GameServer::SendWritten<Message>)

namespace GameServer {
template <class M>
void SendWritten(JsonValue written) {
  M message{};
  Json::Read(written, message);
  Reply(std::move(message));
}
bool EnterMessage(int id, void (*send)(JsonValue written));
bool ReplyByFile(const std::string& file);  // false: there is none
}  // namespace GameServer
