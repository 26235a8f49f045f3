/*
 * Opens sessions and passes the messages of clients to the realm. The login page checks the
 * account's code and the chosen server, finds or adds the player, and gives him a new cookie; the
 * message page finds him by that cookie, decodes the body, lets the realm answer and encodes the
 * reply with the same codec. Both work on the player's Admission record, whose keys are replaced
 * when the client asks for new ones. Sessions that were replaced are remembered, so that their
 * clients can be told why they ended.
 */
#include "core/format.h"
#include "net/system_module.h"
#include "servers/accounts.h"
#include "servers/presence.h"
#include "servers/promises.h"
#include "servers/realm.h"

COMES_UNASKED(GC_System_Time_Msg, GC_Sys_Backstage_Msg);

// The two pages of the game server: the login, which opens a session, and the page that receives all messages.

namespace {
// Players from a shop aren't guests, because they have an account there.
bool IsGuest(const Account& account) { return account.name.empty() && account.device.find(".py ") == account.device.npos; }

PAGE(Game, "checkLogin", const WebRequest& request) {
  auto& realm = Realm::Running();
  auto* account = Shared<Accounts>()->Find(&Account::id, std::atoll(request["uid"].c_str()));
  // An account without a code is refused first, as an empty code in the request would otherwise
  // match it.
  if (!account || account->code.empty() || account->code != request["usercode"]) return {"20001"};
  auto& servers = Shared<GameServers>()->all;
  auto server =
      std::find_if(servers.begin(), servers.end(), [&](auto& one) { return std::to_string(one.id) == request["serverId"]; });
  if (server == servers.end() || server->state == 0) return {"20003"};

  // A role belongs to an account and a server together, so the same account has another role on
  // each server.
  auto found = std::find_if(realm.players.begin(), realm.players.end(), [&](auto& entry) {
    auto& session = entry.second.template Get<Admission>();
    return session.account == account->id && session.server == server->id;
  });
  auto& player = found == realm.players.end() ? realm.AddPlayer() : found->second;
  auto& session = player.Get<Admission>();
  // Must come before the next line, which overwrites the cookie and keys that an old client is
  // recognized and answered by.
  player.Get<EndedSessions>().Add(session, EndedSessions::Elsewhere);
  session = {account->id, server->id, Now(), "SESSION=" + Token(), {}};
  player.Get<Presence>().Return(Now());
  realm.BeginSession(player);
  const char* travels = realm.plain ? "0" : "1";
  // A guest with the id 7 gets "0&&&1&7&1&1", or "0&&&1&7&0&0" if the realm is plain.
  return {Str("0&&&", IsGuest(*account) ? 1 : 0, '&', player.id, '&', travels, '&', travels), 200, session.cookie};
}

// Tells a client that uses an old session why the session has ended.
std::string Farewell(std::string_view post, EndedSessions::Why why) {
  BytesWriter message, block;
  message.Write(GC_User_Unusual_Msg{why});
  // Repeats the number at the start of the client's own message.
  block.writeShort(MsgReader(post).readShort());
  block.writeByte(1);
  block.writeInt(static_cast<int32_t>(message.Bytes().size()) + 6);
  block.writeShort(GC_User_Unusual_Msg::wireId);
  block.writeBytes(message.Bytes());
  return block.Bytes();
}

PAGE(Game, "hr", const WebRequest& request) {
  auto& realm = Realm::Running();
  GameServer::Player* player = nullptr;
  ScramblerKeys keys;
  std::optional<EndedSessions::Why> ended;
  // Without this check, a request that has no cookie would match any record whose cookie is still
  // empty.
  if (!request.cookie.empty())
    for (auto& [id, one] : realm.players)
      if (auto& session = one.Get<Admission>(); session.cookie == request.cookie) {
        player = &one;
        keys = session.keys;
        break;
      }
  for (auto one = realm.players.begin(); !player && one != realm.players.end(); ++one)
    for (auto& old : one->second.Get<EndedSessions>().last)
      if (old.cookie == request.cookie) {
        ended = old.why;
        keys = old.keys;
      }
  if (!player && !ended) {
    Log::Warning("a message without a session");
    return WebReply{"", 403};
  }
  auto answer = [&](std::string_view post) { return ended ? WebReply{Farewell(post, *ended)} : realm.Answer(*player, post); };
  if (realm.plain) return answer(request.body);

  // `keys` is a copy from before the request is handled. So the answer to CG_Key is still encoded
  // with the keys its request came with, although the session already holds the new ones.
  DataHelper codec;
  // A client that still uses the built-in keys may not have received its new ones.
  if (!request.body.empty() && request.body[0] & 0x80) codec.Init(keys);
  auto body = DataHelper::uncompress(codec.Decode(request.body));
  if (!body) throw BadData("a damaged body");
  auto reply = answer(*body);
  if (reply.status != 200) return reply;
  // The codec is captured by value because this function outlives the page's local variables.
  reply.seal = [codec, serial = MsgReader(*body).readShort()](auto& block) {
    return codec.Encode(DataHelper::compress(block), serial);
  };
  return reply;
}

// Creates keys: a number, and its inverse modulo a prime.
ScramblerKeys NewKeys() {
  auto isPrime = [](int number) {
    for (int i = 2; i * i <= number; ++i)
      if (number % i == 0) return false;
    return true;
  };
  // The smallest possible pq is greater than the largest e. So e is never a multiple of the prime,
  // and an inverse exists.
  ScramblerKeys keys{.stages = static_cast<uint8_t>(Roll(0xF0, 0xF7)), .pq = Roll(65'536, 262'000), .e = Roll(2, 65'535), .d = 1};
  while (!isPrime(keys.pq)) ++keys.pq;
  // By Fermat's little theorem, e to the power of pq - 2 is the inverse of e modulo the prime pq;
  // the loop computes it by squaring. With pq = 7 and e = 3, power goes through 3, 2, 4, and d
  // becomes 3, then 3 * 4 % 7 = 5; indeed 3 * 5 % 7 = 1. The products exceed 32 bits, hence
  // int64_t.
  int64_t power = keys.e, d = 1;
  for (int left = keys.pq - 2; left > 0; left /= 2, power = power * power % keys.pq)
    if (left % 2) d = d * power % keys.pq;
  keys.d = static_cast<int32_t>(d);
  keys.key = Token();
  return keys;
}
ON(SystemCGMessage::CG_Key, Admission& session) {
  auto& keys = session.keys = NewKeys();
  Reply(GC_Key_Msg{.b1 = keys.stages,
                   .pq = keys.pq,
                   .e = keys.e,
                   .d = keys.d,
                   .extension = {static_cast<int16_t>(keys.key.size()), keys.key}});
}

void TellTime() {
  auto& realm = Realm::Running();
  // Shifts the time so that a day starts at 5 o'clock in the servers' zone. At 4:00 UTC in zone
  // +01:00 the shift is -4 hours, the result 0, and the countdown a full day.
  auto sinceRefresh = (Now() + (realm.zoneMinutes - 5 * 60) * 60'000LL) % day;
  int zone = std::abs(realm.zoneMinutes);
  // The sign is written separately, because dividing a negative offset would put a minus on both
  // parts: -90 minutes becomes "-01:30".
  auto timeZone = MUtils::Format("{0}{1:00}:{2:00}", realm.zoneMinutes < 0 ? "-" : "+", zone / 60, zone % 60);
  Reply(GC_System_Time_Msg{.time = Now(), .countDownTime = day - sinceRefresh, .timeZone = timeZone});
}
ON(SystemCGMessage::CG_Sys_GetTime) { TellTime(); }
AT_LOGIN() { TellTime(); }
ON(SystemCGMessage::CG_Sys_Backstage) { Reply(GC_Sys_Backstage_Msg{}); }
ON(SystemCGMessage::CG_Sys_Exit) { Reply(GC_Sys_Exit_Msg{}); }
ON(SystemCGMessage::CG_Client_SwitchLanguage, Spoken& spoken, int32_t language) {
  Reply(GC_Client_SwitchLanguage_Msg{.languageType = spoken.language = language});
}
}  // namespace
