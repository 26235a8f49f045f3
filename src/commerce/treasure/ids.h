#pragma once
#include "net/data_type.h"

// Types of events on the data-event bus.
DATA_TYPE(TREASURE_INFO)
DATA_TYPE(TREASURE_UPDATESLIDER)
