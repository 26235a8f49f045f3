#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(WORLDBOSS_INFO)
DATA_TYPE(WORLDBOSS_PRE_INFO)
DATA_TYPE(WORLDBOSS_ROLERANKINFO)
DATA_TYPE(WORLDBOSS_CLUBRANK_INFO)

// Screens.
PANEL_ID(WorldBossResultPanel, "Battle/WorldBossResultPanel")
