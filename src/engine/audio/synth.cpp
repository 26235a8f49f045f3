/*
 * Turns a list of notes into 16-bit stereo samples. Play builds a Mix, adds the notes one after
 * another and lets Finish scale the sum to a fixed peak. For each note, Add takes the instrument's
 * recipe from Of and passes Render one generator per tone and one for the noise; Render sets the
 * place in time, the edges and the balance of the sides. Generators carry state from sample to
 * sample, so Render must call them once per sample, in order.
 */
#include "engine/audio/synth.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <span>

namespace Synth {
namespace {
struct Tone {
  float ratio, loudness, decay;  // ratio to the note's pitch; decay: seconds until a thousandth of the loudness is left
};
struct Sounding {
  std::span<const Tone> tones;
  float attack = 0.002f;  // seconds
  bool holds = false;     // true: sounds as long as the note lasts and then fades; false: rings for the tones' decay
  float glide = 0;        // half tones by which the pitch rises in the first fifth of a second
  float noise = 0, noiseDecay = 0, brightness = 0.5f;
};

constexpr Tone wood[] = {{1, 0.8f, 0.16f}, {3.9f, 0.25f, 0.07f}, {9.2f, 0.06f, 0.03f}};
constexpr Tone pluck[] = {{1, 0.6f, 1.5f}, {2, 0.28f, 1.0f}, {3, 0.12f, 0.6f}, {4, 0.06f, 0.35f}};
constexpr Tone bell[] = {{1, 0.5f, 1.8f}, {2.76f, 0.2f, 0.9f}, {5.4f, 0.08f, 0.4f}};
constexpr Tone chime[] = {{1, 0.5f, 0.9f}, {2, 0.16f, 0.6f}, {3.01f, 0.1f, 0.35f}};
// A decay of 0 makes Fading return 1, so the tone keeps its loudness. This fits only instruments
// with `holds`, whose length comes from the note.
constexpr Tone flute[] = {{1, 0.6f, 0}, {2, 0.14f, 0}, {3, 0.04f, 0}};
constexpr Tone pad[] = {{0.998f, 0.3f, 0}, {1.003f, 0.3f, 0}, {2.001f, 0.06f, 0}};
constexpr Tone bass[] = {{1, 0.8f, 1.4f}, {2, 0.25f, 0.7f}, {3, 0.08f, 0.3f}};
constexpr Tone brass[] = {{1, 0.34f, 0}, {2, 0.26f, 0}, {3, 0.18f, 0}, {4, 0.1f, 0}, {5, 0.05f, 0}};
constexpr Tone drum[] = {{1, 1, 0.35f}, {1.6f, 0.25f, 0.12f}};
constexpr Tone snare[] = {{1, 0.4f, 0.12f}};
constexpr Tone metal[] = {{1, 0.35f, 0.7f}, {1.47f, 0.3f, 0.6f}, {2.09f, 0.22f, 0.45f}, {3.42f, 0.15f, 0.3f}};
constexpr Tone growl[] = {{1, 0.4f, 0.5f}, {1.06f, 0.35f, 0.5f}, {2.1f, 0.25f, 0.3f}};

Sounding Of(Instrument instrument) {
  using enum Instrument;
  switch (instrument) {
    case Wood:
      return {.tones = wood, .noise = 0.04f, .noiseDecay = 0.02f};
    case Pluck:
      return {.tones = pluck};
    case Bell:
      return {.tones = bell};
    case Chime:
      return {.tones = chime};
    case Flute:
      return {.tones = flute, .attack = 0.05f, .holds = true, .noise = 0.015f, .noiseDecay = 0.3f};
    case Pad:
      return {.tones = pad, .attack = 0.5f, .holds = true};
    case Bass:
      return {.tones = bass, .attack = 0.006f};
    case Brass:
      return {.tones = brass, .attack = 0.03f, .holds = true};
    case Drum:
      return {.tones = drum, .glide = -14, .noise = 0.1f, .noiseDecay = 0.03f, .brightness = 0.3f};
    case Snare:
      return {.tones = snare, .glide = -5, .noise = 0.5f, .noiseDecay = 0.16f};
    case Hat:
      return {.noise = 0.3f, .noiseDecay = 0.06f, .brightness = 1};
    case Metal:
      return {.tones = metal, .noise = 0.2f, .noiseDecay = 0.04f};
    case Swish:
      return {.attack = 0.06f, .noise = 0.7f, .noiseDecay = 0.35f, .brightness = 0.25f};
    case Growl:
      return {.tones = growl, .attack = 0.015f, .glide = -9, .noise = 0.3f, .noiseDecay = 0.3f, .brightness = 0.08f};
  }
  return {};
}

// The factor per sample that leaves a thousandth of the loudness after `seconds`.
float Fading(float seconds) { return seconds > 0 ? std::pow(0.001f, 1 / (seconds * rate)) : 1; }

class Mix {
 public:
  Mix(double seconds, bool loops) : frames_(static_cast<size_t>(seconds * rate)), loops_(loops), sound_(frames_ * 2) {}

