/*
 * Works through a queue of file names in the background. On the game's thread, Step collects a
 * finished download, records it and hands the next one to the worker; the worker's thread only
 * fetches and stores. Job and result pass between the two threads under one mutex, while the queue
 * and the ResourceManager's lists stay with the game's thread.
 */
#include "resources/download_condition.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/clock.h"
#include "engine/log.h"
#include "host/network.h"
#include "resources/resource_manager.h"

COMPONENT(DownloadCondition, Component);

namespace {
// Shared by all components of this type. The worker never touches it, so it needs no lock.
std::deque<std::string> allNeedDown;
}  // namespace

// Downloads one file at a time on its own thread. While it works, it uses no data of the game.
class DownloadCondition::Worker {
 public:
  struct Result {
    ResourceManager::Download download;
    ResourceManager::Mishap mishap;
    std::vector<std::string> log;
  };
  bool IsIdle() const { return !busy_; }
  // Call this only when IsIdle is true; otherwise a waiting job would be overwritten.
  void Take(ResourceManager::Download download) {
    busy_ = true;
    std::lock_guard lock(mutex_);
    job_ = std::move(download);
    changed_.notify_one();
  }
  // Empty while the download runs. The worker counts as busy until its result is collected here,
  // so no result replaces another.
  std::optional<Result> GiveBack() {
    std::lock_guard lock(mutex_);
    if (result_) busy_ = false;
    return std::exchange(result_, {});
  }

 private:
  void Work(std::stop_token stop) {
    std::vector<std::string> log;
    // Messages of this thread are collected and travel with the result; Step then logs them on the
    // game's thread.
    Log::OfThisThread([&log](Severity, std::string_view text) { log.emplace_back(text); });
    for (;;) {
      std::unique_lock lock(mutex_);
      // False means that a stop was requested while no job was waiting.
      if (!changed_.wait(lock, stop, [&] { return job_.has_value(); })) return;
      auto download = *std::exchange(job_, {});
      // The lock is free during the download, so GiveBack doesn't hold up the game.
      lock.unlock();
      auto mishap = download.Store(Web::Fetch(download.Request(), stop));
      lock.lock();
      result_ = {std::move(download), mishap, std::exchange(log, {})};
    }
  }

  bool busy_ = false;  // only used by the game's thread
  std::mutex mutex_;
  std::condition_variable_any changed_;
  std::optional<ResourceManager::Download> job_;
  std::optional<Result> result_;
  // Declared last: the thread starts when the other members exist, and is stopped and joined
  // before they are destroyed.
  std::jthread thread_{[this](std::stop_token stop) { Work(stop); }};
};

DownloadCondition::DownloadCondition() = default;
DownloadCondition::~DownloadCondition() = default;

void DownloadCondition::AddDownloadFile(const std::string& name) {
  if (!name.empty() && std::ranges::find(allNeedDown, name) == allNeedDown.end()) allNeedDown.push_back(name);
}
void DownloadCondition::SortDownloadFileOrder() {
  auto& necessary = ResourceManager::necessaryResList;
  // Names that aren't necessary all get the position behind the list, and the stable sort keeps
  // their order. With b, a as necessary, the queue c, a, d, b becomes b, a, c, d.
  std::ranges::stable_sort(allNeedDown, {}, [&](auto& name) { return std::ranges::find(necessary, name) - necessary.begin(); });
}
void DownloadCondition::ForgetDownloadFiles() { allNeedDown.clear(); }
size_t DownloadCondition::FilesLeft() { return allNeedDown.size(); }

void DownloadCondition::Step() {
  if (auto result = worker_ ? worker_->GiveBack() : std::nullopt) {
    using enum ResourceManager::Mishap;
    for (auto& line : result->log) Log::Error(line);
    // This changes the list of downloads and the mounted pictures, so it happens here and not in
    // the worker.
    if (result->mishap == None) result->mishap = ResourceManager::Record(result->download);
    if (result->mishap == NoRoom) allNeedDown.clear();  // the disk is full, so the other downloads would fail too
    if (result->mishap == None) Log::Info(Str("downloaded ", result->download.file.fileName, ", ", FilesLeft(), " files left"));
  }
  constexpr int framesBetween = 10;
  bool maySend = isPlaying() && !isStopDownload && MUtils::HaveNetwork() && Clock::FrameCount() % framesBetween == 0;
  // Comes after the collecting, so a download that finishes during a pause is still recorded.
  if (!maySend || allNeedDown.empty() || (worker_ && !worker_->IsIdle())) return;
  auto download = ResourceManager::DownloadOf(allNeedDown.front());
  allNeedDown.pop_front();
  // Empty if the file has arrived by another way since it was queued. The name is already gone
  // from the queue, so the next one gets its turn later.
  if (!download) return;
  if (!worker_) worker_ = std::make_unique<Worker>();
  worker_->Take(std::move(*download));
}
