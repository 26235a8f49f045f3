#pragma once
#include <map>
#include <vector>

#include "engine/audio/audio.h"
#include "staticdata/shared/effects.h"

// Plays music and sounds by their ids in the sound table:
//   AudioMgr::PlaySound(AudioMgr::AUDIOID_HERO_LEVELUP);
//   AudioMgr::PlayBackGround(AudioMgr::MUSIC_CITY);
// Both return whether the sound will be heard. Only one sound starts each frame; the others wait, and none waits twice.
class AudioMgr : public Component {
 public:
  static bool PlaySound(int soundId);
  static bool PlayBackGround(int musicId, bool loop = true);  // a piece that is already playing goes on
  static bool CheckSoundIsPlaying(int soundID);               // true also while it waits to start
  static void LoadSound(int soundId);                         // ahead of time
  static void OnlyLoadSoundFile(const std::string& filename);
  static void ClearAudioMgr();  // stops all sound and frees the clips

  // The player's choice, kept on the device.
  static bool GetMusicOnOff();
  static bool GetVoiceOnOff();
  static void SetMusicOnOff(bool on);
  static void SetVoiceOnOff(bool on);

  static constexpr int MUSIC_PVPBATTLE = 100003, MUSIC_CITY = 100004, MUSIC_PVPCITY = 100005;
  static constexpr int SOUND_WIN = 18, SOUND_MONSTER_DEAD1 = 22, SOUND_MONSTER_DEAD2 = 23, SOUND_MONSTER_DEAD3 = 24,
                       SOUND_MONSTER_DEAD4 = 25, SOUND_PVE_START = 27, SOUND_CLICKFEED = 28, SOUND_PVP_START = 34,
                       SOUND_LOSE = 35, LEVELUP_INBATTLE = 36, SOUND_ENDPOINT_HURT = 10000, SOUND_ENDPOINT_VOICE1 = 10001,
                       SOUND_ENDPOINT_VOICE2 = 10002, SOUND_ENDPOINT_VOICE3 = 10003, SOUND_ENDPOINT_VOICE_NUM = 3;
  static constexpr int AUDIOID_BUTTON = 200001, AUDIOID_TAB = 200002, AUDIOID_HERO_LEVELUP = 200003,
                       AUDIOID_EQUIP_STRENGTH = 200004, AUDIOID_EQUIP_REFINE = 200005, AUDIOID_ORNAMENT_STRENGTH = 200006,
                       AUDIOID_ORNAMENT_REFINE = 200007, AUDIOID_ORNAMENT_COMPOSS = 200008, AUDIOID_RECRUIT_ANIMATION = 200009,
                       AUDIOID_RECRUIT_ROLL = 200010, AUDIOID_RECRUIT_GETGREETONE = 200011, AUDIOID_TURNCARD = 200012,
                       AUDIOID_ARENA_RUNKUP = 200013, AUDIOID_ARENA_RUNK_BREAK = 200014, AUDIOID_DRAW_ROLLER = 200017;

  // What is heard: one channel for the music, the others for sounds.
  struct AudioInfo {
    Handle<AudioSource> source;
    bool isWaiting = false;  // until its clip is loaded
    bool loop = false;
    std::string filename;
    Row<SoundTemplateVO> temp;
  };
  static inline Handle<AudioMgr> instance;
  AudioInfo audioInfoBg;
  std::vector<AudioInfo> audioInfoList;

  void OnCreate() override;
  void LateStep() override;

 private:
  AudioInfo* ChannelFor(const SoundTemplateVO& sound);
  void Play(AudioInfo& channel, Row<SoundTemplateVO> sound, bool loop);
  void Play(AudioInfo& channel, const Ptr<AudioClip>& clip);
  void Load(const std::string& name);
  void LoadSoundFileOver(const std::string& name, const Ptr<AudioClip>& clip);

  std::map<std::string, Ptr<AudioClip>> clipDict_;
  std::vector<Row<SoundTemplateVO>> toPlayList_;
  int cacheMusicID_ = 0;  // music that was asked for while music was off
};
