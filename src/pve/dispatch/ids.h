#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIZudadevOnHookRewardTipPanel, "City/LostBattleHymnTipsPanel")
PANEL_ID(UIZudadevOnHookFormationPanel, "City/LostBattleHymnSendPanel")
