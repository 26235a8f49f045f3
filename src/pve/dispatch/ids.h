#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(ZudadevOnHookRooms)  // published with every change of the rooms

// Screens.
PANEL_ID(UIZudadevOnHookRewardTipPanel, "City/LostBattleHymnTipsPanel")
PANEL_ID(UIZudadevOnHookFormationPanel, "City/LostBattleHymnSendPanel")
