/*
 * Keeps keyed timers and, at each pass, calls those still listed with the milliseconds left, or 0
 * once their moment is past. Removals by key are queued until the next pass, which carries them
 * out even while the server's clock is unknown.
 */
#include "net/server_timer.h"

#include "engine/log.h"
#include "engine/object.h"
#include "net/server_time.h"

namespace {
struct timeData {
  std::string key;
  ServerTimer::timeDelegate timedele;
  int64_t execute;  // on the server's clock, so that summer time moves nothing
  double delaySeconds;
  bool isRemove;
};
std::vector<Ptr<timeData>> timeDataList;
std::vector<std::string> deleteKeyList;

void Drop(const std::string& key) {
  std::erase_if(timeDataList, [&](auto& timer) { return timer->key == key; });
}
}  // namespace

namespace ServerTimer {
void AddExecuteTimeList(const std::string& tempKey, timeDelegate tempTimeDele, const DateTime& tempExecuteDateTime,
                        double tempDelaySeconds, bool tempIsRemove) {
  Drop(tempKey);
  // Only the difference carries over to the scale of Now(): 09:00 asked for at 08:59:30 leaves
  // 30000 ms. A past moment gives a negative number.
  int64_t left = tempExecuteDateTime.Milliseconds() - SystemDataCenter::GetServerLocalTime();
  timeDataList.push_back(
      Make<timeData>(tempKey, std::move(tempTimeDele), SystemDataCenter::Now() + left, tempDelaySeconds, tempIsRemove));
}
void RemoveExecuteTimeKey(const std::string& key) { deleteKeyList.push_back(key); }

void UpdateServerTimer() {
  for (auto& key : std::exchange(deleteKeyList, {})) Drop(key);
  if (!SystemDataCenter::timeKnown) return;
  auto now = SystemDataCenter::Now();
  // A callback may add, replace and remove timers, itself among them.
  auto stands = [](auto& timer) { return std::find(timeDataList.begin(), timeDataList.end(), timer) != timeDataList.end(); };
  // Walks a copy, so a timer that a callback adds is first called in the next pass.
  for (auto& timer : std::vector(timeDataList)) {
    if (!stands(timer)) continue;
    bool due = timer->execute < now;
    Guard(timer->key, [&] { timer->timedele(due ? 0 : static_cast<double>(timer->execute - now), timer->key); });
    if (!due || !stands(timer)) continue;
    // A delay of 1.5 puts the next moment 1500 ms after this pass, and missed rounds are not made
    // up.
    if (timer->isRemove)
      std::erase(timeDataList, timer);
    else
      timer->execute = now + static_cast<int64_t>(timer->delaySeconds * 1000);
  }
}
}  // namespace ServerTimer
