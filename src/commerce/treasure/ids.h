#pragma once
#include "net/data_type.h"

// News on the data-event bus.
DATA_TYPE(TREASURE_INFO)
DATA_TYPE(TREASURE_UPDATESLIDER)
