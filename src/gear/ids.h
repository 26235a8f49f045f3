#pragma once
#include "city/ids.h"
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(BeasSoulData)
DATA_TYPE(EquipCompoundData)

// Screens.
PANEL_ID(ArtifactShowDetailPanel, "Global/ArtifactShowDetailPanel")
PANEL_ID(OrnamentDetailPanel, "Global/OrnamentDetailPanel")
PANEL_ID(EquipEnhanceAndRefiningPanel, "City/EquipEnhanceAndRefiningPanel")
PANEL_ID(CompoundBeastSoulPanel, "City/CompoundBeastSoulPanel")
PANEL_ID(YuHunDetailUIPanel, "City/YuHunDetailPanel")
