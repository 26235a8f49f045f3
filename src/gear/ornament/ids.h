#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ORNAMENTCHIPS_INFO)

// Screens.
PANEL_ID(OrnamentQiangDuoResultpanel, "City/OrnamentQiangDuoResultpanel")
PANEL_ID(OrnamentStrengthAndRefiningPanel, "City/OrnamentStrengthAndRefiningPanel")
PANEL_ID(OrnamentRefiningMaterialNotEnoughPanel, "City/OrnamentRefiningMaterialNotEnoughPanel")

// What the screen of one ornament is opened for, as its first argument: the id of a kind or of a chip follows, or one that the
// player owns.
enum OrnamentShown { SimpleOrnament, OrnamentInBag, OrnamentChips, ComposeAwardOrnament, OrnamentID };
