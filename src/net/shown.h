#pragma once
#include <cstdint>

// How far the views have seen what was published on the data-event bus (net/data_bus.h):
//   auto now = LastCall();  // later: IsShown(now)
namespace DynamicDataCenter {
int64_t LastCall();
bool IsShown(int64_t upTo);
}  // namespace DynamicDataCenter
