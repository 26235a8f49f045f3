#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(ALLSTAR_ENTERINFO)
DATA_TYPE(ALLSTAR_DETAIL)
DATA_TYPE(ALLSTAR_RANKING)
DATA_TYPE(ALLSTAR_CHAMPION_DETAIL)
DATA_TYPE(ALLSTAR_GUESSRESULT)
DATA_TYPE(ALLSTAR_GUESSHISTORY)
DATA_TYPE(ALLSTAR_GETSTEP)
DATA_TYPE(ALLSTAR_EIGHTSTRONG)
DATA_TYPE(ALLSTAR32_WARINFO)
DATA_TYPE(ALLSTAR32_SELFWARINFO)
DATA_TYPE(ALLSTAR16_GROUPINFO)
DATA_TYPE(ALLSTAR16_WARINFO)

// Screens.
PANEL_ID(AllStarEnterPanel, "City/AllStarEnterPanel")
PANEL_ID(AllStarPanel, "City/AllStarPanel")
PANEL_ID(AllStarRankingPanel, "City/UIAllStarRankingPanel")
PANEL_ID(AllStarRankUpPanel, "City/AllStarRankUpPanel")
PANEL_ID(AllStarGuessPanel, "City/AllStarGuessPanel")
PANEL_ID(AllStarGuessHistoryPanel, "City/AllStarGuessHistoryPanel")
PANEL_ID(UIAllStarAwardPanel, "City/AllStarAwardPanel")
PANEL_ID(UIAllStarViewFightPanel, "City/AllStarViewFightPanel")
PANEL_ID(UIAllStarLastRankPanel, "City/AllStarLastRankPanel")
PANEL_ID(UIAllStarPreheatPanel, "City/AllStarPreheatingPanel")
PANEL_ID(UIAllStarPreheatHelpPanel, "City/AllStarPreheatingHelpPanel")
PANEL_ID(UIAllStar32TopPanel, "City/AllStar32TopPanel")
PANEL_ID(UIAllStarBuyChallege, "City/AllStarBuyChallege")
