#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(GrabMinePanle, "City/GrabMinePanle")
PANEL_ID(MineralHelpPanel, "City/MineralHelp")
