#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(MALL_ALL_CUSTOM)
DATA_TYPE(FIRST_RECHARGE_DOUBLE_DATA)
DATA_TYPE(OperationActivityShowItemDetail)
DATA_TYPE(OperationActivityReward)
DATA_TYPE(StaticDataOperationActivityShowItemDetail)
DATA_TYPE(StaticDataOperationActivityShowItemDetail_limitActivity)

// Screens.
PANEL_ID(ShopMulBuy, "City/ShopMulBuy")
PANEL_ID(ArenaRankingPanel, "City/ArenaRankingPanel")
