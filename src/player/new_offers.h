#pragma once
#include "engine/hook.h"

// Offers that the player's progress has opened show themselves once, where he comes to rest: those screens call this. The offers
// install it.
inline Hook<void()> showNewOffers;
inline Hook<void()> forgetNewOffers;  // called when the player has gone on without looking at them
// Gifts of which the server told before the city stood.
inline Hook<void()> showWaitingGifts;
inline Hook<bool()> hasLimitActivity;  // something is sold for a limited time
