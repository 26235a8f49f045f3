#pragma once
#include <string>
#include <vector>

// What the operators announce: maintenance, events, news.
namespace Main {
void OpenGameNotice(bool needWait);  // asks for it; on the login screen it is shown
}
namespace GameSettingData {
inline std::string AnnouncementSave;  // the last answer; empty: there was none yet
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
