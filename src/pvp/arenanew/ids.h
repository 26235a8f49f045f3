#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(ArenaNew_CG_Show_Arenanew)
DATA_TYPE(ArenaNew_CG_Update_Arenanew)
DATA_TYPE(ArenaNew_CG_Challenge_Arenanew)
DATA_TYPE(ArenaNew_CG_PointReward_Arenanew)
DATA_TYPE(ArenaNew_CG_ReportAll_Arenanew)
DATA_TYPE(ArenaNew_CG_BuyChallange_Arenanew)

// Screens.
PANEL_ID(ArenaPanelNewChooseRival, "City/ArenaPanel_new_ChooseRival")
PANEL_ID(ArenaPanelNewBuyPanel, "City/ArenaPanel_new_BuyPanel")
PANEL_ID(ArenaPanelNewAward, "City/ArenaPanel_new_AwardPanel")
PANEL_ID(ArenaPanelNewCombatRecord, "City/ArenaPanel_new_CombatRecord")
PANEL_ID(ArenaPanelIntegralAward, "City/ArenaPanel_new_IntegralAward")
PANEL_ID(UIRondomAwardPanel, "City/UIRondomAwardPanel")
