#pragma once
#include "hero/recruit/recruit_messages.h"

// Events that add to draws, or count them.
inline std::vector<void (*)(int32_t recruitId, GC_Hero_Recruit_Msg& result)> whenRecruited;
