/*
 * Answers the login centre's pages with short texts: a numeric code, followed by data where there
 * is some, split by separators such as & and |. The account pages first look for missing fields,
 * then check the signature, and only then look at the values and the stored accounts, so the first
 * failed check decides the code. Registering and both kinds of login end in Welcome, which gives
 * the account a fresh code and lists its roles. Passwords are kept only as a salt and a digest.
 */
#include <openssl/crypto.h>
#include <openssl/evp.h>

#include "core/text.h"
#include "engine/files.h"
#include "player/role_records.h"
#include "servers/accounts.h"
#include "servers/realm.h"

// The login centre: accounts, the list of game servers, notices.

namespace {
// The code of the first missing field; 0: all are there.
struct Needed {
  const char* field;
  int code;
};
// The order of the list decides which code is returned. With a userName but neither passWord nor
// gameCode, login.py answers 1204. An absent field and an empty one count the same, because the
// request returns an empty text for both.
int Missing(const WebRequest& request, std::initializer_list<Needed> fields) {
  for (auto& needed : fields)
    if (request[needed.field].empty()) return needed.code;
  return 0;
}

// Derives 32 bytes with PBKDF2 and returns them as hex text. The stored digests depend on the
// hash, the 20,000 rounds and the size, so changing one of these makes the existing passwords
// fail.
std::string Digest(const std::string& password, const std::string& salt) {
  unsigned char digest[32];
  PKCS5_PBKDF2_HMAC(password.data(), static_cast<int>(password.size()), reinterpret_cast<const unsigned char*>(salt.data()),
                    static_cast<int>(salt.size()), 20'000, EVP_sha256(), sizeof digest, digest);
  return ToHex({reinterpret_cast<const char*>(digest), sizeof digest});
}
// The salt has to be set first, because the digest is computed from it. Each new password gets a
// new salt.
void SetPassword(Account& account, const std::string& password) {
  account.salt = Token();
  account.digest = Digest(password, account.salt);
}
// Compares the sizes first, because CRYPTO_memcmp reads the same number of bytes from both texts.
// An account with an empty digest therefore matches no password. The time of the comparison
// doesn't depend on where the digests differ.
bool IsPassword(const Account& account, const std::string& password) {
  auto digest = Digest(password, account.salt);
  return digest.size() == account.digest.size() && CRYPTO_memcmp(digest.data(), account.digest.data(), digest.size()) == 0;
}
// Lengths from 6 to 12 are accepted, both included: 5 returns tooShort, 12 returns 0 and 13
// returns tooLong.
int LengthFault(const std::string& text, int tooShort, int tooLong) {
  int length = MUtils::GetCharactorCount(text);
  return length < 6 ? tooShort : length > 12 ? tooLong : 0;
}

// The new account takes the present value of the counter, which then moves on, so the next one
// gets another id.
Account& Add(Accounts& accounts) { return accounts.all.emplace_back(Account{.id = accounts.next++}); }

// The reply to a successful login: the code for the game servers, and the account's roles, the last one played at the end.
WebReply Welcome(Account& account, int code = 0) {
  // Replaces the code of the previous login.
  account.code = Token();
  // The time of the last login is the key, so the map's order puts the latest role at the end.
  std::map<int64_t, std::string> roles;
  for (auto& [id, player] : Players())
    if (auto& session = player.Get<Admission>(); session.account == account.id) {
      auto& role = player.Get<RoleInfoBean>();
      auto name = role.name;
      // These two characters separate roles and their fields in the reply, so a name containing
      // them would shift what follows. "A&B|C" is sent as "ABC".
      std::erase_if(name, [](char c) { return c == '&' || c == '|'; });
      roles[session.login] = Str('&', session.server, '|', name, '|', role.lv, '|', role.image);
    }
  // A reply with one role looks like "0&7&code&1|Ann|12|3": result, account id, code, then server,
  // name, level and image.
  auto text = Str(code, '&', account.id, '&', account.code);
  for (auto& [time, role] : roles) text += role;
  return {text};
}
}  // namespace

// Logs in a player without name and password.
WebReply WelcomeFrom(const std::string& device) {
  Shared<Accounts> accounts;
  auto* guest = accounts->Find(&Account::device, device);
  // The first visit from a device creates its account; later visits find the same one again.
  if (!guest) {
    guest = &Add(*accounts);
    guest->device = device;
  }
  return Welcome(*guest);
}
// Also sends results that need no further data, such as 2100 after mailing a code and 2400 after
// mailing a password.
WebReply Refuse(int code) { return {std::to_string(code)}; }

PAGE(Login, "clientGameServerData.py", const WebRequest& request) {
  if (request["clientBatch"].empty()) return Refuse(201);
  if (!IsSigned(request, {"clientBatch", "gameCode"})) return Refuse(202);
  auto address = Realm::Running().addresses[Host::Game];
  auto port = address.substr(address.rfind(':') + 1);
  std::string text = "200";
  for (auto& server : Shared<GameServers>()->all)
    text += Str(';', server.id, ',', server.name, ",127.0.0.1,", port, ',', server.state, ",0,", server.id, ',', server.id);
  return {text};
}

PAGE(Login, "login.py", const WebRequest& request) {
  if (int code = Missing(request, {{"userName", 1203}, {"passWord", 1204}, {"gameCode", 1205}, {"safeMd5", 1206}}))
    return Refuse(code);
  if (!IsSigned(request, {"userName", "passWord", "gameCode"})) return Refuse(1207);
  auto* account = Shared<Accounts>()->Find(&Account::name, request["userName"]);
  // An unknown name and a wrong password get the same code, so the reply doesn't tell which of
  // them was wrong.
  return account && IsPassword(*account, request["passWord"]) ? Welcome(*account) : Refuse(11);
}

PAGE(Login, "newQuickerData.py", const WebRequest& request) {
  if (int code = Missing(request, {{"IDFA", 1101}, {"gameCode", 1102}, {"safeMd5", 1103}})) return Refuse(code);
  if (!IsSigned(request, {"IDFA", "gameCode"})) return Refuse(1104);
  return WelcomeFrom(request["IDFA"]);
}

PAGE(Login, "registered.py", const WebRequest& request) {
  auto name = request["userName"], password = request["passWord"];
  if (int code = Missing(
          request, {{"userName", 1003}, {"passWord", 1004}, {"confirmPassWord", 1005}, {"gameCode", 1006}, {"safeMd5", 1007}}))
    return Refuse(code);
  if (!IsSigned(request, {"userName", "passWord", "confirmPassWord", "gameCode"})) return Refuse(1013);
  // LengthFault returns 0 for a fitting length, which lets the checks go on.
  if (int code = LengthFault(name, 1008, 1009)) return Refuse(code);
  if (int code = LengthFault(password, 1010, 1011)) return Refuse(code);
  if (password != request["confirmPassWord"]) return Refuse(1012);
  Shared<Accounts> accounts;
  if (accounts->Find(&Account::name, name)) return Refuse(16);
  auto& account = Add(*accounts);
  account.name = name;
  // This field isn't required and may be empty. Such an account can't use findPassWord.py, which
  // refuses an empty bindEmail.
  account.email = request["bindEmail"];
  SetPassword(account, password);
  return Welcome(account);
}

// Sends a code to an e-mail address. With this code the player can register with the address as his name.
PAGE(Login, "registerFetchIdentifyCode.py", const WebRequest& request) {
  auto address = request["bindPhone"];
  if (int code = Missing(request, {{"bindPhone", 2101}, {"gameCode", 2103}, {"safeMd5", 2104}})) return Refuse(code);
  if (!IsSigned(request, {"bindPhone", "gameCode"})) return Refuse(2105);
  if (!MUtils::IsEmailAddress(address)) return Refuse(2102);
  Shared<Accounts> accounts;
  if (accounts->Find(&Account::name, address)) return Refuse(2106);
  // A further request for the same address overwrites the earlier code, so only the latest one
  // counts. It has six digits.
  auto& code = accounts->codes[address] = std::to_string(Roll(100'000, 999'999));
  Realm::Running().Mail(address, "Your code is " + code);
  return Refuse(2100);
}
PAGE(Login, "newPhoneRegister.py", const WebRequest& request) {
  auto address = request["bindPhone"];
  if (int code = Missing(
          request, {{"bindPhone", 2601}, {"passWord", 2603}, {"identifyCode", 2604}, {"gameCode", 2605}, {"safeMd5", 2606}}))
    return Refuse(code);
  if (!IsSigned(request, {"bindPhone", "passWord", "identifyCode", "gameCode"})) return Refuse(2607);
  if (!MUtils::IsEmailAddress(address)) return Refuse(2602);
  Shared<Accounts> accounts;
  if (accounts->Find(&Account::name, address)) return Refuse(2608);
  // An address that never asked for a code gets the same answer as one with a wrong code.
  if (auto code = accounts->codes.find(address); code == accounts->codes.end() || code->second != request["identifyCode"])
    return Refuse(2609);
  // Each code is good for one registration only.
  accounts->codes.erase(address);
  auto& account = Add(*accounts);
  // The address serves as both name and e-mail, so findPassWord.py needs it in both fields.
  account.name = account.email = address;
  SetPassword(account, request["passWord"]);
  return Welcome(account, 2600);
}

// Sends a new password to the account's e-mail address.
PAGE(Login, "findPassWord.py", const WebRequest& request) {
  if (int code = Missing(request, {{"userName", 2401}, {"bindEmail", 2402}, {"gameCode", 2405}, {"safeMd5", 2406}}))
    return Refuse(code);
  if (!IsSigned(request, {"userName", "bindEmail", "identifyCode", "gameCode"})) return Refuse(2407);
  auto* account = Shared<Accounts>()->Find(&Account::name, request["userName"]);
  if (!account) return Refuse(2408);
  if (account->email != request["bindEmail"]) return Refuse(2411);
  // Eight characters lie within the 6 to 12 that registered.py accepts. The old password stops
  // working as soon as SetPassword has run.
  auto password = Token().substr(0, 8);
  SetPassword(*account, password);
  Realm::Running().Mail(account->email, "Your new password is " + password);
  return Refuse(2400);
}

// How often the game was started on each device.
struct Starts {
  std::map<std::string, int32_t> byDevice;
};
PAGE(Login, "activeIDFA.py", const WebRequest& request) {
  if (!IsSigned(request, {"gameCode", "appId", "sdkEnum", "adSpreadChannel", "serverId", "appType", "deviceIDFA", "deviceIDFV",
                          "deviceIMEI", "deviceMac", "deviceModel", "deviceOS", "clientVersion"}))
    return Refuse(1);
  // A device seen for the first time starts from 0, so its first start is stored as 1.
  ++Shared<Starts>()->byDevice[request["deviceIDFA"]];
  return {"0"};
}
PAGE(Login, "clientConfig.py", const WebRequest& request) {
  if (!IsSigned(request, {"passportId", "humanId", "sdkEnum", "serverId", "gameCode"})) return Refuse(6401);
  auto at = Realm::Running().addresses[Host::Login];
  return {Str("6400|4711|", at, "/help.html|", at, "/help.html")};
}
PAGE(Login, "help.html", const WebRequest&) { return {"The sample world has no forum, and nobody there to report to."}; }
// The notices in the client's language. Each language has a file named by its number, with a notice in each line.
PAGE(Login, "clientNotice.py", const WebRequest& request) {
  if (!IsSigned(request, {"gameCode"})) return {""};
  constexpr int english = 10;
  auto news = [](int language) { return Files::Read(Str(Realm::Running().sample, "/news/", language, ".txt")); };
  // The language becomes a number before it is part of the path. If there is no file for it, the
  // English one is used, and without that the reply is empty.
  auto own = news(MUtils::PraseInt(request["language"], english));
  auto text = own ? *own : news(english).value_or("");
  // The notices are separated by | in the reply, so the lines "A" and "B" are sent as "A|B".
  std::ranges::replace(text, '\n', '|');
  return {text};
}
