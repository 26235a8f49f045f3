#pragma once
#include <string_view>

#include "engine/audio/synth.h"

// Composes a sound for each name that has no file. A word in the name chooses the effect (button, coins, win, hit ...;
// composer.cpp lists them). Other names get a short phrase of their own, and names with "bgm" a piece of music that can be
// repeated. The same name always gives the same sound.
struct Score {
  std::vector<Synth::Note> notes;
  double seconds = 0;
  bool loops = false;
};
Score Compose(std::string_view name);
