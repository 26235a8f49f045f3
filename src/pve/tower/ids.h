#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(CLIMB_RANK_SHOW)
DATA_TYPE(INFINITE_TOWER_INFO)

// Screens.
PANEL_ID(InfiniteTowerPanel, "City/InfiniteTowerPanel")
PANEL_ID(InfiniteTowerChooseDifficultyPanel, "City/InfiniteTowerChooseDifficultyPanel")
PANEL_ID(InfiniteTowerAwardsPreviewPanel, "City/InfiniteTowerAwardsPreviewPanel")
PANEL_ID(ClimbRankingPanel, "City/ClimbRankingPanel")
PANEL_ID(UIOpenFunctionPanel, "City/OpenFunctionPanel")
