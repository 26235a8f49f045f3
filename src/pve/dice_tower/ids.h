#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(ClimbTowerInitData)
DATA_TYPE(ClimbTowerBuffID)
DATA_TYPE(ClimbTowerWinnerList)
DATA_TYPE(ClimbTowerBoxStatus)

// Screens.
PANEL_ID(UIClimbTowerPanel, "City/ClimbEntercePanel")
PANEL_ID(UIClimbTowerWinnerRecordPanel, "City/ClimbRankingWinnerPanel")
PANEL_ID(UIClimbTowerLevelInfoPanel, "City/ClimbFomationPanel")
