#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(PLAYER_ALL_TASK)
DATA_TYPE(DailyTaskList)
DATA_TYPE(DailyTaskUpdate)
DATA_TYPE(DailyTaskIntegral)
DATA_TYPE(DailyTaskReward)
DATA_TYPE(DailyTaskIntegrationReward)

// Screens.
PANEL_ID(DailyTaskBoxAwardPanel, "City/DailyTaskBoxAwardPanel")
