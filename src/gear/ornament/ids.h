#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ORNAMENTCHIPS_INFO)

// Screens.
PANEL_ID(OrnamentQiangDuoResultpanel, "City/OrnamentQiangDuoResultpanel")
PANEL_ID(OrnamentStrengthAndRefiningPanel, "City/OrnamentStrengthAndRefiningPanel")
