#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(RANKING_ARENANEW)

// Screens.
PANEL_ID(ArenaRankUpPanel, "City/ArenaRankUpPanel")
PANEL_ID(ArenaShop, "City/ArenaShop")
PANEL_ID(LabberMatchPanel, "City/UILadderMatchPanel")
PANEL_ID(PVPEntranceUIpanel, "City/CompetitiveEntrancePVPUIpanel")
PANEL_ID(MineralPanel, "City/MineralPanel")
PANEL_ID(ArenaPanelNew, "City/ArenaPanel_new")
PANEL_ID(AllStarChampionBattlePanel, "City/AllStarChampionBattlePanel")
PANEL_ID(UIAllStarArenaRankPanel, "City/AllStarPreheatingRankPanel")
PANEL_ID(CompetitionPanel, "Competition/CompetitionPanel")
PANEL_ID(CompetitionHeroUpPanel, "Competition/CompetitionHeroUpPanel")
