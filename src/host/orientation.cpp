/*
 * Tells SDL which landscape sides are allowed; locking leaves just the current one.
 */
#include "host/orientation.h"

#include <SDL.h>

void Main::LockScreenOrientation(bool islock) {
  bool isFlipped = SDL_GetDisplayOrientation(0) == SDL_ORIENTATION_LANDSCAPE_FLIPPED;
  SDL_SetHint(SDL_HINT_ORIENTATIONS, !islock ? "LandscapeLeft LandscapeRight" : isFlipped ? "LandscapeLeft" : "LandscapeRight");
}
