#pragma once
#include "engine/component.h"

struct Mix_Chunk;

// A sound or a piece of music. It comes from a file, or is composed by its name (composer.h) when a device first plays it.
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

// Plays one clip at a time. Its progress follows the game's clock, so it is the same on a machine without loudspeakers.
class AudioSource : public Component {
 public:
  SETTING(float, volume, 1);  // volume and loop take effect at the next Play
  SETTING(bool, loop, false);
  SETTING(int, priority, 128);  // for code that chooses among sources: 0 is the most important
  Ptr<AudioClip> clip;

  void Play();  // continues after Pause
  void Pause();
  void Stop();
  bool IsPlaying() const;
  void OnDisabled() override { Stop(); }

 private:
  double startedAt_ = -1, pausedAt_ = -1;  // real time; negative: not started, not paused
  double length_ = 0;                      // 0: for ever
  int channel_ = -1;                       // channel of the sound device; -1: none
};

namespace Audio {
void Open();  // opens the machine's loudspeakers; without any, the game goes on silently
void Close();
inline void (*click)() = nullptr;  // called at each tap on a button; installed by the floor that knows the game's sounds
}  // namespace Audio
