#pragma once
#include "engine/hook.h"

// Opens offers that the player's progress has unlocked. Screens call it when the player has finished something. The offers set
// it.
inline Hook<void()> showNewOffers;
inline Hook<void()> forgetNewOffers;  // called when the player has gone on without looking at the new offers
// Shows gifts that the server sent before the city was ready.
inline Hook<void()> showWaitingGifts;
inline Hook<bool()> hasLimitActivity;  // whether something is sold for a limited time
