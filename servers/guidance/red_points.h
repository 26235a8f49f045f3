#pragma once
#include "ui/red_points.h"

// Switches a red dot of the present player on or off and tells the client. Type and parameters are those of RedPointInfo.
void SetRedPoint(int type, bool lit, int64_t param1 = 0);
// Functions that update red dots which depend on the time. They run when the player enters the city.
inline std::vector<void (*)()> timedRedPoints;
