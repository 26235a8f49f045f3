#pragma once
#include "city/ids.h"
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(OPERATIONACTIVITYSTATICLIST)
DATA_TYPE(OperationActivityShowItemDetail_limitActivity)
DATA_TYPE(OperationActivityExchangeData)
DATA_TYPE(OperationActivityExchangeRequest)
DATA_TYPE(OperationActivityExchangeEquipData)
DATA_TYPE(OperationNewActivity)
DATA_TYPE(OperationNewActionDataReceived)
DATA_TYPE(GC_Gift_Chain_Msg)

// Screens.
PANEL_ID(OperationDayDetail, "City/OperationDayDetail")
PANEL_ID(OperationActiviyMulBuy, "City/OperationActiviyMulBuy")
PANEL_ID(LevelRankPanel, "City/LevelRankPanel")
PANEL_ID(UIAdvActivityPanel, "City/AdvActivityPanel")
