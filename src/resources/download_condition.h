#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/component.h"
#include "engine/hook.h"

// While the player plays, downloads what the resource server has and this device lacks, one file after the other. Failed files
// are skipped: they are downloaded when they are needed, or after the next start.
class DownloadCondition : public Component {
 public:
  static void AddDownloadFile(const std::string& name);
  static void SortDownloadFileOrder();  // the necessary ones first, in their order
  static void ForgetDownloadFiles();    // called before the server is asked again
  static size_t FilesLeft();

  static inline bool isStopDownload = false;  // true: pauses the downloads
  // False during the start and the login; installed by the app, which knows the game's state.
  static inline Hook<bool()> isPlaying{[] { return true; }};

  DownloadCondition();
  ~DownloadCondition() override;  // cancels the running download
  void Step() override;

 private:
  class Worker;
  std::unique_ptr<Worker> worker_;
};
