#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(SHOP_SHOW_LIST)

// Screens.
PANEL_ID(BlackMarketOpenPromptPanel, "City/BlackMarketOpenTipPanel")
