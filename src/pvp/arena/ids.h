#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(ArenaGoInHigherArenaPanel, "City/ArenaGoInHigherArenaPanel")
PANEL_ID(ArenaChallenge5TimesResultpanel, "City/ArenaChallenge5TimesResultpanel")

// Why ArenaGoInHigherArenaPanel is opened: to welcome the player to a new arena, or to offer him the next one.
enum ArenaOffer { FIRST_TIME_IN = 1, ASK_GO_TO };
