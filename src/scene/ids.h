#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIFbLevelPanel, "City/UIFbLevelPanel")
PANEL_ID(BattleFormationPanel, "City/CommonFormationPanel")
PANEL_ID(TeamFightingMainPanel, "City/TeamFightingMainPanel")
PANEL_ID(MineralFormationPanel, "City/MineralFomationPanel")
PANEL_ID(MineralHeroPanel, "City/MineralOtherHeroPanel")
