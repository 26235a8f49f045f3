#pragma once
#include "core/common_define.h"

// For what a message opens by itself. It is done at once, or, while a scene still comes, once the player can see it:
//   WhenArrived([message] { OpenPanel(UIPanelDefine::UIGetCashRedPacketPanel, message); });
void WhenArrived(VoidDelegate open);
