#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(InviteActivePanel, "City/InviteActivePanel")
PANEL_ID(FB_invite_PopPanel, "City/FBInvite_popUIpanel")
