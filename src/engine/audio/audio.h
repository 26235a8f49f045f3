#pragma once
#include "engine/component.h"

struct Mix_Chunk;

// A sound or a piece of music: out of a file, or composed by its name (composer.h) when a device first plays it.
class AudioClip {
 public:
  static Ptr<AudioClip> Composed(const std::string& name);
  static Ptr<AudioClip> Read(const std::string& name, const std::string& file);  // OGG or WAV; null when it is neither
  AudioClip(std::string name, double seconds, Mix_Chunk* samples) : name(std::move(name)), seconds(seconds), samples_(samples) {}
  AudioClip(const AudioClip&) = delete;
  ~AudioClip();

  const std::string name;
  const double seconds;

 private:
  friend class AudioSource;
  Mix_Chunk* Samples();
  Mix_Chunk* samples_;
  std::vector<int16_t> composed_;
};

// Plays one clip at a time. What is playing follows the clock, so it is the same on a machine without loudspeakers.
class AudioSource : public Component {
 public:
  SETTING(float, volume, 1);  // this and `loop` count from the next Play
  SETTING(bool, loop, false);
  SETTING(int, priority, 128);  // for those who choose among sources: 0 is the most important
  Ptr<AudioClip> clip;

  void Play();  // goes on where it was paused
  void Pause();
  void Stop();
  bool IsPlaying() const;
  void OnDisabled() override { Stop(); }

 private:
  double startedAt_ = -1, pausedAt_ = -1;  // real time; negative: it isn't
  double length_ = 0;                      // 0: for ever
  int channel_ = -1;                       // of the device
};

namespace Audio {
void Open();  // the machine's loudspeakers; where there are none, the game plays on in silence
void Close();
inline void (*click)() = nullptr;  // heard at every button; installed by who knows the game's sounds
}  // namespace Audio
