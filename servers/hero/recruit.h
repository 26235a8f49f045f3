#pragma once
#include "hero/recruit/recruit_messages.h"

// Events that call heroes to a draw, who then come more often.
inline std::vector<std::vector<int32_t> (*)(int32_t recruitId)> whoIsCalled;
// Events that add to draws, or count them.
inline std::vector<void (*)(int32_t recruitId, GC_Hero_Recruit_Msg& result)> whenRecruited;
