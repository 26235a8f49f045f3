/*
 * Finds the servers in a chain: the settings give the center server's address, its answer gives
 * the login server's, and that one is asked for the game servers. Find must come first, because it
 * fills the settings that the other requests read through Address. The addresses from the center
 * server stay in shared variables, so later requests use the latest good answer.
 */
#include "app/connection.h"

#include "app/login/level_manager_login.h"
#include "core/keys.h"
#include "core/text.h"
#include "engine/files.h"
#include "engine/log.h"
#include "net/service.h"

static KeyTexts settings;

static std::string Address(const std::string& address) {
  // The signature covers the plain batch followed by the game code, while the address carries the
  // batch URL-encoded.
  auto batch = Connection::Setting("branchNumber");
  return MUtils::Format(address, MUtils::UrlEncode(batch), Connection::gameCode, Connection::Sign(batch + Connection::gameCode));
}

std::string Connection::Setting(const std::string& name) {
  auto at = settings.find(name);
  // A missing name gives an empty text, the same as an empty value.
  return at == settings.end() ? "" : at->second;
}
std::string Connection::Sign(const std::string& text, bool upperCase) {
  auto digits = MUtils::Get16Md5Str(text + Keys::Text("signingKey"));
  if (upperCase)
    for (auto& digit : digits) digit = static_cast<char>(std::toupper(digit));
  return digits;
}

void Connection::Find(const std::string& settingsFile, std::function<void(bool found)> done) {
  // An unreadable file is treated as an empty one, and the old settings are replaced either way.
  settings = MUtils::ReadKeyTexts(Files::Read(settingsFile).value_or(""));
  RequestCenterServer([done](bool found) { found ? RequestGameServer(done) : done(false); });
}

void Connection::RequestCenterServer(std::function<void(bool mayGoOn)> done) {
  NetService::StartNewCoroutine(Address(Setting("centerServerAddress")), [done](const std::string* text) {
    auto fields = MUtils::Split(text ? std::string_view(*text) : "", ";");
    // Needs "100" and at least three more fields, as in "100;a;b;c". Otherwise the stored
    // addresses stay as they were.
    if (fields.size() < 4 || fields[0] != "100") return Log::Error(Str("the center server said ", fields[0])), done(false);
    loginServerInfo = fields[1], resouceServer = fields[2], statisticianServer = fields[3];
    done(true);
  }, false, true);
}

void Connection::RequestGameServer(std::function<void(bool found)> done) {
  NetService::StartNewCoroutine(Address(loginServerInfo + "/clientGameServerData.py?clientBatch={0}&gameCode={1}&safeMd5={2}"),
                                [done](const std::string* text) {
                                  bool found = LevelManagerLogin::SetGameServerInfoByStr(text);
                                  // The callback may be left out, and calling an empty
                                  // std::function would throw.
                                  if (done) done(found);
                                });
}
