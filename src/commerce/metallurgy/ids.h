#pragma once
#include "net/data_type.h"

// News on the data-event bus.
DATA_TYPE(Show_GoldmetallurgyData)
DATA_TYPE(Receive_GoldmetallurgyData)
