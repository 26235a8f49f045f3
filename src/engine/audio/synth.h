#pragma once
#include <cstdint>
#include <vector>

// Makes sound out of notes. Each instrument is a few decaying tones over a little noise.
namespace Synth {
constexpr int rate = 32000;  // samples a second, two at a time: left and right

enum class Instrument { Wood, Pluck, Bell, Chime, Flute, Pad, Bass, Brass, Drum, Snare, Hat, Metal, Swish, Growl };
struct Note {
  Instrument instrument = Instrument::Pluck;
  double start = 0, seconds = 0.2;  // instruments that ring continue after `seconds`
  float pitch = 69;                 // in half tones: 69 is the A of 440 Hz
  float loudness = 1, side = 0;     // side: -1 left, 1 right
};

// `loops`: what rings past the end is heard at the beginning, so that the piece has no seam.
std::vector<int16_t> Play(const std::vector<Note>& notes, double seconds, bool loops);
}  // namespace Synth
