#pragma once

// The frame rate, the screen's orientation, and what is shown between two scenes.
namespace Main {
constexpr int FPS_DEFAULT = 30, FPS_LOADING = 10;
inline float standardDeltaTime = 1.f / FPS_DEFAULT;  // seconds that a frame should take
void ChangeFPS(bool low);                            // while a scene loads, fewer frames leave a weak device more time for it
void LockScreenOrientation(bool islock);             // the picture doesn't turn with the device
void ShowLoadingBgCamera(bool show);                 // a backdrop that hides scenes while they change
}  // namespace Main
