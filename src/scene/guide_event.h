#pragma once
#include "engine/hook.h"
#include "scene/game_state.h"
#include "staticdata/shared/guide.h"

// What has happened while the player was away from the city and the campaign's levels is told to the guide when he comes back.
inline Hook<void()> replayGuideEvents;
inline Hook<bool()> isGuideFinished;  // the newbie guide, to its last step
inline Hook<bool()> isInLesson;       // and past its first step

// Tells the beginners' guide what happens, where there is one.
inline void TellGuide(EmGuideEvent event, int value = 0) { Main::guideEvent(static_cast<int>(event), value); }
