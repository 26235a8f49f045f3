#pragma once
#include "net/data_type.h"

// Types of events on the data-event bus.
DATA_TYPE(Show_GoldmetallurgyData)
DATA_TYPE(Receive_GoldmetallurgyData)
