#pragma once
#include <cstdint>

struct BattleNormalSetVO;

// The factor for the rewards of a won wave. It is more than 1 while an activity raises it.
int32_t RewardTimes(const BattleNormalSetVO& wave);
