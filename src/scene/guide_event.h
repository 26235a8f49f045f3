#pragma once
#include "scene/game_state.h"
#include "staticdata/shared/guide.h"

// Tells the beginners' guide what happens, where there is one.
inline void TellGuide(EmGuideEvent event, int value = 0) { Main::guideEvent(static_cast<int>(event), value); }
