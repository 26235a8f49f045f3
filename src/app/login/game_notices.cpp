#include "app/login/game_notices.h"

#include "app/download_manager.h"
#include "app/ids.h"
#include "app/login/level_manager_login.h"
#include "core/localization.h"
#include "core/per_player.h"
#include "core/text.h"
#include "core/timer_schedule.h"
#include "host/language.h"
#include "net/service.h"
#include "scene/game_state.h"
#include "ui/panel.h"

static const std::string waitsForNews = "OpenGameNotice";
static std::shared_ptr<Held> latest;  // the waiting sign of the latest request
static void ShowNotices() { OpenPanel(UIPanelDefine::Announcement, GameSettingData::AnnouncementSave.value_or("")); }

void Main::OpenGameNotice(bool needWait, bool isWanted) {
  if (LevelManagerLogin::IsIOSAuditServer()) return;
  auto waiting = std::make_shared<Held>(needWait ? UIPanelManagerGlobal::ShowFlower() : nullptr);
  // Only the latest request counts: the language or region may have changed since the one before.
  if (auto before = std::exchange(latest, waiting)) *before = nullptr;
  // The notices open only if the player is still where he asked for them.
  auto endWait = [waiting, isWanted, askedIn = curState] {
    if (!std::exchange(*waiting, nullptr)) return;
    if (isWanted && curState == askedIn) ShowNotices();  // opens also without notices, and then says so
  };
  if (needWait) {
    constexpr int64_t patience = 6000;  // after this time the player goes on, and the last notices are shown if he asked for them
    TimerSchedule::AddSchedule(waitsForNews, endWait, patience);
  }
  auto url =
      DownloadManager::loginServerInfo +
      MUtils::Format("clientNotice.py?gameCode={0}&safeMd5={1}&clientBatch={2}&language={3}", DownloadManager::gameCode,
                     DownloadManager::Sign(DownloadManager::gameCode), MUtils::UrlEncode(DownloadManager::setting.branchNumber),
                     Host::LanguageCode(NorvikLocalization::curLanguage));
  NetService::StartNewCoroutine(url, [waiting, endWait](const std::string* text) {
    if (waiting != latest) return;
    if (text) GameSettingData::AnnouncementSave = *text;
    endWait();
    bool hasEntered = curState != GS_LOGIN || Session::roleKey != 0;  // a new player who has logged in sees the story first
    if (text && !hasEntered) ShowNotices();
  });
}

std::vector<NoticeInfo> NoticeInfo::Read(const std::string& text) {
  std::vector<NoticeInfo> notices;
  for (auto notice : MUtils::Split(text, "|")) {
    auto fields = MUtils::Split(notice, "&");
    if (fields.size() < 4) continue;
    auto index = MUtils::Parse<int>(fields[2]), type = MUtils::Parse<int>(fields[3]);
    if (!index || !type) continue;
    std::string info(fields[1]);
    for (size_t at; (at = info.find("\\n")) != info.npos;) info.replace(at, 2, "\n");
    notices.push_back({std::string(fields[0]), info, *index, static_cast<NoticeType>(*type),
                       fields.size() > 4 ? MUtils::Parse<int>(fields[4]).value_or(0) : 0});
  }
  std::stable_sort(notices.begin(), notices.end(), [](auto& a, auto& b) { return a.index > b.index; });
  return notices;
}
