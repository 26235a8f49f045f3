#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(OpenNewFunctionPanel, "City/OpenNewFunctionPanel")
PANEL_ID(OpenFunctionShinePanel, "City/OpenFunctionShinePanel")
