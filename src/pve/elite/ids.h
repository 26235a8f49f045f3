#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(ELISITCOPY_INFODATA)
DATA_TYPE(ELISITCOPY_CHECKPOINT)
DATA_TYPE(ELISITCOPY_OPEN)
DATA_TYPE(ELISITCOPY_OPENBOX)
DATA_TYPE(ELISITCOPY_INTO)
DATA_TYPE(ELISITCOPY_FINISH)

// Screens.
PANEL_ID(CompetitiveEntranceUIpanel, "City/CompetitiveEntranceUIpanel")
PANEL_ID(EliteCopyPanel_help, "City/EliteCopyPanel_help")
PANEL_ID(EliteCopyPanel_eventChoose, "City/EilteCopyPanel_eventChoose")
PANEL_ID(EliteCopyPanel_tips, "City/EliteCopyPanel_tips")
