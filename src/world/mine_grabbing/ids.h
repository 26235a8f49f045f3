#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(GetOnePageMineData)
DATA_TYPE(GetOneMine_Data)
DATA_TYPE(Mine_KickPlayer)
DATA_TYPE(OccupyMineSuccess)
DATA_TYPE(HelpMineSuccess)
DATA_TYPE(GiveUpMine)
DATA_TYPE(HelperGiveUpMine)
DATA_TYPE(GrabMineSettime)
DATA_TYPE(GrabMyMail)
DATA_TYPE(GrabOtherMail)

// Screens.
PANEL_ID(GrabMineDetailPanel, "City/GrabMineDetailPanel")
PANEL_ID(GrabMineMessagePanel, "City/GrabMineMessagePanel")
PANEL_ID(GrabMineSetTimePanel, "City/GrabMineSetTimePanel")
