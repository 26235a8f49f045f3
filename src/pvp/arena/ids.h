#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(ArenaGoInHigherArenaPanel, "City/ArenaGoInHigherArenaPanel")
PANEL_ID(ArenaChallenge5TimesResultpanel, "City/ArenaChallenge5TimesResultpanel")
