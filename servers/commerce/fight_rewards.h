#pragma once
#include <cstdint>

struct BattleNormalSetVO;

// How often a won wave of the campaign pays its reward: more than once while an activity says so.
int32_t RewardTimes(const BattleNormalSetVO& wave);
