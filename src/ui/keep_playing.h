#pragma once
#include "ui/particle_effects.h"

// Plays an effect while `plays` is true. Called again with the same value it lets the effect go on, instead of starting it anew.
inline void KeepPlaying(UIParticleEffect& effect, bool plays) {
  if (plays != effect.IsPlaying()) plays ? effect.Play() : effect.Stop();
}
