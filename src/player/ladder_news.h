#pragma once
#include "net/data_type.h"

// Sent when last week's places on the ladder are known.
DATA_TYPE(LadderMatchLastWeekInfo)
