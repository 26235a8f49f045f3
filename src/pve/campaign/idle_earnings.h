#pragma once
#include "staticdata/shared/reward.h"

// What heroes earn on a wave while the player is away, counted in whole intervals. VIP levels add a bonus.
namespace IdleEarnings {
std::vector<RewardSlot> Of(int waveId, int64_t intervals, int vipLevel);
int64_t Interval();  // ms
int64_t Longest();   // how long it takes until the store is full, in ms
int PerHour(int perInterval);
}  // namespace IdleEarnings
