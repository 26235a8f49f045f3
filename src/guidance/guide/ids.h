#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIBattleTutorialPanel, "Battle/UIBattleTutorialPanel")
PANEL_ID(BubbleDialoguePanel, "Battle/BubbleDialoguePanel")
PANEL_ID(BubblingPanel, "Battle/BubblingPanel")
