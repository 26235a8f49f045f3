#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(LadderMatchInfo)
DATA_TYPE(LadderMatchRefreshInfo)
DATA_TYPE(LadderMatchRank)
DATA_TYPE(LadderMatchShowAward)
DATA_TYPE(LadderMatchGetAward)

// Screens.
PANEL_ID(LadderMatchPanelGoHigher, "City/UILadderMatchPanel_GoHigher")
PANEL_ID(LadderMatchPanelNewSeason, "City/UILadderMatchPanel_NewSeason")
