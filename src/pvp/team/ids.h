#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(TeamFightingShowTeamData)
DATA_TYPE(TeamFightingMatchLoading)

// Screens.
PANEL_ID(ChooseHeroPanel, "City/ChooseHeroPanel")
PANEL_ID(TeamFightingInstancePanel, "City/TeamFightingInstancePanel")
PANEL_ID(TeamFightingCreateTeamPanel, "City/TeamFightingCreateTeamPanel")
PANEL_ID(TeamFightingTeamPanel, "City/TeamFightingTeamPanel")
PANEL_ID(TeamFightingTimePanel, "City/TeamFightingTimePanel")
