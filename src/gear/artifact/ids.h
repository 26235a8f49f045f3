#pragma once
#include "city/ids.h"
#include "net/data_type.h"
#include "ui/panel_id.h"

// News on the data-event bus.
DATA_TYPE(ArtifactSplit)
DATA_TYPE(ArtifactSplitShowItem)
DATA_TYPE(ArtifactInherit)
DATA_TYPE(ArtifactInheritTip)
DATA_TYPE(ArtifactStrengthen)
DATA_TYPE(ArtifactInheritPrew)
DATA_TYPE(blueVipChange)

// Screens.
PANEL_ID(ArtifactStrongerPanel, "City/ArtifactStrongerPanel")
PANEL_ID(ArtifactAdvancePanel, "City/ArtifactAdvancePanel")
PANEL_ID(ArtifactRefinePanel, "City/ArtifactRefinePanel")
PANEL_ID(ArtifactDetailPanel, "City/ArtifactDetailsPanel")
PANEL_ID(ArtifactInheritancePanel, "City/ArtifactInheritancePanel")
PANEL_ID(ArtifactRefinePreviewPanel, "City/ArtifactRefinePreviewPanel")
PANEL_ID(ArtifactSplitResultPanel, "City/ArtifactSplitResultPanel")
PANEL_ID(ArtifactPreviewNextArtifactPanel, "City/ArtifactPreviewNextArtifactPanel")
PANEL_ID(ArtifactAdvanceSuccessPanel, "City/ArtifactAdvanceSuccessPanel")
PANEL_ID(ArtifactInheritancePreview, "City/ArtifactInheritanceInfoPanel")
PANEL_ID(ClubBoxRewardPanel, "City/ClubBoxRewardPanel")
