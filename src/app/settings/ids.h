#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIGameExit, "Global/GameExitPanel")
PANEL_ID(UILuckyValueHintPanel, "Global/UILuckyValueHintPanel")
PANEL_ID(UITeamPanel, "City/TeamPanel")
PANEL_ID(UIMutilanguagePanel, "City/MultilanguagePanel")
