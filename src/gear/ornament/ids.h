#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ORNAMENTCHIPS_INFO)

// Screens.
PANEL_ID(OrnamentQiangDuoResultpanel, "City/OrnamentQiangDuoResultpanel")
PANEL_ID(OrnamentStrengthAndRefiningPanel, "City/OrnamentStrengthAndRefiningPanel")
PANEL_ID(OrnamentRefiningMaterialNotEnoughPanel, "City/OrnamentRefiningMaterialNotEnoughPanel")

// The first argument of OrnamentDetailPanel, which says what the second one is: an ornament of the player (OrnamentInBag,
// ComposeAwardOrnament), or the id of a kind or of a chip.
enum OrnamentShown { SimpleOrnament, OrnamentInBag, OrnamentChips, ComposeAwardOrnament, OrnamentID };
