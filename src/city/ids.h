#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(OperationActivityShowList)
DATA_TYPE(SignInData)
DATA_TYPE(OperationShowStageGift)

// Screens.
PANEL_ID(GetNewHaremHeroPanel, "City/GetNewHaremHeroPanel")
PANEL_ID(OperationLimitGodHeroPanel, "City/OperationLimitGodHeroPanel")
PANEL_ID(OperationSecondsKillPanel, "City/OperationSecondsKillPanel")
PANEL_ID(NextNewFunctionPanel, "City/NextNewFunctionPanel")
PANEL_ID(UIHaremPanel, "Harem/HaremPanel")
