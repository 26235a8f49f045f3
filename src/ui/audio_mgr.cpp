/*
 * Turns sound ids into rows of the sound table and plays them on a fixed set of channels.
 * PlaySound puts a row in a queue, from which LateStep takes one and gives it the channel that
 * ChannelFor picks, while PlayBackGround goes straight to the music channel. Play starts a cached
 * clip at once or begins a load, after which LoadSoundFileOver stores the clip and starts a
 * channel that waits for it. The static functions reach the channels through `instance`, so these
 * stay silent until OnCreate has set it.
 */
#include "ui/audio_mgr.h"

#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "resources/asset_bundle_loader.h"

COMPONENT(AudioMgr, Component);

using Sounds = SoundTemplateVODataCenter;

// A sound's file name without its folder: "yinxiao/a_zhandoukaishi" is the file "a_zhandoukaishi".
static std::string ShortFileName(const std::string& soundName) { return soundName.substr(soundName.rfind('/') + 1); }

void AudioMgr::OnCreate() {
  constexpr int soundChannels = 8;
  instance = this;
  Audio::click = [] { PlaySound(AUDIOID_BUTTON); };
  audioInfoBg = {Owner().Add<AudioSource>()};
  for (int i = 0; i < soundChannels; ++i) audioInfoList.push_back({Owner().Add<AudioSource>()});
}

bool AudioMgr::GetMusicOnOff() { return Preferences::GetInt("Music", 1) == 1; }
bool AudioMgr::GetVoiceOnOff() { return Preferences::GetInt("Voice", 1) == 1; }
void AudioMgr::SetMusicOnOff(bool on) {
  // Stored first because PlayBackGround below reads the choice again and would refuse to play.
  Preferences::SetInt("Music", on);
  Preferences::Save();
  if (!instance) return;
  auto& channel = instance->audioInfoBg;
  auto& music = *channel.source;
  if (!on) {
    music.Pause();
    // Clearing isWaiting keeps the clip from starting when it arrives, and the id lets the music
    // start once it is switched on again.
    if (std::exchange(channel.isWaiting, false)) instance->cacheMusicID_ = channel.temp->soundID;  // it was still loading
  } else if (instance->cacheMusicID_ != 0)  // other music was asked for while it was off
    PlayBackGround(instance->cacheMusicID_);
  else if (music.clip)
    music.Play();
}
void AudioMgr::SetVoiceOnOff(bool on) {
  Preferences::SetInt("Voice", on);
  Preferences::Save();
}

bool AudioMgr::PlaySound(int soundId) {
  if (soundId == 0 || !instance || !GetVoiceOnOff()) return false;
  auto sound = Sounds::GetTemplateVO(soundId, false);
  if (!sound) return false;
  auto& waiting = instance->toPlayList_;
  if (std::find(waiting.begin(), waiting.end(), sound) == waiting.end()) waiting.push_back(sound);
  return true;
}
void AudioMgr::LateStep() {
  if (toPlayList_.empty() || !GetVoiceOnOff()) return;
  auto sound = toPlayList_.front();
  toPlayList_.erase(toPlayList_.begin());
  if (sound->soundName.empty()) return;
  if (auto* channel = ChannelFor(*sound)) Play(*channel, sound, false);
}
// Picks the channel that last had the same solo group, else a silent one, else the least important
// one. A larger priority number means less important: with busy channels at 10, 50 and 128, a
// sound of 100 takes the one at 128, while a sound of 128 gets null and is dropped.
AudioMgr::AudioInfo* AudioMgr::ChannelFor(const SoundTemplateVO& sound) {
  auto find = [this](auto&& fits) {
    auto at = std::find_if(audioInfoList.begin(), audioInfoList.end(), fits);
    return at == audioInfoList.end() ? nullptr : &*at;
  };
  if (sound.solo >= 1)
    if (auto* same = find([&](auto& one) { return one.temp && one.temp->solo == sound.solo; })) return same;
  if (auto* silent = find([](auto& one) { return !one.source->IsPlaying(); })) return silent;
  auto importance = [](auto& one) { return one.temp ? one.temp->priority : 0; };
  auto least = std::ranges::max_element(audioInfoList, {}, importance);
  return least != audioInfoList.end() && importance(*least) > sound.priority ? &*least : nullptr;
}

