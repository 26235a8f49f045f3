#include "scene/frames.h"

#include "engine/runner.h"
#include "engine/window.h"

void Main::ChangeFPS(bool low) {
  Runner::frameRate = low ? FPS_LOADING : FPS_DEFAULT;
  standardDeltaTime = 1.f / static_cast<float>(Runner::frameRate);
}
void Main::LockScreenOrientation(bool islock) { Screen::LockOrientation(islock); }
