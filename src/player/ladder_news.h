#pragma once
#include "net/data_type.h"

// The ladder's places of last week have come.
DATA_TYPE(LadderMatchLastWeekInfo)
