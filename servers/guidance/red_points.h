#pragma once
#include "ui/red_points.h"

// Lights a red point of the player who asks, or puts it out; the client is told. Types and parameters are as in RedPointInfo.
void SetRedPoint(int type, bool lit, int64_t param1 = 0);
