#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(PVPResultPanel, "Battle/PVPJiesuanUIPanel")
PANEL_ID(PvpPanelStart, "Battle/PvpPanelStart")
PANEL_ID(PvpPanelBeforTip, "Battle/PvpPanel_BeforTip")
PANEL_ID(MassPVPPanel, "Battle/UIMassPVPPanel")
PANEL_ID(MassPvpPostPanel, "Battle/UIMassPvpPostPanel")
