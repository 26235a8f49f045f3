#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(ArenaGoInHigherArenaPanel, "City/ArenaGoInHigherArenaPanel")
PANEL_ID(ArenaChallenge5TimesResultpanel, "City/ArenaChallenge5TimesResultpanel")

// What the screen about an arena is opened for: to greet in it, or to offer the next one.
enum ArenaOffer { FIRST_TIME_IN = 1, ASK_GO_TO };
