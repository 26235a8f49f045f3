#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(BloodPackage, "Battle/BloodPackage")
PANEL_ID(FbJieSuanUIpanel, "Battle/FbJieSuanUIpanel")
