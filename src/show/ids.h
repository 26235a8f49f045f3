#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIScreenEffectPanel, "Battle/UIScreenEffectPanel")
PANEL_ID(ArGamePanel, "City/ArGamePanel")
