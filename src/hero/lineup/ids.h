#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ARENA_DATA)

// Screens.
PANEL_ID(FormationPanel, "City/FormationPanel")
PANEL_ID(ChooseHeroToFormationPanel, "City/ChooseHeroToFormationPanel")
PANEL_ID(UIAuroraPanel, "Battle/AuroraPanel")
