#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(GC_Show_YuhunDetail_AllInfo)
DATA_TYPE(GC_Show_YuhunDetail_AddNew)
DATA_TYPE(GC_Show_YuhunDetail_Delete)
DATA_TYPE(GC_Show_YuhunDetail_PutOn)
DATA_TYPE(GC_Show_YuhunDetail_TakeOff)
DATA_TYPE(GC_Show_YuhunDetail_Lock)
DATA_TYPE(GC_Show_YuhunDetail_Strengthen)
DATA_TYPE(YuhunStrengthen_StaticUpdate)
DATA_TYPE(YuhunShopInfo)

// Screens.
PANEL_ID(YuHunBagUIPanel, "City/YuHunBagPanel")
PANEL_ID(YuHunStrengtheningPanel, "City/YuHunStrengtheningPanel")
PANEL_ID(YuHunStrengtheningSuccessUIPanel, "City/YuHunStrengtheningSuccessPanel")
PANEL_ID(YuHunSelectTypePanel, "City/YuHunExchangeTypePanel")
PANEL_ID(YuHunSelectPosPanel, "City/YuHunExchangePosPanel")
PANEL_ID(YuHunShowPanel, "City/YuHunShareShowPanel")
