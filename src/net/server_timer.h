#pragma once
#include <functional>
#include <string>

#include "core/time.h"

// Calls at moments of the server's calendar, each under a key; TimerSchedule knows only delays. Until its moment a timer is told
// at each pass how much time is left. They wait for the server's clock to be known.
namespace ServerTimer {
using timeDelegate = std::function<void(double time, const std::string& key)>;  // milliseconds left; 0: it is due

// The time is on the scale of SystemDataCenter::GetServerDateTime. A timer that isn't removed when it is due comes again after
// the delay, counted from when it ran. One of the same key is replaced.
void AddExecuteTimeList(const std::string& tempKey, timeDelegate tempTimeDele, const DateTime& tempExecuteDateTime,
                        double tempDelaySeconds, bool tempIsRemove);
// Takes effect at the next pass, and removes whichever timer has the key by then.
void RemoveExecuteTimeKey(const std::string& key);
void UpdateServerTimer();  // a pass, once a frame
}  // namespace ServerTimer
