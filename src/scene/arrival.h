#pragma once
#include "core/common_define.h"

// Opens what a message brings up by itself: at once, or, while a scene is loading, as soon as the player can see it:
//   WhenArrived([message] { OpenPanel(UIPanelDefine::UIGetCashRedPacketPanel, message); });
void WhenArrived(VoidDelegate open);
