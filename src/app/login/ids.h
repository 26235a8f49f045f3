#pragma once
#include "ui/panel_id.h"

// Screens.
PANEL_ID(UIRegistAccountNoticePanel, "Global/GuestRegistNotice")
PANEL_ID(ChooseServerPanel, "Login/ChooseServerPanel")
PANEL_ID(UILoginAndRegistpanel, "Login/LoginAndRegistpanel")
PANEL_ID(UIFindPasswordpanel, "Login/FindPasswordpanel")
