#pragma once
#include <cstdint>
#include <functional>
#include <string>

// Calls after a delay, or again and again, each under a key: a second timer of a key replaces the first. It runs through scene
// changes and the return to login, on real time. Removals and additions take effect with the next frame, removals first, so that
// removing a key and adding it again in either order starts it anew.
namespace TimerSchedule {
using TimerDelegate = std::function<void()>;
// Repeats every `milliseconds` when it is everlasting, at most once a frame and without catching up.
void AddSchedule(const std::string& key, TimerDelegate call, int64_t milliseconds, bool everLasting = false);
void RemoveSchedule(const std::string& key);
}  // namespace TimerSchedule
