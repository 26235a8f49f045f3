#pragma once
#include "net/data_type.h"
#include "ui/panel_id.h"

// Types of events on the data-event bus.
DATA_TYPE(InviteActiveMainInfo)
DATA_TYPE(InviteRewardidInfo)
DATA_TYPE(InviteActiveCountInfo)
DATA_TYPE(ShareList)
DATA_TYPE(UpdateShare)
DATA_TYPE(ShareReturn)
DATA_TYPE(GiveShareReward)

// Screens.
PANEL_ID(UIShareFundPanel, "City/ShareFundPanel")
PANEL_ID(UIShareJumpPanel, "City/ShareJumpPanel")
