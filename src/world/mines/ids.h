#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(MineralData)
DATA_TYPE(MineralBattleReportData)
DATA_TYPE(MineralInfo)
DATA_TYPE(OtherPlayerInfoData)

// Screens.
PANEL_ID(MineralInfoPanel, "City/MineralInfoPanel")
PANEL_ID(MineralMyInfoPanel, "City/MineralMyCityPanel")
PANEL_ID(MineralBattleReportPanel, "City/MineralReportPanel")
PANEL_ID(MineralApplyConfirmPanel, "City/MineralApplyPanel")
PANEL_ID(MineralClearCDPanel, "City/MineralClearCDPanel")
