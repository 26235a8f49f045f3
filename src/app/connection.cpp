#include "app/connection.h"

#include "core/keys.h"
#include "core/text.h"
#include "engine/files.h"
#include "engine/log.h"
#include "net/service.h"

namespace {
std::string Signed(const std::string& text) {
  auto digits = MUtils::Get16Md5Str(text + Keys::Text("signingKey"));
  for (auto& digit : digits) digit = static_cast<char>(std::toupper(digit));
  return digits;
}
}  // namespace

void Connection::Find(const std::string& settingsFile, std::function<void(bool found)> done) {
  auto file = Files::Read(settingsFile);
  auto settings = MUtils::ReadKeyTexts(file.value_or(""));
  auto batch = settings["branchNumber"];
  auto ask = [batch](const std::string& address) { return MUtils::Format(address, batch, gameCode, Signed(batch + gameCode)); };
  NetService::StartNewCoroutine(ask(settings["centerServerAddress"]), [ask, done](const std::string* text) {
    auto fields = MUtils::Split(text ? std::string_view(*text) : "", ";");
    if (fields.size() < 4 || fields[0] != "100") return Log::Error(Str("the center server said ", fields.empty() ? "nothing" : fields[0])), done(false);
    loginServerInfo = fields[1], resouceServer = fields[2], statisticianServer = fields[3];
    auto list = loginServerInfo + "/clientGameServerData.py?clientBatch={0}&gameCode={1}&safeMd5={2}";
    NetService::StartNewCoroutine(ask(list), [done](const std::string* text) {
      auto servers = MUtils::Split(text ? std::string_view(*text) : "", ";");
      for (size_t i = 1; i < servers.size(); ++i) {
        auto fields = MUtils::Split(servers[i], ",");
        if (fields.size() < 5 || fields[4] == "0") continue;  // 0: under maintenance
        gameServer = {std::string(fields[0]), std::string(fields[1]), "http://" + std::string(fields[2]), std::string(fields[3])};
        return done(true);
      }
      done(false);
    });
  });
}
