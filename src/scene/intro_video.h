#pragma once
#include <string>

#include "core/common_define.h"
#include "engine/hook.h"

// The short film before a player's first steps. On a device that has shown it before, a touch ends it; an account that has seen
// it on this server isn't shown it again.
namespace VideoPlayer {
inline bool isPlaying = false;
void PlayIntroVideo(VoidDelegate playEndCallback);  // called at once when nothing is shown

constexpr int seenHere = 2;
int CanPlay();    // 0: never seen on this device, 1: with another account or server, 2: seenHere
void SavePlay();  // notes that the film has begun

inline Hook<std::string()> accountID;  // the login installs it
}  // namespace VideoPlayer
