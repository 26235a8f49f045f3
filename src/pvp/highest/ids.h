#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(WarHighestRankInfo)
DATA_TYPE(WarHighestMyRank)
DATA_TYPE(WarHighestMyScore)
DATA_TYPE(WarHighestLevelDataList)
DATA_TYPE(WarHighestWaveDataList)

// Screens.
PANEL_ID(WarHighestRankingPanel, "WarHighest/WarHighestRankingPanel")
PANEL_ID(WarHighestPVEPanel, "WarHighest/WarHighestPveUIpanel")
PANEL_ID(WarHighestChoosePanel, "WarHighest/WarHighestChoosePanel")
