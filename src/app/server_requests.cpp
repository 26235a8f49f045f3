// Requests the addresses of the servers. The settings file names only the center server, which knows the others.
#include "app/download_manager.h"
#include "app/login/level_manager_login.h"
#include "app/update_version.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/td_debug.h"
#include "core/text.h"
#include "engine/files.h"
#include "net/service.h"
#include "platform/platform_manager.h"
#include "ui/help_panel.h"

using NorvikLocalization::GetGULK;

std::string Main::GetSpreadID() { return std::to_string(DownloadManager::setting.regionID); }

namespace DownloadManager {
static std::string Address(const std::string& address) {
  auto& batch = setting.branchNumber;
  return MUtils::Format(address, MUtils::UrlEncode(batch), gameCode, Sign(batch + gameCode));
}

// The player's former region, kept until the center server of the new one has answered. If that fails he returns to it.
static std::string regionBefore;
static bool ReturnToRegion(const std::string& why) {
  if (regionBefore.empty()) return false;
  auto goBack = [] {
    setting.centerServerAddress = std::exchange(regionBefore, "");
    SetState(STATE_REQUEST_CENTER_SERVER);
  };
  MUtils::ShowNoticeWithoutCancel(why, goBack);
  return true;
}

void LoadSetting() {
  auto file = Files::Read(settingFile);
  if (!file) Log::Error("there is no settings file " + settingFile);
  auto texts = MUtils::ReadKeyTexts(file.value_or(""));
  auto text = [&](const char* key, const std::string& otherwise = "") {
    auto at = texts.find(key);
    return at == texts.end() ? otherwise : at->second;
  };
  setting = {.settingID = MUtils::PraseInt(text("settingID"), 1),
             .regionID = MUtils::PraseInt(text("regionID"), 0),
             .branchNumber = text("branchNumber"),
             .centerServerAddress = text("centerServerAddress")};
  centerOfSettings = setting.centerServerAddress;
  if (auto shops = PlatformManager::GetBranchNum_byPlatform(); !shops.empty()) setting.branchNumber = shops;
  AppId = text("AppID", AppId);
  JuheIosAppId = text("JuheIosAppId", JuheIosAppId);
  ShowServerList = text("showServerList", ShowServerList ? "true" : "") == "true";
#ifdef __SANITIZE_ADDRESS__  // only a test build can sell without a shop
  RechargeDirectly = text("directlyRecharge") == "true";
#endif
  UIADPanel::page = text("advertPage");
  Log::Info("app id " + AppId);
}

void RequestCenterServer(Answered answered) {
  NetService::StartNewCoroutine(Address(setting.centerServerAddress), std::move(answered));
}

// The text for the player, and the text for the log.
static std::pair<std::string, std::string> Refusal(int code) {
  if (code == 101) return {GetGULK("ClientBatchParamInvalid"), "请求服务器信息时，无效参数"};
  if (code == 102) return {GetGULK("ClientBatchInvalid"), "请求服务器信息时，客户端批次号无效"};
  return {GetGULK("ClientBatchInvalid_other") + std::to_string(code), Str("请求服务器信息时，其他错误：", code)};
}

// The answer is "100;login server;resource server;statistics server;version of the files", then the newer client, if one is
// offered.
bool SetServerInfos(const std::string* reply) {
  auto fields = MUtils::Split(reply ? std::string_view(*reply) : "", ";");
  auto code = MUtils::Parse<int>(fields[0]);
  if (!code || (code == 100 && fields.size() < 4)) {  // the login page of a public network may have answered instead
    Log::Error(reply ? "that is no center server's answer" : "请求服务器信息，网络连接错误。");
    if (ReturnToRegion(GetGULK("InternetDisable"))) return false;
    auto again = setting.centerServerAddress.empty() ? STATE_LOAD_SETTING : STATE_REQUEST_CENTER_SERVER;
    TellFailure(GetGULK("InternetDisable"), again);
    return false;
  }
  if (code != 100) {
    auto [text, why] = Refusal(*code);
    Log::Error(why);
    if (ReturnToRegion(text)) return false;
    MUtils::ShowNoticeWithoutCancel(text, QuitGame);
    SetState(STATE_ERROR);
    return false;
  }
  regionBefore.clear();
  loginServerInfo = fields[1];
  resouceServer = fields[2];
  statisticianServer = fields[3];
  if (fields.size() > 4) resoruceBanch = fields[4];
  auto offer = [&](size_t field) { return std::string(field < fields.size() ? fields[field] : ""); };
  bool offersClient = fields.size() > 8;
  UpdateVersionManager::SetUpdateInfo(offersClient ? offer(5) : "", offer(8), offer(7), offer(9));
  return true;
}

void RequestGameServer(Answered answered) {
  auto url = Address(loginServerInfo + "clientGameServerData.py?clientBatch={0}&gameCode={1}&safeMd5={2}");
  std::erase(url, ' ');
  NetService::StartNewCoroutine(url, std::move(answered));
}

void ChangeCenterServ(const std::string& url) {
  regionBefore = std::exchange(setting.centerServerAddress, url);
  StartAgain(STATE_REQUEST_CENTER_SERVER);
}
}  // namespace DownloadManager
