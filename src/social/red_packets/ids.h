#pragma once
#include "city/ids.h"
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIGetRedPacketPanel, "City/UIRedPacketOpenPanel")
PANEL_ID(UIRedPacketDetailPanel, "City/UIRedPacketResultPanel")
PANEL_ID(UIGetCashRedPacketPanel, "City/UIRedPacketOpenPanel_cash")
