#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(ChooseBeastSoulPanel, "City/ChooseBeastSoulPanel")
PANEL_ID(BeastSoulDetailPanel, "City/BeastSoulDetailPanel")
