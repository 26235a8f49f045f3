#pragma once
#include <string_view>

#include "engine/audio/synth.h"

// The client's own sounds, for every name that has no file. A word in the name says what is heard (button, coins, win, hit ...;
// composer.cpp has them all), what is unknown gets a small phrase of its own, and names with "bgm" a piece that can be repeated
// for ever. A name always sounds the same.
struct Score {
  std::vector<Synth::Note> notes;
  double seconds = 0;
  bool loops = false;
};
Score Compose(std::string_view name);
