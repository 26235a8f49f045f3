#pragma once
#include <optional>
#include <string>
#include <vector>

// What the operators announce: maintenance, events, news.
namespace Main {
// Asks for them. On the login screen they are shown; elsewhere only to who wants to see them and waits.
void OpenGameNotice(bool needWait, bool isWanted = false);
}  // namespace Main
namespace GameSettingData {
inline std::optional<std::string> AnnouncementSave;  // the last answer; none: there was none yet
}

struct NoticeInfo {
  enum NoticeType : int { NORMAL, HOT, NEW, END };
  std::string title, info;
  int index = 0;
  NoticeType type = NORMAL;
  int textureID = 0;

  // "Title&Text&1&0&picture|...", the highest index first. What isn't whole is left out.
  static std::vector<NoticeInfo> Read(const std::string& text);
};
