#pragma once
#include "engine/unique_name.h"
#include "net/messages.h"

// What the client is told. A message answers the requests that it names (src/net/wire.h). When it comes without one of them, that
// is said here:
//   COMES_UNASKED(GC_Update_RoleRes_Msg, GC_Update_Role_Msg);      // whenever there is something to tell
//   COMES_AT_LOGIN(GC_Show_Artifact_List_Msg);
//   COMES_WITH(GC_Show_Lottery_Msg, LotteryCGMessage::CG_Ref_Prop);  // with the answer to another request
// All else that a handler tells is an error and isn't sent: a screen would rely on what other servers leave out.
#define COMES_UNASKED(...) PROMISE(GameServer::Promise<__VA_ARGS__>(GameServer::unasked))
#define COMES_AT_LOGIN(...) PROMISE(GameServer::Promise<__VA_ARGS__>(GameServer::theLogin))
#define COMES_WITH(Message, ...) \
  PROMISE([](auto&... requests) { return (GameServer::Promise<Message>(requests.id) && ...); }(__VA_ARGS__))
#define PROMISE(...) [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = __VA_ARGS__

namespace GameServer {
constexpr int unasked = 0, theLogin = 13002;  // among the requests that bring a message
std::map<int, std::set<int>>& Promises();     // which requests bring a message besides those that it answers
template <class... M>
bool Promise(int request) {
  (Promises()[M::wireId].insert(request), ...);
  return true;
}
std::vector<std::string> TakeUnpromised();  // messages that handlers have told since the last call without a promise
}  // namespace GameServer
