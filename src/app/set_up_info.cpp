/*
 * Keeps three help addresses in one array that lasts as long as the program. RequestSetupInfo asks
 * the login server for them, Take stores the answer, and the getters fall back to a localized text
 * while an entry is empty. The last lines let the chat and the login centre read values that are
 * kept here and in the login code.
 */
#include "app/set_up_info.h"

#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "app/update_version.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/text.h"
#include "net/service.h"
#include "platform/platform_manager.h"
#include "social/chat/talk_panel.h"
#include "social/login_centre.h"

namespace {
struct Address {
  const char* text;  // key of the text that is used while the address is unknown
  std::string known;
  std::string Get() const { return known.empty() ? NorvikLocalization::Get(text) : known; }
};
// The order matters: reply field i + 1 fills entry i, and the getters use fixed indexes.
Address addresses[] = {
    {"setting_info_qq_address", ""}, {"setting_info_bbs_address", ""}, {"setting_info_bug_report_address", ""}};

void Take(const std::string* reply) {
  if (!reply) return;  // the network code has logged the error
  auto fields = MUtils::Split(*reply, "|");
  constexpr int success = 6400;
  if (MUtils::Parse<int>(fields[0]) != success) return;
  // "6400|a|b|c" has four fields, 1 + 3, and is accepted. With any other number of fields no
  // address changes.
  if (fields.size() != 1 + std::size(addresses)) return Log::Error(Str("param num error ", fields.size(), ' ', *reply));
  for (size_t i = 0; i < std::size(addresses); ++i) addresses[i].known = fields[i + 1];
}
}  // namespace

namespace SetUpInfoManager {
std::string GetQQAddress() { return addresses[0].Get(); }
std::string GetBBSAddress() { return addresses[1].Get(); }
std::string GetBugReportAddress() { return addresses[2].Get(); }

void RequestSetupInfo(std::function<void()> told) {
  // When all addresses are known, this returns without calling `told`.
  if (std::ranges::none_of(addresses, [](auto& address) { return address.known.empty(); })) return;
  auto passport = LevelManagerLogin::userID, role = std::to_string(Session::roleKey),
       channel = std::to_string(PlatformManager::platformType), server = LevelManagerLogin::GetEffectServerId();
  auto& game = DownloadManager::gameCode;
  // The signature joins the values in the order of the URL's parameters, with the passport as it
  // is before URL encoding.
  NetService::StartNewCoroutine(
      DownloadManager::loginServerInfo +
          MUtils::Format("clientConfig.py?passportId={0}&humanId={1}&sdkEnum={2}&serverId={3}&gameCode={4}&safeMd5={5}",
                         MUtils::UrlEncode(passport), role, channel, server, game,
                         DownloadManager::Sign(passport + role + channel + server + game)),
      [told = std::move(told)](const std::string* reply) {
        // `told` also runs after a failed request, when the reply is null and the addresses are
        // unchanged.
        Take(reply);
        if (told) told();
      });
}
}  // namespace SetUpInfoManager

ANSWERS(UITalkPanel::bugReportAddress, SetUpInfoManager::GetBugReportAddress);
// Read at the time of the call, because the center server's answer sets this address later.
ANSWERS(LoginCentre::address, [] { return DownloadManager::loginServerInfo; });
ANSWERS(LoginCentre::userID, [] { return LevelManagerLogin::userID; });
ANSWERS(LoginCentre::downloadAddress, [] { return UpdateVersionManager::downloadPackageUrl; });
