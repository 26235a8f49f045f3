#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(PVP_SHOW_ROLE_HERO)
DATA_TYPE(OtherPlayerHeroData)

// Screens.
PANEL_ID(FormationOthersPanel, "City/FormationOthersPanel")
PANEL_ID(RankingOwnHeroPanel, "City/RoleOwnHeroPanel")
