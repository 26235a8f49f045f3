#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(Show_Harem_Info)
DATA_TYPE(Harem_Interact)
DATA_TYPE(Harem_Award)
DATA_TYPE(Get_AdvFigure)

// Screens.
PANEL_ID(UIHaremSinglePanel, "Harem/HaremSinglePanel")
PANEL_ID(UIHaremSleepActivityPanel, "Harem/HaremSleepActivityPanel")
PANEL_ID(UIHaremGameTouchPanel, "Harem/UIHaremGameTouchPanel")
PANEL_ID(HaremQuickBuyPanel, "Harem/HaremQuickBuyPanel")
PANEL_ID(HaremBatchUsePanel, "Harem/HaremBatchUsePanel")
