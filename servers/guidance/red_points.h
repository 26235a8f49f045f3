#pragma once
#include "ui/red_points.h"

// Lights a red point of the player who asks, or puts it out; the client is told. Types and parameters are as in RedPointInfo.
void SetRedPoint(int type, bool lit, int64_t param1 = 0);
// Some points are a matter of time alone. Whoever lights them looks again when the player comes to the city.
inline std::vector<void (*)()> timedRedPoints;
