#pragma once
#include "core/time.h"
#include "engine/hook.h"
#include "net/messages.h"
#include "servers/kept.h"
#include "servers/session_log.h"
#include "staticdata/shared/reward.h"

// The server's half of a feature: records of each player, and a handler for each request.
//
//   struct RecruitState { int32_t free = 1; };
//
//   ON(RecruitCGMessage::CG_Recruit, RecruitState& recruit, int32_t type) {
//     if (recruit.free > 0) --recruit.free;
//     else if (!Pay({ItemKinds::Diamond, 0, 100})) return Reply(GC_Recruit_Msg{.feedback = -2});
//     Reply(GC_Recruit_Msg{.heroId = Roll(1, 20)});
//   }
//
// Parameters that are references are records of the player, a Shared<T> is a record of all players, and values are read from the
// request in their order. If a handler throws, nothing is changed. Requests are handled one at a time, on a thread of the
// servers. Handlers may only use the tables and their parameters, no other data of the client.

#define ON(request, ...) SERVER_HALF(UNIQUE_NAME(handler_), (request, #request), __VA_ARGS__)
// Runs when the role has been loaded. Its messages reach the client before it enters the game.
#define AT_LOGIN(...) SERVER_HALF(UNIQUE_NAME(handler_), (When::Login), __VA_ARGS__)
// Runs for each player before his first request after 5 o'clock, and when the player is new.
#define EVERY_DAY(...) SERVER_HALF(UNIQUE_NAME(handler_), (When::Day), __VA_ARGS__)
// Runs after any request that has changed the record, so that handlers don't have to send the change:
//   CHANGED(RoleResBean& purse) { Reply(GC_Update_RoleRes_Msg{.roleResBean = purse}); }
#define CHANGED(...) SERVER_HALF(UNIQUE_NAME(handler_), (When::Change), __VA_ARGS__)

#define SERVER_HALF(name, when, ...)                                                        \
  static void name(__VA_ARGS__);                                                            \
  [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = GameServer::Enter<&name> when; \
  static void name(__VA_ARGS__)

class Realm;

namespace GameServer {
constexpr int64_t second = 1000, minute = 60 * second, hour = 60 * minute, day = 24 * hour;  // in milliseconds

int32_t Verdict();  // the result code of a successful request; tests can make it a refusal

// A player's role on one game server.
class Player : public Kept {
 public:
  Player(int32_t id, std::vector<std::string> files) : Kept(std::move(files)), id(id) {}
  const int32_t id;  // the id in the head of each request

  // Sends a message together with the next reply.
  template <class M>
  void Send(M message) {
    if constexpr (requires { message.feedback; })
      if (message.feedback == 0) message.feedback = Verdict();
    BytesWriter writer;
    writer.Write(message);
    Send(M::wireId, writer.Bytes());
  }
  void Send(int id, const std::string& bytes);

 private:
  friend class ::Realm;
  SessionLog line_;
};

Player& Me();  // the player whose request is being handled
// While this object exists, Me() returns the given player, so that calculations use his records.
class AskingAs {
 public:
  explicit AskingAs(Player& player);
  ~AskingAs();
  AskingAs(const AskingAs&) = delete;

 private:
  Player* before_;
};
std::map<int64_t, Player>& Players();  // all players by their id
Kept& World();
int64_t Now();               // milliseconds since 1970
DateTime TimeOfRealm();      // the time in the servers' time zone
int Roll(int from, int to);  // a random number; both ends are possible

template <class M>
void Reply(M message) {
  Me().Send(std::move(message));
}

// Changes what the present player owns. Kinds and ids are those of the tables.
bool Pay(const RewardSlot& price, int32_t times = 1);  // false: the player doesn't have enough, and nothing is taken
void Give(const RewardSlot& reward, int32_t times = 1);
// Adds to an amount. The result is limited by the type. False: it would become negative, and nothing changes.
template <class T>
bool Add(T& amount, int64_t by) {
  if (amount + by < 0) return false;
  amount = static_cast<T>(std::min<int64_t>(amount + by, std::numeric_limits<T>::max()));
  return true;
}
constexpr int64_t mostAtOnce = 10'000;  // limit for things that are stored one by one
// Defines how a feature changes the number of things of a kind. False: there are too few, and nothing changes:
//   KEEPS_KIND(ItemKinds::Hero, const RewardSlot& what, int64_t by) { ... }
#define KEEPS_KIND(kind, ...) KEEPER(UNIQUE_NAME(keeper_), kind, __VA_ARGS__)
#define KEEPER(name, kind, ...)                                                                    \
  static bool name(__VA_ARGS__);                                                                   \
  [[maybe_unused]] static const bool UNIQUE_NAME(entered_) = GameServer::EnterKeeper(kind, &name); \
  static bool name(__VA_ARGS__)
using Keeper = bool (*)(const RewardSlot& what, int64_t by);
bool EnterKeeper(int kind, Keeper change);

// A record shared by all players.
template <class T>
struct Shared {
  T& record = World().Get<T>();
  T* operator->() const { return &record; }
  T& operator*() const { return record; }
};
template <class T>
constexpr bool isShared = false;
template <class T>
constexpr bool isShared<Shared<T>> = true;

std::vector<int> Requests();  // the numbers of all requests with a handler
// Describe requests in words, by their number: "LotteryCGMessage::CG_Lottery(int32 id, int32 times)".
using RequestForm = std::function<std::string(Wire::Records&)>;
std::map<int, RequestForm>& RequestForms();

enum class When { Request, Login, Day, Change };
using Half = void (*)(MsgReader& request);
bool Enter(When when, std::string key, Half half);

template <class A>
decltype(auto) Take(MsgReader& request) {
  using T = std::remove_cvref_t<A>;
  if constexpr (std::is_same_v<T, Player>)
    return static_cast<A>(Me());
  else if constexpr (std::is_reference_v<A>)
    return static_cast<A>(Me().Get<T>());
  else if constexpr (isShared<T>)
    return T();
  else
    return request.Read<T>();
}
template <class... A>
void Call(void (*half)(A...), MsgReader& request) {
  std::tuple<A...> values{Take<A>(request)...};  // braces, because they guarantee the order
  std::apply(half, std::move(values));
}
template <class T, class... A>
std::string FirstRecord(void (*)(T&, A...)) {
  return std::string(Kept::NameOf<T>());
}
inline std::string FirstRecord(...) { return ""; }

template <auto half>
bool Enter(When when) {
  return Enter(when, when == When::Change ? FirstRecord(half) : "", [](MsgReader& request) { Call(half, request); });
}
// The parameters that a handler reads from its request: those that are values.
template <class A>
using ReadFrom = std::conditional_t<std::is_reference_v<A> || isShared<A>, std::tuple<>, std::tuple<A>>;
template <class... A>
decltype(std::tuple_cat(ReadFrom<A>()...)) ReadBy(void (*)(A...));
template <auto half, int16_t id, class... Fields>
bool Enter(const CGMessage::Request<id, Fields...>& request, const char* name) {
  static_assert(std::is_same_v<decltype(ReadBy(half)), std::tuple<Fields...>>, "the handler reads other fields than are sent");
  RequestForms()[id] = [&request, name](auto& records) { return Str(name, '(', request.Form(records), ')'); };
  return Enter(When::Request, std::to_string(id), [](MsgReader& request) { Call(half, request); });
}
}  // namespace GameServer
using namespace GameServer;  // only sources of the servers include this header
