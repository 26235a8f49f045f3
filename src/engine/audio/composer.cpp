/*
 * Composes sounds as lists of notes from nothing but a name. Compose chooses the way: names with
 * "bgm" become a looping piece, names with a known word get an effect from the table, and the
 * others a phrase of three notes. Effects and phrases are written as text that Read turns into
 * notes, while Piece adds its notes directly. The choices of pieces and phrases come from Whim,
 * which starts from the name, so the same name gives the same score each time. AudioClip relies on
 * that: it composes once for the length and again for the samples.
 */
#include "engine/audio/composer.h"

#include <algorithm>
#include <array>
#include <optional>
#include <sstream>
#include <string>

using Synth::Instrument, Synth::Note;

namespace {
// The voices of an effect are separated by ";". Each has an instrument, the seconds per step, its loudness, and the steps. A step
// is a note, several notes together ("c5+e5"), "-" to hold the last one, or "." for silence.
struct Effect {
  const char *word, *voices;
};
// The first entry whose word occurs anywhere in the name wins, so a name with both "tab" and
// "button" sounds like a button. A word that contains another one has to stand before it.
constexpr Effect effects[] = {
    {"button", "wood .045 .7 e6 b6"},
    {"tab", "wood .05 .7 b5 e6"},
    {"click_wrong", "wood .09 .9 e4 d#4"},
    {"panel_open", "swish .1 .3 c5; chime .06 .4 g5 c6"},
    {"coins", "bell .06 .6 b6 e7 b6 e7"},
    {"levelup", "bell .09 .7 c5 e5 g5 c6 e6 g6; pluck .09 .8 c4 . g4 . c5 e5"},
    {"strength", "metal .17 .8 e5 b5; drum .17 .7 e3 e3; bell .17 .3 . . e6+b6"},
    {"refine", "metal .1 .5 b5 e6 g#6; chime .1 .8 . . . e6 g#6 b6 e7"},
    {"compose", "swish .2 .5 c5; chime .08 .7 d5 f#5 a5 d6 f#6 a6+d7"},
    {"recruit_gate", "swish .5 .8 c5 c5; pad .9 1 d4+a4+d5; bell .15 .6 . . . d5 a5 d6 f#6"},
    {"roll", "wood .07 .8 e5 g5 e5 g5 a5 e5 g5 b5"},
    {"great", "brass .13 .7 d5 . d5 g5 - - - -; bell .13 .8 . . . g6 b6 d7 g7"},
    {"turncard", "swish .07 .7 c5; wood .07 .8 . a5 e6"},
    {"rankup", "brass .12 .7 g4 c5 e5 g5 - -; drum .12 .8 g3 . . g3"},
    {"rankbreak", "metal .12 1 c5 f#5; drum .12 1 c3; bell .12 .7 . . c6 e6 g6 c7"},
    {"win", "brass .15 .7 g4 g4 g4 c5 - g4 c5+e5 - g4+c5+e5+g5 - - - - -; drum .15 .8 g3 g3 g3 c3 . g3 c3 . c3 c3 c3 c3"},
    {"lose", "brass .3 .6 g4 f4 d#4 - d4+g4 - -; pad 2 .9 c3+g3; drum .6 .7 c3 . c3"},
    {"battle_start", "drum .16 1 c3 . c3 c3; brass .16 .7 . . . . c4+g4+c5 - - -; metal .64 .5 . c5"},
    {"monster_dead", "growl .2 1 a3; hat .1 .3 . a4"},
    {"hurt", "drum .09 1 a3 e3; metal .1 .4 d5"},
    {"alarm", "brass .14 .7 e5 b4 e5 b4 - "},
    {"hit", "drum .05 .9 e4; metal .05 .4 a5"},
    {"shoot", "swish .05 .9 c5; wood .03 .5 a5"},
    {"cast", "swish .2 .5 c5; chime .07 .7 e5 g#5 b5 e6"},
    {"born", "swish .15 .4 c5; flute .13 .7 d5 a5 - d6 - -"},
    {"shake", "wood .06 .8 c5 . d5 c5 . e5 c5 d5 . c5 e5 c5 . d5"},
};

// Half tones above the c of the same octave: a gives 9, c gives 0.
int HalfTone(char letter) {
  constexpr int ofLetters[] = {9, 11, 0, 2, 4, 5, 7};  // a to g
  return ofLetters[(letter - 'a') % 7];
}
// Counts half tones so that "a4" is 9 + 12 * 5 = 69 and "f#5" is 5 + 1 + 12 * 6 = 78. The octave
// is the last character, thus a single digit.
float Pitch(std::string_view note) {  // "f#5"
  bool sharp = note.size() > 1 && note[1] == '#';
  return static_cast<float>(HalfTone(note[0]) + sharp + 12 * (note.back() - '0' + 1));
}
// The position in the list becomes the enum's value, so the names must keep the order of
// Synth::Instrument. A name that isn't listed would give a number past the last one.
Instrument Named(std::string_view name) {
  constexpr std::string_view names[] = {"wood",  "pluck", "bell",  "chime", "flute", "pad",   "bass",
                                        "brass", "drum",  "snare", "hat",   "metal", "swish", "growl"};
  return static_cast<Instrument>(std::find(std::begin(names), std::end(names), name) - std::begin(names));
}

// All voices begin at time 0 and sound together. The longest one decides the length, with half a
// second added for the last notes to fade: steps of .1 and of 2 * .06 seconds give 0.62.
Score Read(std::string voices) {
  constexpr double ringing = 0.5;
  Score score;
  std::istringstream all(voices);
  for (std::string voice; std::getline(all, voice, ';');) {
    std::istringstream words(voice);
    std::string instrument, step;
    double length = 0, at = 0;
    float loudness = 1;
    size_t sounding = 0;  // number of notes in the last step
    for (words >> instrument >> length >> loudness; words >> step; at += length) {
      // The notes of the last step are the newest in the score, so they are found by counting
      // back. With steps of .16, "c4+g4+c5 - - -" makes three notes of 0.64 seconds.
      if (step == "-")
        for (size_t i = 0; i < sounding; ++i) score.notes[score.notes.size() - 1 - i].seconds += length;
      // The time still advances, because the loop's header adds the length.
      if (step == "-" || step == ".") continue;
      std::istringstream chord(step);
      sounding = 0;
      for (std::string note; std::getline(chord, note, '+'); ++sounding)
        score.notes.push_back({Named(instrument), at, length, Pitch(note), loudness});
    }
    score.seconds = std::max(score.seconds, at + ringing);
  }
  return score;
}

// Random numbers that depend only on a name.
class Whim {
 public:
  // Fixed numbers and unsigned arithmetic give the same result in each run, which std::hash
  // doesn't promise.
  explicit Whim(std::string_view name) {
    for (char letter : name) state_ = (state_ ^ static_cast<uint8_t>(letter)) * 16777619;
  }
  // Gives 0 to n - 1; n must be positive. Each call changes the state, so one more or one less
  // call in a composing function alters all choices after it.
  int Below(int n) {
    state_ ^= state_ << 13;
    state_ ^= state_ >> 17;
    state_ ^= state_ << 5;
    return static_cast<int>(state_ % static_cast<uint32_t>(n));
  }

