#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(MysteryLandData)

// Screens.
PANEL_ID(MysteryLandMainPanel, "City/MysteryLandMainPanel")
PANEL_ID(MysteryLandChooseHeroPanel, "City/MysteryLandChooseHeroPanel")
PANEL_ID(MysteryLandEventPanel, "City/MysteryLandEventPanel")
PANEL_ID(MysteryLandMorraPanel, "City/MysteryLandMorraPanel")
PANEL_ID(MysteryLandQuickBuyPanel, "City/MysteryLandQuickBuyPanel")