bool AudioMgr::PlayBackGround(int musicId, bool loop) {
  if (musicId == 0 || !instance) return false;
  if (!GetMusicOnOff()) {
    instance->cacheMusicID_ = musicId;
    return false;
  }
  // Cleared so that switching the music on later resumes this piece and not an older request.
  instance->cacheMusicID_ = 0;
  auto music = Sounds::GetTemplateVO(musicId, true);
  if (!music) return false;
  if (music->soundName.empty()) {
    Log::Error("MusicName Is Not Exist：" + music->soundName);
    return false;
  }
  auto& channel = instance->audioInfoBg;
  auto cached = instance->clipDict_.find(ShortFileName(music->soundName));
  // Compares clips, not ids, so two ids that share a file don't restart it.
  if (channel.source->IsPlaying() && cached != instance->clipDict_.end() && channel.source->clip == cached->second) {
    channel.isWaiting = false;  // drops another piece that was still loading
    return true;
  }
  instance->Play(channel, music, loop);
  return true;
}

void AudioMgr::Play(AudioInfo& channel, Row<SoundTemplateVO> sound, bool loop) {
  channel.filename = ShortFileName(sound->soundName);
  channel.temp = sound;
  channel.loop = loop;
  // Set before the load, since a sound without a file is composed at once and LoadSoundFileOver
  // looks for a waiting channel. Until a loaded clip arrives the channel goes on with its old one.
  channel.isWaiting = true;
  if (auto cached = clipDict_.find(channel.filename); cached != clipDict_.end()) return Play(channel, cached->second);
  Load(channel.filename);
}
void AudioMgr::Play(AudioInfo& channel, const Ptr<AudioClip>& clip) {
  auto& source = *channel.source;
  source.Stop();
  source.volume = channel.temp->soundVolume;
  source.priority = channel.temp->priority;
  source.clip = clip;
  source.loop = channel.loop;
  source.Play();
  channel.isWaiting = false;
}

// Loads a sound's file. A sound without a file is composed.
void AudioMgr::Load(const std::string& name) {
  if (!AssetBundleLoader::Exists(name)) return LoadSoundFileOver(name, AudioClip::Composed(name));
  AssetBundleLoader::LoadAsset(name, Bound(this, [this, name](Ptr<const Asset> sound) {
                                 LoadSoundFileOver(name, sound ? AudioClip::Read(name, sound->bytes) : AudioClip::Composed(name));
                               }));
}
void AudioMgr::LoadSoundFileOver(const std::string& name, const Ptr<AudioClip>& clip) {
  if (!clip || !clipDict_.emplace(name, clip).second) return;
  // After a mere LoadSound no channel waits for the name, and the clip just stays in the cache.
  auto waits = [&](auto& one) { return one.isWaiting && one.filename == name; };
  if (auto sound = std::ranges::find_if(audioInfoList, waits); sound != audioInfoList.end())
    Play(*sound, clip);
  else if (waits(audioInfoBg))
    Play(audioInfoBg, clip);
}
void AudioMgr::LoadSound(int soundId) {
  if (auto sound = Sounds::GetTemplateVO(soundId, false)) OnlyLoadSoundFile(sound->soundName);
}
void AudioMgr::OnlyLoadSoundFile(const std::string& filename) {
  auto name = ShortFileName(filename);
  if (instance && !name.empty() && !instance->clipDict_.contains(name)) instance->Load(name);
}

bool AudioMgr::CheckSoundIsPlaying(int soundID) {
  auto sound = Sounds::GetTemplateVO(soundID, false);
  if (!sound || !instance) return false;
  // Another id with the same file name counts as the same sound.
  auto same = [&](auto& other) { return other && other->soundName == sound->soundName; };
  if (std::ranges::any_of(instance->toPlayList_, same)) return true;
  auto channel = std::ranges::find_if(instance->audioInfoList, same, &AudioInfo::temp);
  return channel != instance->audioInfoList.end() && channel->source->IsPlaying();
}
void AudioMgr::ClearAudioMgr() {
  if (!instance) return;
  auto silence = [](AudioInfo& channel) {
    channel.source->Stop();
    // The source holds the clip too, so emptying clipDict_ alone would not free it.
    channel.source->clip = nullptr;
    // Keeps the source and resets the rest, so a clip that is still loading finds no channel
    // waiting for it.
    channel = {channel.source};
  };
  silence(instance->audioInfoBg);
  std::ranges::for_each(instance->audioInfoList, silence);
  instance->cacheMusicID_ = 0;
  instance->clipDict_.clear();
}
