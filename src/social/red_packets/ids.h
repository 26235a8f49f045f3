#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIGetRedPacketPanel, "City/UIRedPacketOpenPanel")
PANEL_ID(UIRedPacketDetailPanel, "City/UIRedPacketResultPanel")
PANEL_ID(UIGetCashRedPacketPanel, "City/UIRedPacketOpenPanel_cash")
PANEL_ID(UIGetLevelCashRedPacketPanel, "City/UIRedPacketOpenPanel_spokesperson")
