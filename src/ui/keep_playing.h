#pragma once
#include "ui/particle_effects.h"

// An effect that tells of a state: it begins and ends with that, and isn't begun again by news that change nothing.
inline void KeepPlaying(UIParticleEffect& effect, bool plays) {
  if (plays != effect.IsPlaying()) plays ? effect.Play() : effect.Stop();
}
