#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(TavernQuestData)

// Screens.
PANEL_ID(TavernQuestFomationPanel, "City/TavernQuestFomationPanel")
