#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(StorytellingPanel, "Global/StorytellingPanel")
PANEL_ID(WakeUpInPalacePanel, "Battle/WakeUpInPalacePanel")
PANEL_ID(PrologueDuelPanel, "Battle/PrologueDuelPanel")
