#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(DAILY_INSTANCE_CHALLEGE_TIME)
DATA_TYPE(DAILY_INSTANCE_CHALLEGE)
DATA_TYPE(DAILY_INSTANCE_CHALLEGE_END)
DATA_TYPE(DAILY_INSTANCE_HERO_IN)
DATA_TYPE(DAILY_INSTANCE_SHOW_HERO)
DATA_TYPE(DAILY_INSTANCE_IS_PASSED_PVP)
DATA_TYPE(DAILY_INSTANCE_INFO)

// Screens.
PANEL_ID(DailyInstanceChoice, "City/DailyInstanceChoice")
PANEL_ID(DailyBuyChallege, "City/UIDailyBuyChallege")
PANEL_ID(DailySaoDangResultPanel, "City/DailySaoDangResultPanel")
