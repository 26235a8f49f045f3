#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/component.h"
#include "engine/hook.h"

// Fetches what the resource server has and this device lacks while the player plays, one file after the other. What fails is left
// out: whoever needs it fetches it then, and the next start asks again.
class DownloadCondition : public Component {
 public:
  static void AddDownloadFile(const std::string& name);
  static void SortDownloadFileOrder();  // the necessary ones first, in their order
  static void ForgetDownloadFiles();    // the server is asked anew
  static size_t FilesLeft();

  static inline bool isStopDownload = false;                  // a pause
  static inline Hook<bool()> isPlaying{[] { return true; }};  // not in the start or the login; installed by who knows

  DownloadCondition();
  ~DownloadCondition() override;  // breaks off what is on its way
  void Step() override;

 private:
  class Worker;
  std::unique_ptr<Worker> worker_;
};
