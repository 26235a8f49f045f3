/*
 * Loads or composes the samples of clips and plays them through SDL_mixer. A source keeps its
 * progress by the clock and not by the device, so IsPlaying gives the same answers in silence. An
 * open mixer and an audible one are separate states, because reading a file may open a silent
 * mixer.
 */
#include "engine/audio/audio.h"

#include <SDL_mixer.h>

#include "engine/audio/composer.h"
#include "engine/clock.h"

COMPONENT(AudioSource, Component);

namespace {
bool mixes = false;    // the mixer is open, which is also needed to read files
bool isHeard = false;  // a device plays the sounds
int channels = 0;

// An open mixer is kept, so Audio::Open has to come before the first Read to get the real device.
// The last 0 allows no other format: samples stay 16-bit stereo.
bool OpenMixer() { return mixes = mixes || Mix_OpenAudioDevice(Synth::rate, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0; }
}  // namespace

void Audio::Open() {
  isHeard = OpenMixer();
  if (!isHeard) Log::Warning(Str("the game plays without sound: ", Mix_GetError()));
}
void Audio::Close() {
  isHeard = false;
  if (mixes) {
    mixes = false;
    Mix_CloseAudio();
  }
}

Ptr<AudioClip> AudioClip::Composed(const std::string& name) { return Make<AudioClip>(name, Compose(name).seconds, nullptr); }
// Whether a sound isn't too long. Even a small file can hold hours. The last page of an Ogg file tells the number of samples.
static bool IsBearable(const std::string& file) {
  constexpr size_t mostBytes = 8 << 20;
  constexpr int64_t mostSamples = 10 * 60 * 48'000;
  if (file.size() > mostBytes) return false;
  auto page = file.rfind("OggS");
  int64_t samples = 0;
  // In an Ogg page the count follows four letters, a version byte and a flag byte. A file without
  // pages, such as a WAV, is judged by its size alone.
  constexpr size_t countAt = 6;
  if (page != file.npos && page + countAt + sizeof samples <= file.size())
    std::memcpy(&samples, file.data() + page + countAt, sizeof samples);
  return samples >= 0 && samples <= mostSamples;
}
Ptr<AudioClip> AudioClip::Read(const std::string& name, const std::string& file) {
  if (!IsBearable(file)) {
    Log::Error(Str("the sound ", name, " is too long"));
    return nullptr;
  }
  if (!mixes) {  // the mixer only reads files while a device is open, so a silent one is opened
    // SDL reads this variable when its audio part starts, so it is set before the mixer opens.
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    OpenMixer();
  }
  auto* samples = Mix_LoadWAV_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1);
  if (!samples) {
    Log::Error(Str("the sound ", name, " can't be read: ", Mix_GetError()));
    return nullptr;
  }
  // Four bytes per moment: two channels of two bytes.
  return Make<AudioClip>(name, samples->alen / (4.0 * Synth::rate), samples);
}
AudioClip::~AudioClip() {
  if (samples_) Mix_FreeChunk(samples_);
}
Mix_Chunk* AudioClip::Samples() {
  if (samples_) return samples_;
  auto score = Compose(name);
  // The mixer doesn't copy these samples, so composed_ must stay unchanged as long as the chunk is
  // in use.
  composed_ = Synth::Play(score.notes, score.seconds, score.loops);
  return samples_ = Mix_QuickLoad_RAW(reinterpret_cast<Uint8*>(composed_.data()), static_cast<Uint32>(composed_.size() * 2));
}

void AudioSource::Play() {
  if (!clip) return;
  if (pausedAt_ >= 0) {
    // Started at 10, paused at 12, continued at 20: the start moves to 18, so two seconds count as
    // played.
    startedAt_ += Clock::RealTime() - std::exchange(pausedAt_, -1);
    if (isHeard && channel_ >= 0) Mix_Resume(channel_);
    return;
  }
  startedAt_ = Clock::RealTime();
  length_ = loop ? 0 : clip->seconds;
  if (!isHeard) return;
  if (channel_ < 0) Mix_AllocateChannels((channel_ = channels++) + 1);
  Mix_Volume(channel_, static_cast<int>(volume * MIX_MAX_VOLUME));
  Mix_PlayChannel(channel_, clip->Samples(), loop ? -1 : 0);
}
void AudioSource::Pause() {
  // This also keeps a second Pause from overwriting the time of the first.
  if (!IsPlaying()) return;
  pausedAt_ = Clock::RealTime();
  if (isHeard && channel_ >= 0) Mix_Pause(channel_);
}
void AudioSource::Stop() {
  startedAt_ = pausedAt_ = -1;
  if (isHeard && channel_ >= 0) Mix_HaltChannel(channel_);
}
bool AudioSource::IsPlaying() const {
  return startedAt_ >= 0 && pausedAt_ < 0 && (length_ <= 0 || Clock::RealTime() < startedAt_ + length_);
}
