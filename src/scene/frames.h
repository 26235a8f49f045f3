#pragma once

// The device's picture: how often it is drawn, and which side is up.
namespace Main {
constexpr int FPS_DEFAULT = 30, FPS_LOADING = 10;
inline float standardDeltaTime = 1.f / FPS_DEFAULT;  // seconds that a frame should take
// Fewer frames leave a weak device more time for other work. Scenes load without it: they take a frame for each of their steps.
void ChangeFPS(bool low);
void LockScreenOrientation(bool islock);  // it isn't turned with the device
}  // namespace Main