 private:
  uint32_t state_ = 2166136261;
};

// The character of a piece of music.
struct Mood {
  const char* word;
  double beat;  // seconds
  int key;      // the lowest note
  bool minor, drums;
  Instrument melody;
};
// The first matching word counts, so "pvpcity" must stand before "city", which it contains. The
// last mood also serves music that no word fits.
constexpr Mood moods[] = {
    {"pvpcity", 0.6, 45, true, true, Instrument::Flute},
    {"battle", 0.47, 45, true, true, Instrument::Brass},
    {"city", 0.68, 48, false, false, Instrument::Flute},
};

// Composes sixteen bars in four lines; the third line has other chords. The melody uses five tones that fit all chords, and its
// rhythm repeats every two bars.
Score Piece(std::string_view name, const Mood& mood) {
  constexpr int bars = 16, beats = 4;
  using Bars = std::array<int, 4>;
  // One number per bar: the step of the scale, counted from 0, on which the bar's chord is built.
  constexpr Bars brightLines[] = {{0, 5, 3, 4}, {0, 4, 5, 3}, {0, 3, 0, 4}};
  constexpr Bars darkLines[] = {{0, 5, 2, 6}, {0, 3, 5, 6}, {0, 6, 5, 6}};
  constexpr int bright[] = {0, 2, 4, 5, 7, 9, 11}, dark[] = {0, 2, 3, 5, 7, 8, 10};
  constexpr int brightFive[] = {0, 2, 4, 7, 9}, darkFive[] = {0, 3, 5, 7, 10};

  Whim whim(name);
  auto& lines = mood.minor ? darkLines : brightLines;
  auto main = lines[whim.Below(3)], other = lines[whim.Below(3)];
  // {0, 5, 3, 4} becomes {3, 4, 0, 5}. So the third line differs even if both draws gave the same
  // chords.
  std::rotate(other.begin(), other.begin() + 2, other.end());
  std::array<bool, 2 * beats * 2> rhythm{};  // rhythm of two bars, in half beats
  // Beats 1 and 3 of a bar always have a note. The other full beats have one in about half of the
  // cases, the half beats between them in about one of six.
  for (size_t i = 0; i < rhythm.size(); ++i) rhythm[i] = i % 4 == 0 || whim.Below(i % 2 ? 6 : 2) == 0;

  // 64 beats of 0.6 seconds make 38.4 seconds, after which the piece starts again.
  Score score{{}, bars * beats * mood.beat, true};
  auto add = [&](Instrument instrument, double beat, double length, int pitch, float loudness, float side = 0) {
    score.notes.push_back({instrument, beat * mood.beat, length * mood.beat, static_cast<float>(pitch), loudness, side});
  };
  int place = 5 + whim.Below(3);  // the melody's present tone: an index into the five tones, over two octaves
  for (int bar = 0; bar < bars; ++bar) {
    int from = bar * beats, chord = (bar / 4 == 2 ? other : main)[static_cast<size_t>(bar % 4)];
    // In a bright piece, chord 5 has the degrees 5, 7 and 9. Those are 9, 12 and 16 half tones
    // above the key, as degrees from 7 on lie an octave higher.
    auto tone = [&](int step) {  // a tone of the bar's chord, counted in thirds
      int degree = chord + step * 2;
      return mood.key + (mood.minor ? dark : bright)[degree % 7] + degree / 7 * 12;
    };
    add(Instrument::Bass, from, 2, tone(0) - 12, 0.5f);
    add(Instrument::Bass, from + 2.5, 1, tone(0) - 12, 0.3f);
    for (int i = 0; i < 3; ++i) add(Instrument::Pad, from, beats, tone(i), 0.16f, static_cast<float>(i - 1) * 0.5f);
    constexpr int run[] = {0, 2, 1, 3, 2, 4, 3, 1};
    for (int i = 0; i < 8; ++i)
      add(Instrument::Pluck, from + i * 0.5, 0.5, tone(run[i]) + 12, i % 4 == 0 ? 0.3f : 0.2f, i % 2 ? 0.4f : -0.4f);
    if (mood.drums)
      for (int beat = 0; beat < beats; ++beat) {
        add(beat % 2 ? Instrument::Snare : Instrument::Drum, from + beat, 0.3, beat % 2 ? 57 : 45, beat % 2 ? 0.3f : 0.7f);
        add(Instrument::Hat, from + beat + 0.5, 0.1, 69, 0.15f, 0.3f);
      }
    // Stands after the accompaniment, which these bars keep. Pieces with drums have their melody
    // from the first bar.
    if (bar < 2 && !mood.drums) continue;  // it begins without a melody
    for (int half = 0; half < beats * 2; ++half) {
      auto at = static_cast<size_t>(bar % 2 * beats * 2 + half);
      if (!rhythm[at]) continue;
      // The note lasts until the next one in the rhythm or the end of the bar. With notes at half
      // beats 0 and 3, the first grows from 0.5 to 1.5 beats.
      double length = 0.5;
      while (half + length * 2 < beats * 2 && !rhythm[at + static_cast<size_t>(length * 2)]) length += 0.5;
      constexpr int steps[] = {-2, -1, 1, 2};
      // The melody moves by one or two tones and so doesn't repeat one, except where the limits
      // hold it: from 10, a step of 2 stays at 10.
      place = std::clamp(place + steps[whim.Below(4)], 2, 10);
      int pitch = mood.key + 12 + (mood.minor ? darkFive : brightFive)[place % 5] + place / 5 * 12;
      // Slightly shorter than its place, which leaves a gap before the next note.
      add(mood.melody, from + half * 0.5, length * 0.95, pitch, 0.3f, 0.1f);
    }
  }
  return score;
}

Score Phrase(std::string_view name) {
  constexpr const char* tones[] = {"c5", "d5", "e5", "g5", "a5", "c6", "d6", "e6"};
  constexpr const char* instruments[] = {"chime", "pluck", "wood", "bell"};
  Whim whim(name);
  std::string voice = instruments[whim.Below(4)] + std::string(" .08 .7");
  // Climbs by one to three tones and wraps round: from 4, a step of 3 leads to 7 and a step of 2
  // then to 1. Neighbouring notes therefore differ.
  for (int i = 0, at = whim.Below(5); i < 3; ++i, at = (at + 1 + whim.Below(3)) % 8) voice += std::string(" ") + tones[at];
  return Read(voice);
}
}  // namespace

Score Compose(std::string_view name) {
  auto has = [&](const char* word) { return name.find(word) != name.npos; };
  // Comes before the effects, so that an effect's word in the name of a piece of music doesn't
  // turn it into a short sound.
  if (has("bgm")) {
    // The search leaves out the last mood, and its end is that very mood. So the pointer is valid
    // even when no word fits.
    auto* mood = std::find_if(std::begin(moods), std::end(moods) - 1, [&](auto& one) { return has(one.word); });
    return Piece(name, *mood);
  }
  for (auto& effect : effects)
    if (has(effect.word)) return Read(effect.voices);
  return Phrase(name);
}
