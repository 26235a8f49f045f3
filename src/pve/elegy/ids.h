#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(LostBattleHymnInitData)
DATA_TYPE(LostBattleHymnUpdateData)
DATA_TYPE(LostBattleHymnBattlefieldReport)

// Screens.
PANEL_ID(UILostBattleHymnPanel, "City/LostBattleHymnEntranceUIpanel")
PANEL_ID(UILostBattleHymnDetailPanel, "City/LostBattleHymnDetailPanel")
PANEL_ID(UILostBattleHymnRewardPanel, "City/LostBattleHymnRewardPanel")
PANEL_ID(UILostBattleHymnBattlefieldReportPanel, "City/LostBattleHymnTaskPanel")
