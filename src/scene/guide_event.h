#pragma once
#include "engine/hook.h"
#include "scene/game_state.h"
#include "staticdata/shared/guide.h"

// The beginners' guide hears of nothing while the player is away from the city and the campaign's levels. This tells it what has
// happened meanwhile, when the player comes back.
inline Hook<void()> replayGuideEvents;
inline Hook<bool()> isGuideFinished;  // the player has done all steps of the beginners' guide
inline Hook<bool()> isInLesson;       // the guide shows a lesson, and its first step is done

// Tells the beginners' guide what happens, where there is one.
inline void TellGuide(EmGuideEvent event, int value = 0) { Main::guideEvent(static_cast<int>(event), value); }
