#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(MYSTERY_SHOP_SHOW)
DATA_TYPE(MYSTERY_SHOP_LIST)
DATA_TYPE(MYSTERY_SHOP_BUY)
DATA_TYPE(PRICE_SHOP_SHOW)
DATA_TYPE(PRICE_SHOP_BUY)

// Screens.
PANEL_ID(GoldenLeafShopPanel, "City/GoldenLeafShopPanel")
PANEL_ID(GrabMineShopPanel, "City/GrabMineShopPanel")
