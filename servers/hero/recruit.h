#pragma once
#include "hero/recruit/recruit_messages.h"

// Functions of events that make some heroes come more often. They return the heroes' ids.
inline std::vector<std::vector<int32_t> (*)(int32_t recruitId)> whoIsCalled;
// Functions of events that add something to a recruit, or count it.
inline std::vector<void (*)(int32_t recruitId, GC_Hero_Recruit_Msg& result)> whenRecruited;
