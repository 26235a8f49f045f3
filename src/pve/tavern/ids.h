#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(TavernQuestData)

// Screens.
PANEL_ID(TavernQuestFomationPanel, "City/TavernQuestFomationPanel")
