#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(UseHornContentTranslated)

// Screens.
PANEL_ID(UIPlayerHornPanel, "Global/UIPlayerHornPanel")
PANEL_ID(UISystemHornPanel, "Global/UISystemHornPanel")
PANEL_ID(UICombineHornPanel, "Global/UICombineHornPanel")
PANEL_ID(UseHornPanel, "City/UseHornPanel")
