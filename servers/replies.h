#pragma once
#include "servers/game.h"

// A request that changes nothing can be answered from a file, sample/replies/15100.json. It is read again each time:
//
//   {"15101": [7, "Bo", {"long": 5}, [[1, "first"], [2, "second"]]]}
//
// The values are the reply's fields in order, without the result code and the extensions. Numbers have 32 bits unless they are
// marked as byte, short or long. A list inside a list is a record, as is {"record": [...]}. With the following line in the code
// the members can be written by name, and numbers need no marks:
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
bool ReplyByFile(const std::string& file);  // false: there is no such file
}  // namespace GameServer
