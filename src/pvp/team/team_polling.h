#pragma once
#include "engine/clock.h"
#include "staticdata/static_data_center.h"

// When to ask the team service again.
struct TeamPolling {
  float time = 0;  // seconds
  int asked = 0;
  bool IsDue() {
    auto interval = static_cast<float>(std::max(StaticDataCenter::GetConstVO()->world.teamInvite / 1000, 1));
    time += Clock::DeltaTime();
    if (time <= static_cast<float>(asked) * interval) return false;
    ++asked;
    return true;
  }
};
