#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ZudadevOnHookRooms)  // with all that changes what is known of the rooms

// Screens.
PANEL_ID(UIZudadevOnHookRewardTipPanel, "City/LostBattleHymnTipsPanel")
PANEL_ID(UIZudadevOnHookFormationPanel, "City/LostBattleHymnSendPanel")
