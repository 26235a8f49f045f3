/*
 * Keeps timers and calls those that are due at the beginning of a frame. AddSchedule and
 * RemoveSchedule only fill waiting lists, which Step carries over into the active ones before it
 * looks at the clock. The lists have no lock, so all of this must stay on one thread.
 */
#include "core/timer_schedule.h"

#include <utility>

#include "engine/clock.h"
#include "engine/frame.h"
#include "engine/hook.h"
#include "engine/log.h"

namespace {
struct Timer {
  std::string key;
  TimerSchedule::TimerDelegate call;
  int64_t time, begin;
  bool everLasting;
  int64_t Due() const { return begin + time; }
};
constinit struct {
  std::vector<Timer> active, added;
  std::vector<std::string> removed;
} timers;

void Drop(std::vector<Timer>& from, const std::string& key) {
  std::erase_if(from, [&](auto& timer) { return timer.key == key; });
}

void Step() {
  for (auto& key : std::exchange(timers.removed, {})) Drop(timers.active, key);
  for (auto& timer : std::exchange(timers.added, {})) {
    Drop(timers.active, timer.key);
    timers.active.push_back(std::move(timer));
  }
  auto now = Clock::MonotonicMs();
  // The pointers stay valid during the calls because these can change only the waiting lists. A
  // timer that is removed by an earlier call of this frame therefore still runs once.
  std::vector<Timer*> due;
  for (auto& timer : timers.active)
    if (timer.Due() <= now) due.push_back(&timer);
  std::stable_sort(due.begin(), due.end(), [](auto* a, auto* b) { return a->Due() < b->Due(); });
  for (auto* timer : due) {
    // Counting from now skips missed rounds: 100 ms, called at 130, is due again at 230. A single
    // timer's removal is queued before its call and carried out before additions, so the call may
    // add its own key again.
    if (timer->everLasting)
      timer->begin = now;
    else
      timers.removed.push_back(timer->key);
    Guard(timer->key, timer->call);
  }
}
AT_START { Frame::AtBegin(Step); }
}  // namespace

namespace TimerSchedule {
void AddSchedule(const std::string& key, TimerDelegate call, int64_t milliseconds, bool everLasting) {
  Drop(timers.added, key);
  constexpr int64_t longest = int64_t{1} << 60;  // what a server says may be absurd
  // The limit keeps begin + time from overflowing. The delay counts from here, not from the next
  // frame.
  timers.added.push_back({key, std::move(call), std::min(milliseconds, longest), Clock::MonotonicMs(), everLasting});
}
void RemoveSchedule(const std::string& key) { timers.removed.push_back(key); }
}  // namespace TimerSchedule
