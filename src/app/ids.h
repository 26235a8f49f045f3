#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(PlayIntroVideoPanel, "Global/PlayIntroVideoPanel")
PANEL_ID(Announcement, "Global/Announcement")
PANEL_ID(UserAgreenmentPanel, "Login/UserAgreenmentPanel")
PANEL_ID(UISelectAreaPanel, "Login/SelectAreaPanelPanel")
PANEL_ID(UIBindAccountRegistpanel, "Login/BindAccountRegistpanel")
