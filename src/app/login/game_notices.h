#pragma once
#include <optional>
#include <string>
#include <vector>

// The operators' notices: maintenance, events, news.
namespace Main {
// Requests them. At the login they open when they come. Elsewhere they open only with `isWanted`, if the player waits for them.
void OpenGameNotice(bool needWait, bool isWanted = false);
}  // namespace Main
namespace GameSettingData {
inline std::optional<std::string> AnnouncementSave;  // the server's last answer; empty: it hasn't answered yet
}

struct NoticeInfo {
  enum NoticeType : int { NORMAL, HOT, NEW, END };
  std::string title, info;
  int index = 0;
  NoticeType type = NORMAL;
  int textureID = 0;

  // The server's format is "Title&Text&1&0&picture|...", highest index first. Incomplete notices are left out.
  static std::vector<NoticeInfo> Read(const std::string& text);
};
