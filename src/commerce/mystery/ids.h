#pragma once
#include "city/ids.h"
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(MysteryLandData)

// Screens.
PANEL_ID(MysteryLandChooseHeroPanel, "City/MysteryLandChooseHeroPanel")
PANEL_ID(MysteryLandEventPanel, "City/MysteryLandEventPanel")
PANEL_ID(MysteryLandMorraPanel, "City/MysteryLandMorraPanel")
PANEL_ID(MysteryLandQuickBuyPanel, "City/MysteryLandQuickBuyPanel")
