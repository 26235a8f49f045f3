#pragma once
#include "engine/unique_name.h"
#include "net/messages.h"

// Which messages a handler may send. A message always answers the requests that it names (src/net/wire.h). All other cases are
// declared:
//   COMES_UNASKED(GC_Update_RoleRes_Msg, GC_Update_Role_Msg);      // whenever there is something to tell
//   COMES_AT_LOGIN(GC_Show_Artifact_List_Msg);
//   COMES_WITH(GC_Show_Lottery_Msg, LotteryCGMessage::CG_Ref_Prop);  // with the answer to another request
// Sending any other message is an error, and the message is dropped. Otherwise a screen might rely on something that other
// servers don't send.
#define COMES_UNASKED(...) PROMISE(GameServer::Promise<__VA_ARGS__>(GameServer::unasked))
#define COMES_AT_LOGIN(...) PROMISE(GameServer::Promise<__VA_ARGS__>(GameServer::theLogin))
#define COMES_WITH(Message, ...) \
  PROMISE([](auto&... requests) { return (GameServer::Promise<Message>(requests.id) && ...); }(__VA_ARGS__))
#define PROMISE(...) [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = __VA_ARGS__

namespace GameServer {
constexpr int unasked = 0, theLogin = 13002;  // stand for the request number where a message comes without one
std::map<int, std::set<int>>& Promises();     // the messages that a request may bring in addition to its replies
template <class... M>
bool Promise(int request) {
  (Promises()[M::wireId].insert(request), ...);
  return true;
}
std::vector<std::string> TakeUnpromised();  // messages that handlers have sent without a declaration since the last call
}  // namespace GameServer