  void Add(const Note& note) {
    auto how = Of(note.instrument);
    // Ringing tones are down to a thousandth when the fade starts, so 10 ms are enough; held ones
    // are still at full loudness and need longer.
    float fade = how.holds ? std::max(0.08f, how.attack) : 0.01f;
    auto held = static_cast<float>(note.seconds);
    for (auto& tone : how.tones) {
      float hertz = 440 * std::exp2((note.pitch - 69) / 12) * tone.ratio;
      // Above half the sample rate a tone would fold back to a wrong, lower pitch; the limit of
      // 14400 Hz stays below that.
      if (hertz > rate * 0.45f) continue;
      // The tone is the height of a point that moves around a shrinking circle.
      float x = 1, y = 0, shrink = Fading(tone.decay), turnX = 1, turnY = 0;
      Render(note, how.attack, how.holds ? held : tone.decay, fade, [&](size_t i) {
        // A steady tone computes its turn once. A glide renews it every 64 samples, last at 6336,
        // and then keeps that pitch: a drum is 7 half tones down at sample 3200.
        if (i % 64 == 0 && (i == 0 || (how.glide != 0 && i < rate / 5))) {
          float up = how.glide * std::min(1.f, static_cast<float>(i) * 5 / rate);
          float angle = 2 * std::numbers::pi_v<float> * hertz * std::exp2(up / 12) / rate;
          turnX = std::cos(angle) * shrink;
          turnY = std::sin(angle) * shrink;
        }
        float next = x * turnX - y * turnY;
        y = x * turnY + y * turnX;
        x = next;
        return y * tone.loudness;
      });
    }
    if (how.noise <= 0) return;
    float level = how.noise, shrink = Fading(how.noiseDecay), smooth = 0;
    Render(note, how.attack, how.noiseDecay, fade, [&](size_t) {
      // Wraps at 32 bits. The state runs on from note to note and starts at 1 in each Mix, so the
      // same list of notes gives the same noise.
      random_ = random_ * 1664525 + 1013904223;
      // Goes only part of the way to each new random value, so a low brightness dulls the noise; 1
      // leaves it as it is.
      smooth += how.brightness * (static_cast<float>(static_cast<int32_t>(random_)) / 2147483648.f - smooth);
      return smooth * (level *= shrink);
    });
  }

  std::vector<int16_t> Finish() const {
    // The floor keeps silence from being divided by zero. With a peak of 2, a sample of 0.5
    // becomes 6000.
    float highest = 0.001f;
    for (float one : sound_) highest = std::max(highest, std::abs(one));
    std::vector<int16_t> samples(sound_.size());
    for (size_t i = 0; i < samples.size(); ++i) samples[i] = static_cast<int16_t>(sound_[i] / highest * 24000);
    int last = loops_ ? 0 : std::min(static_cast<int>(frames_), rate / 100);  // fades out, so that it ends without a click
    // Goes backwards from the end. i / 2 counts frames, so both sides get the same factor: 0 in
    // the last frame, a half 160 frames earlier when `last` is 320.
    for (int i = 0; i < last * 2; ++i) {
      auto& sample = samples[samples.size() - 1 - static_cast<size_t>(i)];
      sample = static_cast<int16_t>(sample * (i / 2) / last);
    }
    return samples;
  }

 private:
  template <class F>
  void Render(const Note& note, float attack, float seconds, float fade, F&& next) {
    float left = note.loudness * std::min(1.f, 1 - note.side), right = note.loudness * std::min(1.f, 1 + note.side);
    auto at = static_cast<size_t>(note.start * rate), rising = static_cast<size_t>(attack * rate) + 1;
    // A length below the attack is stretched to it, so that the sound can rise before it falls.
    // The + 1 in `rising` and `falling` keeps the divisors below from being zero.
    auto full = static_cast<size_t>(std::max(seconds, attack) * rate), falling = static_cast<size_t>(fade * rate) + 1;
    for (size_t i = 0; i < full + falling; ++i, ++at) {
      if (at >= frames_) {
        // What lies past the end is dropped, or wraps round in a loop. An empty loop has to leave
        // here, before the remainder by zero.
        if (!loops_ || frames_ == 0) return;
        at %= frames_;
      }
      float sample = next(i);
      if (i < rising) sample *= static_cast<float>(i) / static_cast<float>(rising);
      if (i >= full) sample *= static_cast<float>(full + falling - i) / static_cast<float>(falling);
      sound_[at * 2] += sample * left;
      sound_[at * 2 + 1] += sample * right;
    }
  }
  // Has to be declared before sound_, whose size is computed from it during construction.
  size_t frames_;
  bool loops_;
  std::vector<float> sound_;
  uint32_t random_ = 1;
};
}  // namespace

std::vector<int16_t> Play(const std::vector<Note>& notes, double seconds, bool loops) {
  Mix mix(seconds, loops);
  for (auto& note : notes) mix.Add(note);
  return mix.Finish();
}
}  // namespace Synth
