/*
 * Plays sounds and music through AudioMgr's static calls and checks which files are heard as
 * frames are stepped by hand. The calls act on the manager that SetUp puts into the scene, and the
 * tests read its channels back through Heard and Music. A requested sound begins in a later frame,
 * so each check of Heard comes after a Frame::Step. The last two tests turn to the samples
 * themselves, recorded or composed.
 */
#include <gtest/gtest.h>

#include "engine/audio/composer.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "ui/audio_mgr.h"

namespace {
struct AudioTest : testing::Test {
  void SetUp() override {
    Table::LoadAll("sample/tables");
    manager = SceneObject::Create("Audio")->Add<AudioMgr>();
  }
  void TearDown() override {
    Scene::Clear();
    // Deleted so that a switch turned off in one test does not silence the next.
    Preferences::Delete("Music");
    Preferences::Delete("Voice");
  }
  // The sounds that are heard, by channel.
  std::string Heard() {
    // The names stand in the order of the channels, not of the requests, so a sound that takes
    // over a channel appears in the middle of the string.
    std::string heard;
    for (auto& channel : manager->audioInfoList)
      if (channel.source->IsPlaying()) heard += (heard.empty() ? "" : " ") + channel.filename;
    return heard;
  }
  std::string Music() {
    auto& music = manager->audioInfoBg;
    for (int i = 0; i < 100 && music.isWaiting; ++i) Frame::Step(0.001);  // it may be looked for among the downloads first
    return music.source->IsPlaying() ? music.filename : "";
  }
  Handle<AudioMgr> manager;
};

TEST_F(AudioTest, OneSoundBeginsEachFrameInTheOrderOfTheRequests) {
  EXPECT_TRUE(AudioMgr::PlaySound(AudioMgr::AUDIOID_HERO_LEVELUP));
  // A second request for a waiting sound is accepted but takes no frame of its own: the next frame
  // already brings turncard.
  EXPECT_TRUE(AudioMgr::PlaySound(AudioMgr::AUDIOID_HERO_LEVELUP));
  EXPECT_TRUE(AudioMgr::PlaySound(AudioMgr::AUDIOID_TURNCARD));
  EXPECT_FALSE(AudioMgr::PlaySound(0) || AudioMgr::PlaySound(77));
  // It still waits for its frame, yet it counts as playing.
  EXPECT_TRUE(AudioMgr::CheckSoundIsPlaying(AudioMgr::AUDIOID_TURNCARD));
  Frame::Step(0.01);
  EXPECT_EQ(Heard(), "levelup");
  Frame::Step(0.01);
  EXPECT_EQ(Heard(), "levelup turncard");
  Frame::Step(0.01);
  EXPECT_EQ(Heard(), "levelup turncard");
  Frame::Step(5);
  EXPECT_FALSE(AudioMgr::CheckSoundIsPlaying(AudioMgr::AUDIOID_TURNCARD));
}

TEST_F(AudioTest, WhereAllChannelsAreBusyTheLeastImportantSoundGivesWay) {
  // One step follows each request because one sound begins per frame. A millisecond is short
  // enough for the earlier sounds to be still playing.
  auto play = [](int sound) {
    AudioMgr::PlaySound(sound);
    Frame::Step(0.001);
  };
  for (int monster : {22, 23, 24, 25}) play(monster);  // they share a channel
  EXPECT_EQ(Heard(), "monster_dead_4");
  // Seven more sounds beside the monster's make eight, and then all channels are busy.
  for (int sound : {101, 102, 200003, 200004, 200005, 200006, 200007}) play(sound);
  EXPECT_EQ(Heard(), "monster_dead_4 hit shoot levelup strength_equip refine_equip strength_ornament refine_ornament");
  // rankup takes the second channel, which was hit's, and the other seven play on.
  play(AudioMgr::AUDIOID_ARENA_RUNKUP);
  EXPECT_EQ(Heard(), "monster_dead_4 rankup shoot levelup strength_equip refine_equip strength_ornament refine_ornament");
  play(101);  // no one matters less
  EXPECT_EQ(Heard(), "monster_dead_4 rankup shoot levelup strength_equip refine_equip strength_ornament refine_ornament");
}

TEST_F(AudioTest, MusicPlaysOnUntilAnotherPieceComesAndKeepsItsPlaceWhileItIsOff) {
  AudioMgr::SetMusicOnOff(false);
  // Refused but remembered: the piece starts as soon as music is switched on.
  EXPECT_FALSE(AudioMgr::PlayBackGround(AudioMgr::MUSIC_CITY));
  AudioMgr::SetMusicOnOff(true);
  EXPECT_EQ(Music(), "bgm_city");
  Frame::Step(1000);
  EXPECT_EQ(Music(), "bgm_city");
  AudioMgr::SetMusicOnOff(false);
  EXPECT_EQ(Music(), "");
  AudioMgr::SetMusicOnOff(true);
  EXPECT_EQ(Music(), "bgm_city");
  // With false the piece is not repeated, so ten seconds later there is silence.
  EXPECT_TRUE(AudioMgr::PlayBackGround(AudioMgr::SOUND_WIN, false));
  EXPECT_EQ(Music(), "win");
  Frame::Step(10);
  EXPECT_EQ(Music(), "");
  AudioMgr::PlayBackGround(AudioMgr::MUSIC_CITY);
  AudioMgr::SetMusicOnOff(false);
  AudioMgr::PlayBackGround(AudioMgr::SOUND_WIN);  // elsewhere
  AudioMgr::SetMusicOnOff(true);
  EXPECT_EQ(Music(), "win");
  AudioMgr::ClearAudioMgr();
  EXPECT_EQ(Music(), "");
}

TEST_F(AudioTest, SoundsThatWaitWhileTheyAreOffAreHeardLater) {
  AudioMgr::PlaySound(AudioMgr::AUDIOID_TAB);
  AudioMgr::SetVoiceOnOff(false);
  Frame::Step(0.01);
  EXPECT_EQ(Heard(), "");
  // A request made while sounds are off is dropped, so in the end only the tab that was already
  // waiting is heard.
  EXPECT_FALSE(AudioMgr::PlaySound(AudioMgr::AUDIOID_BUTTON));
  AudioMgr::SetVoiceOnOff(true);
  Frame::Step(0.01);
  EXPECT_EQ(Heard(), "tab");
}

TEST_F(AudioTest, ARecordedSoundIsPlayedInsteadOfTheComposedOne) {
  auto package = Files::Package(), recorded = Files::Data() + "/recorded";
  auto number = [](uint32_t value, int bytes) {
    // Takes the first bytes as they lie in memory, which on a little-endian machine is the byte
    // order of a WAV header.
    return std::string(reinterpret_cast<char*>(&value), static_cast<size_t>(bytes));
  };
  std::string samples(44100, '\0');  // half a second
  // The RIFF size counts what follows it: 4 bytes of "WAVE", 24 of the format chunk, 8 of the data
  // chunk's head and the samples. 88200 is the bytes per second, 44100 samples of 2 bytes, so
  // 44100 bytes last 0.5 seconds.
  Files::Write(recorded + "/assets/sound/tab.wav", "RIFF" + number(36 + 44100, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) +
                                                       number(1, 2) + number(44100, 4) + number(88200, 4) + number(2, 2) +
                                                       number(16, 2) + "data" + number(44100, 4) + samples);
  Files::SetPackage(recorded);
  AudioMgr::PlaySound(AudioMgr::AUDIOID_TAB);
  Frame::Step(0.01);
  // Put back before the ASSERT, which leaves the test at once when it fails.
  Files::SetPackage(package);
  ASSERT_EQ(Heard(), "tab");
  EXPECT_NEAR(manager->audioInfoList[0].source->clip->seconds, 0.5, 0.01);
}

// Every sound of the table can be heard, dies away at its end, and music comes round without a seam.
TEST_F(AudioTest, EachSoundOfTheTableIsComposed) {
  for (auto* sound : SoundTemplateVODataCenter::Rows()) {
    // Keeps what follows the last slash. Without a slash rfind gives npos, npos + 1 is 0, and the
    // whole name is used.
    auto score = Compose(sound->soundName.substr(sound->soundName.rfind('/') + 1));
    if (score.loops && sound->soundID != AudioMgr::MUSIC_PVPBATTLE) continue;  // one piece is enough
    auto samples = Synth::Play(score.notes, score.seconds, score.loops);
    auto loudest = std::ranges::max(samples);
    EXPECT_GT(loudest, 15000) << sound->soundName;
    EXPECT_LT(std::abs(samples[0] - samples[samples.size() - 2]), 1500) << sound->soundName;
    EXPECT_LT(score.seconds, score.loops ? 60 : 4) << sound->soundName;
  }
}
}  // namespace
