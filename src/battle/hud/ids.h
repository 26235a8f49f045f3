#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(BestSellPanel, "City/PreferentialRewardsPanel")
PANEL_ID(TeamFightingDrawPanel, "City/TeamFightingDrawPanel")
PANEL_ID(UIBattlePausePanel, "Battle/UIBattlePausePanel")
PANEL_ID(PveDamageRankSmall, "Battle/PVEDamageRankFirstPanel")
PANEL_ID(PveDamageRankBig, "Battle/PVEDamageRankPanel")
PANEL_ID(FbEmptyTowerTip, "Battle/EmptyTowerTip")
PANEL_ID(PvePanelCampTip, "Battle/PVEPanel_CampTip")
PANEL_ID(MonsterTutorial, "Battle/MonsterTutorial")
