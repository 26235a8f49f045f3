// Bundles and texts on their way from the resource server to where they are used, whatever happens meanwhile.
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/time.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <random>
#include <thread>

#include "core/text.h"
#include "engine/assets/assets.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/scene_object.h"
#include "engine/web.h"
#include "resources/asset_bundle_loader.h"
#include "resources/asset_bundle_path.h"
#include "resources/download_condition.h"
#include "resources/resource_manager.h"
#include "servers/servers.h"
#include "show/model_loader.h"
#include "staticdata/shared/loading.h"
#include "staticdata/static_data_center.h"
#include "tests/errors.h"
#include "ui/audio_mgr.h"
#include "ui/images.h"
#include "ui/particle_effects.h"

namespace fs = std::filesystem;
using ResourceManager::Mishap;

namespace {
// One row whose textureID tells the versions of the table apart: TipTexture reads the number back.
// A function may share its name with Table in Table::Load, because the lookup of a name before ::
// passes over functions.
std::string Table(int texture) { return Str("ID,textureID,desID\n1,", texture, ",Loading_Tip_1\n"); }
// A sound, as far as it matters here.
std::string Noise(int seed, size_t size) {
  std::string bytes(size, '\0');
  // The sum is reckoned in size_t and cut to a byte, so Noise(1, 3000) begins 31, 32, 35, 40. As
  // 31 is odd, two seeds give different bytes unless they are equal modulo 256; seeds that have to
  // be told apart must keep to that.
  for (size_t i = 0; i < size; ++i) bytes[i] = static_cast<char>(static_cast<size_t>(seed) * 31 + i * i);
  return bytes;
}

// The server publishes what lies in world while the client takes own for its installed package.
// Tests make the two differ, run Check and Download as the game would, and look at which bytes are
// then in use.
struct DownloadsTest : testing::Test {
  // The members are set when the fixture is built, ahead of SetUp, so before still holds the real
  // package's folder, which TearDown puts back and some tests take tables and models from.
  const std::string world = Files::Data() + "/published", own = Files::Data() + "/package", before = Files::Package();
  std::unique_ptr<Servers> servers;
  std::string address;

  void SetUp() override {
    DownloadCondition::isPlaying = [] { return true; };
    // Both sides begin with the same files, so a Check finds nothing to fetch until a test
    // publishes something else.
    for (auto& folder : {world, own}) {
      Files::Write(folder + "/texts/English.txt", "Hello = Hello\n");
      Files::Write(folder + "/tables/LoadingTipsTemplateVO.csv", Table(1));
      Files::Write(folder + "/Scenes/Field.json", R"({"name": "Field"})");
      Files::Write(folder + "/assets/sound/hit.ogg", Noise(1, 3000));
    }
    // The package has to be switched before the local versions are read, else they would describe
    // the real package.
    Files::SetPackage(own);
    ResourceManager::LoadLocalVersions();
    servers = std::make_unique<Servers>(Servers::Options{.sample = world, .log = [](auto, auto) {}});
    address = servers->AddressOf(Host::Resource);
  }
  // The package and the folders are put right before the versions are read again, so the next test
  // doesn't inherit this one's downloads. The scene and the pending loads go first, while the
  // files they came from are still there.
  void TearDown() override {
    Scene::Clear();
    AssetBundleLoader::CancelLoadAsset();
    AssetBundleLoader::ClearAsset();
    Files::SetPackage(before);
    for (auto& folder : {world, own, Files::Data() + "/downloads"}) fs::remove_all(folder);
    ResourceManager::LoadLocalVersions();
    Table::Load({});
  }
  void Publish(const std::string& file, const std::string& bytes) { Files::Write(world + "/" + file, bytes); }

  // The flag is taken by reference because a callback sets it during the loop. Both the network
  // and the frames are driven here, and there is no time limit: the callback must come, whether
  // with a success or a failure.
  static void WaitFor(const bool& over) {
    while (!over) {
      Web::Wait(0.01);
      Frame::Step(0.03);
    }
  }
  // It steps once before it asks, so even a load that is over already gets one round of network
  // and frame.
  static void WaitForAssets() {
    do {
      Web::Wait(0.01);
      Frame::Step(0.03);
    } while (!AssetBundleLoader::IsLoadAssetOver());
  }
  // As the game's start does; how many files there were to fetch.
  int Check() {
    // WaitFor returns after the callback has run, so -1 is never handed out, and the locals
    // captured by reference outlive their use.
    int count = -1;
    bool over = false;
    ResourceManager::LoadLocalVersions();
    ResourceManager::CheckServer(address, "WAN9", [&](int found) {
      count = found;
      over = true;
    });
    WaitFor(over);
    return count;
  }
  // Fetches what the last Check found and tells how it ended. A later call can go on where a
  // failed one stopped, without another Check.
  static Mishap Download() {
    auto result = Mishap::None;
    bool over = false;
    ResourceManager::ToDownloadResource([&](Mishap mishap) {
      result = mishap;
      over = true;
    });
    WaitFor(over);
    return result;
  }
  // It doesn't wait: the sound must be on the device, and the callback must run before LoadAsset
  // returns, since it writes to a local. A comparison with the result therefore also proves that
  // the sound was there at once. A sound that can't be loaded gives an empty string.
  static std::string Sound(const std::string& name) {
    std::string bytes;
    AssetBundleLoader::LoadAsset(name, [&](auto sound) { bytes = sound ? sound->bytes : ""; });
    return bytes;
  }
  // The tables are loaded anew at each call, so the number is that of the file which counts now
  // and not of one read earlier.
  static int TipTexture() {
    EXPECT_TRUE(StaticDataCenter::Load());
    return LoadingTipsTemplateVODataCenter::GetTemplateVO(1)->textureID;
  }
};

TEST_F(DownloadsTest, ChangedFilesAreDownloadedAndReplaceThePackagesOwn) {
  ExpectError("Level_Field.bundle没有在该找到文件的地方找到文件");
  ExpectError("can't open the bundle");
  ExpectError("textureID: there is no");
  EXPECT_EQ(Check(), 0) << "the package has all of it";
  Publish("tables/LoadingTipsTemplateVO.csv", Table(2));
  Publish("Scenes/Field.json", R"({"name": "Field", "children": [{"name": "Tree"}]})");
  Publish("assets/sound/hit.ogg", Noise(2, 5000));
  Publish("texts/English.txt", "Hello = Good day\n");
  // The table, the scene, the sound and the text each make one file to fetch.
  EXPECT_EQ(Check(), 4);
  EXPECT_EQ(TipTexture(), 1) << "nothing counts before it is here";
  EXPECT_EQ(Download(), Mishap::None);
  // The scene is loaded again at each call, and the answer stays false when it can't be loaded or
  // has no Tree.
  auto hasTree = [] {
    bool has = false;
    AssetBundleLoader::LoadScene("Field", [&](auto* scene) { has = scene && scene->Child("Tree"); });
    return has;
  };
  EXPECT_EQ(TipTexture(), 2);
  EXPECT_TRUE(hasTree());
  EXPECT_TRUE(Sound("hit") == Noise(2, 5000));
  // The package still has its own hit.bundle, so this shows that the downloaded one goes first.
  EXPECT_EQ(ResourceManager::GetResPath("hit.bundle"), AssetSheetOneLine::Persistent);
  EXPECT_EQ(Check(), 0);

  // What has been damaged on the device since is noticed, replaced by the package's and fetched anew.
  auto scene = ResourceManager::Downloaded("Level_Field.bundle");
  // The damage keeps the length of the file, so comparing sizes wouldn't find it.
  Files::Write(scene, std::string(fs::file_size(scene), 'x'));
  EXPECT_FALSE(hasTree());
  EXPECT_EQ(Check(), 1);
  auto texts = ResourceManager::Downloaded("English.txt");
  Files::Write(texts, std::string(fs::file_size(texts), '\0'));
  // The text is the second one: the scene was found damaged by the Check before and hasn't been
  // fetched since.
  EXPECT_EQ(Check(), 2);

  // The next version of the game brings its own.
  Files::Write(own + "/version.txt", "WAN9.1\n");
  // Three versions of the table exist now: 1 came with the package at first, 2 was downloaded
  // under WAN9, and 3 belongs to WAN9.1, which is newer than the download and so wins without a
  // word from the server.
  Files::Write(own + "/tables/LoadingTipsTemplateVO.csv", Table(3));
  ResourceManager::LoadLocalVersions();
  EXPECT_EQ(TipTexture(), 3);
}

// Else a device abroad would fetch all that it has.
TEST_F(DownloadsTest, ABundleIsTheSameInEveryTimeZone) {
  auto& files = AssetBundlePath::PackageBundles().at("Level_Field.bundle");
  // The first packing is done in the zone the test started with. Were local time to get into the
  // bytes, the second one, made in Tokyo, would have another digest.
  auto packed = AssetBundlePath::Pack(files);
  Clock::SetZone("Asia/Tokyo");
  EXPECT_EQ(MUtils::Md5(AssetBundlePath::Pack(files)), MUtils::Md5(packed));
  Clock::SetZone("");
}

// The server may be behind: the game was updated before its files were published.
TEST_F(DownloadsTest, OlderFilesNeverReplaceThoseOfANewerPackage) {
  // The seed tells where a sound comes from: 3 is the server's, 2 the package's. With the package
  // at WAN8 the download made under WAN9 stays in use; at WAN9.1 the package's counts, and the
  // server's differing file is no longer one to fetch.
  Publish("assets/sound/hit.ogg", Noise(3, 5000));
  ASSERT_EQ(Check(), 1);
  ASSERT_EQ(Download(), Mishap::None);
  Files::Write(own + "/assets/sound/hit.ogg", Noise(2, 4000));
  Files::Write(own + "/version.txt", "WAN8\n");
  EXPECT_EQ(Check(), 0) << "what was downloaded is still newer";
  EXPECT_TRUE(Sound("hit") == Noise(3, 5000));
  Files::Write(own + "/version.txt", "WAN9.1\n");
  EXPECT_EQ(Check(), 0);
  EXPECT_TRUE(Sound("hit") == Noise(2, 4000));
  EXPECT_EQ(ResourceManager::ResVersioncode, "WAN9.1✿");
}

TEST_F(DownloadsTest, AFailedDownloadKeepsTheOldFilesAndGoesOnLater) {
  ExpectError("a damaged download: hit.bundle");
  ExpectError("can't write ");
  ExpectError("filename hit.bundle");
  // Reads the file that the language path leads to at the moment, be it the package's or a
  // downloaded one.
  auto text = [] { return Files::Read(AssetBundlePath::GetLanguageAssetPath("English.txt")); };
  Publish("texts/English.txt", "Hello = Good day\n");
  Publish("assets/sound/hit.ogg", Noise(2, 50'000));
  ASSERT_EQ(Check(), 2);
  // The sound is spoilt on its way while the text arrives. One failure must neither stop the other
  // file nor put the spoilt one in the place of the old.
  servers->Fail("Res/Android", Fault::Damage, 4);
  EXPECT_EQ(Download(), Mishap::Damaged);
  EXPECT_TRUE(Sound("hit") == Noise(1, 3000));
  EXPECT_EQ(text(), "Hello = Good day\n") << "the others came";
  servers->Close(Host::Resource);
  EXPECT_EQ(Download(), Mishap::NoAnswer);
  servers->Open(Host::Resource);

  rlimit was;
  getrlimit(RLIMIT_FSIZE, &was);
  // A cap on the size of files acts as a full disk: the sound has 50'000 bytes, five times the
  // cap. The hard limit stays as it was, because without privileges it couldn't be raised again.
  rlimit full{10'000, was.rlim_max};
  // A write beyond the cap raises SIGXFSZ, which by default ends the process. Ignored, it lets the
  // write fail with an error that the download can report. It must be ignored before the cap is
  // set and until the cap is lifted.
  auto handler = std::signal(SIGXFSZ, SIG_IGN);
  setrlimit(RLIMIT_FSIZE, &full);
  auto result = Download();
  setrlimit(RLIMIT_FSIZE, &was);
  std::signal(SIGXFSZ, handler);
  EXPECT_EQ(result, Mishap::NoRoom);
  EXPECT_TRUE(Sound("hit") == Noise(1, 3000));

  // The text was stored by the first attempt, so the count may rise by one alone; two would mean
  // that finished files are fetched again.
  int tries = ResourceManager::downloadCountCur;
  EXPECT_EQ(Download(), Mishap::None);
  EXPECT_EQ(ResourceManager::downloadCountCur, tries + 1) << "only the missing one";
  EXPECT_TRUE(Sound("hit") == Noise(2, 50'000));
}

// The client is killed at many moments of its updates. Whatever is in use afterwards is whole, and the next start goes on.
TEST_F(DownloadsTest, SurvivesBeingKilledAtAnyMoment) {
  // There are at least 20 rounds, and more until five of them were really cut short, since a run
  // may end before its timer does.
  constexpr int files = 4, rounds = 20, enough = 5;
  // The fixed seed repeats the sequence of random numbers, but the moments still depend on how
  // long the runs take.
  std::mt19937 random(7);
  // The sizes run from 1 byte for file 0 to 60'001 for file 3. The added byte keeps file 0 from
  // being empty, so that the empty string of a failed load never passes for its content.
  auto content = [](int file, int round) { return Noise(file * 1000 + round, static_cast<size_t>(20'000 * file + 1)); };
  auto name = [](int file) { return Str("noise", file); };
  for (int file = 0; file < files; ++file)
    for (auto& folder : {world, own}) Files::Write(Str(folder, "/assets/", name(file), ".ogg"), content(file, 0));

  // Runs one update in a child process and tells whether a signal ended it and how many
  // microseconds it took. What the child learns in memory is lost with it; the files it leaves are
  // all that the parent sees.
  auto update = [&](int microseconds) {
    auto started = std::chrono::steady_clock::now();
    int child = fork();
    if (child == 0) {
      // The microseconds must stay below a million, hence 999'999 for the longest, and above zero,
      // because zero would switch the timer off. It is set in the child, as a fork doesn't inherit
      // timers.
      itimerval kill{.it_value = {0, microseconds}};
      setitimer(ITIMER_REAL, &kill, nullptr);  // nobody handles its signal
      if (Check() > 0) Download();
      // Leaves at once, so the child neither runs the exit handlers nor writes out the buffers it
      // copied from the parent.
      _exit(0);
    }
    int status;
    waitpid(child, &status, 0);
    std::chrono::duration<double, std::micro> took = std::chrono::steady_clock::now() - started;
    return std::pair(WIFSIGNALED(status), static_cast<int>(took.count()));
  };
  // The first run finds the same files on both sides and has nothing to fetch. Its duration is the
  // first bound for the random moments, and a later run that isn't killed sets a new one.
  int round = 0, killed = 0, whole = update(999'999).second;
  while (round < rounds || killed < enough) {
    ++round;
    for (int file = 0; file < files; ++file) Publish(Str("assets/", name(file), ".ogg"), content(file, round));
    auto [wasKilled, took] = update(std::max(1, static_cast<int>(random() % static_cast<uint32_t>(whole))));
    killed += wasKilled;
    if (!wasKilled) whole = took;
    // The parent has to read the versions from the disk again, as the game does at its next start.
    ResourceManager::LoadLocalVersions();
    for (int file = 0; file < files; ++file) {
      auto bytes = Sound(name(file));
      bool isWhole = false;
      // Any version published so far will do, since an update that was cut short may leave old
      // files. A file cut off or mixed from two versions equals none of them.
      for (int version = round; version >= 0 && !isWhole; --version) isWhole = bytes == content(file, version);
      ASSERT_TRUE(isWhole) << name(file) << " in round " << round;
    }
  }
  // One undisturbed run after all the kills must bring the last round's version of each file,
  // whatever the others left behind.
  Check();
  EXPECT_EQ(Download(), Mishap::None);
  for (int file = 0; file < files; ++file) EXPECT_TRUE(Sound(name(file)) == content(file, round)) << file;
}

// A screen was opened before its effect was here.
TEST_F(DownloadsTest, AnEffectLoopsOnceItHasCome) {
  Publish("assets/Glow.json", R"({"ParticleSystem": {}})");
  // The package has no Glow, and a file that is new altogether isn't counted among those to fetch
  // before the game begins.
  EXPECT_EQ(Check(), 0);
  for (bool isStopped : {false, true}) {
    auto* effect = SceneObject::Create("Shown")->Add<UIParticleEffect>();
    effect->uiEffectName = "Glow";
    effect->PlayLoop();
    if (isStopped) effect->Stop();
    // The effect is awaited for at most 3000 frames, so one that never comes fails the assertion
    // below instead of hanging the test.
    for (int frames = 0; frames < 3000 && !effect->EffectObject(); ++frames) {
      Web::Wait(0.01);
      Frame::Step(0.03);
    }
    ASSERT_TRUE(effect->EffectObject());
    // Stop came before there was anything to stop. It has to be remembered, or the late effect
    // would show itself on a screen that no longer wants it.
    EXPECT_EQ(effect->EffectObject()->ActiveSelf(), !isStopped);
    // With the download gone and the versions read again, the second pass has to wait for the
    // effect as the first did.
    fs::remove_all(Files::Data() + "/downloads");
    ResourceManager::LoadLocalVersions();
    Check();
  }
}

TEST_F(DownloadsTest, MusicThatComesLateOnlyPlaysWhereItIsStillWanted) {
  // Takes the lowest bytes of the value in the machine's order, which has to be little-endian as
  // in a WAV file: number(16, 4) is 16, 0, 0, 0.
  auto number = [](uint32_t value, size_t bytes) { return std::string(reinterpret_cast<char*>(&value), bytes); };
  // Uncompressed mono at 44100 samples a second with 16 bits each, so 2 bytes a sample and 88200 a
  // second. The 44100 bytes of data last half a second, and the RIFF size is theirs plus 36 for
  // the headers.
  auto format = number(16, 4) + number(1, 2) + number(1, 2) + number(44100, 4) + number(88200, 4) + number(2, 2) + number(16, 2);
  Publish("assets/sound/win.wav",
          "RIFF" + number(44136, 4) + "WAVEfmt " + format + "data" + number(44100, 4) + std::string(44100, '\0'));
  Check();
  Table::LoadAll(before + "/tables");
  Handle<AudioMgr> manager = SceneObject::Create("Audio")->Add<AudioMgr>();
  auto& music = *manager->audioInfoBg.source;
  AudioMgr::PlayBackGround(AudioMgr::MUSIC_CITY);
  auto city = music.clip;
  AudioMgr::PlayBackGround(AudioMgr::SOUND_WIN);
  // Had the sound been here already, the test would prove nothing, so it makes sure that the load
  // is still on its way.
  ASSERT_FALSE(AssetBundleLoader::IsLoadAssetOver());
  AudioMgr::PlayBackGround(AudioMgr::MUSIC_CITY);  // the player is back already
  WaitForAssets();
  EXPECT_TRUE(music.IsPlaying() && music.clip == city);

  // The sound has to be missing again for the second case, in which the music is switched off
  // while the sound is coming.
  fs::remove_all(Files::Data() + "/downloads");
  Check();
  AudioMgr::ClearAudioMgr();
  AudioMgr::PlayBackGround(AudioMgr::SOUND_WIN);
  ASSERT_FALSE(AssetBundleLoader::IsLoadAssetOver());
  AudioMgr::SetMusicOnOff(false);
  WaitForAssets();
  EXPECT_FALSE(music.IsPlaying());
  // The sound that arrived in silence isn't lost: switching the music on again makes the source
  // play.
  AudioMgr::SetMusicOnOff(true);
  EXPECT_TRUE(music.IsPlaying());

  fs::remove(world + "/assets/sound/win.wav");
  Check();  // otherwise later tests would fetch it from this server
}

TEST_F(DownloadsTest, FetchesNewOnesWhileThePlayerPlays) {
  ExpectError("a: [json.exception.parse_error");
  Publish("Scenes/Cave.json", R"({"name": "Cave"})");
  for (auto* name : {"a", "b", "c", "d"}) Publish(Str("assets/", name, ".ogg"), Noise(*name, 9000));
  // The list has c before b, against the alphabet, so the order of arrival shows that it is
  // followed. Its lines end in both ways, and neither ending may become part of a name.
  Files::Write(own + "/NecessaryRes.txt", "c.bundle\r\nb.bundle\n");
  fs::copy(before + "/assets/models/temporaryAsset_Model.json", own + "/assets");
  EXPECT_EQ(Check(), 0) << "the game can begin without them";
  // The scene and the four sounds are new on the server.
  EXPECT_EQ(DownloadCondition::FilesLeft(), 5u);

  // What is needed at once is fetched at once.
  std::vector<std::string> came;
  auto take = [&](Ptr<const Asset> asset) {
    came.push_back(asset->name);
    EXPECT_EQ(asset->IsTemporary(), asset->Instantiate(nullptr) != nullptr);
  };
  AssetBundleLoader::LoadAsset("a", take, AssetBundleLoader::TemporaryAssetType::Model);
  EXPECT_FALSE(AssetBundleLoader::IsLoadAssetOver());
  EXPECT_TRUE(Sound("hit") == Noise(1, 3000)) << "what is here doesn't wait for it";
  WaitForAssets();
  EXPECT_EQ(came, (std::vector<std::string>{"temporaryAsset_Model", "a"}));

  // Since the load is cancelled at once, take must not hear of d, and came keeps its two names to
  // the end.
  AssetBundleLoader::LoadAsset("d", take);
  AssetBundleLoader::CancelLoadAsset();
  bool inCave = false;
  AssetBundleLoader::LoadScene("Cave", [&](auto* scene) { inCave = scene; });
  WaitFor(inCave);

  SceneObject::Create("Downloads")->Add<DownloadCondition>();
  // Unlike WaitFor it leaves Web::Wait out, so the downloads have to get on with frames and real
  // time alone. It gives up after 3000 frames and returns the last answer of over.
  auto run = [](auto over) {
    for (int frames = 0; frames < 3000 && !over(); ++frames) {
      Frame::Step(0.03);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return over();
  };
  DownloadCondition::isStopDownload = true;
  for (int frames = 0; frames < 30; ++frames) Frame::Step(0.03);
  EXPECT_EQ(DownloadCondition::FilesLeft(), 5u);
  DownloadCondition::isStopDownload = false;
  EXPECT_TRUE(run([] { return ResourceManager::CheckTheResExistLocal("c.bundle"); }));
  EXPECT_FALSE(ResourceManager::CheckTheResExistLocal("b.bundle")) << "the necessary ones come in their order";
  EXPECT_TRUE(run([] { return ResourceManager::CheckTheResExistLocal("b.bundle"); }));
  EXPECT_TRUE(Sound("b") == Noise('b', 9000));
  EXPECT_EQ(came.size(), 2u) << "nobody wanted d any more";
}

// Who plays has an earlier list; it serves him until he comes back to the login, and what he fetched by it is replaced then.
TEST_F(DownloadsTest, NewFilesArePublishedWhileThePlayerPlays) {
  ExpectError("LoadServerVersion Error:Couldn't connect");
  auto publish = [&](int version) {
    for (auto* name : {"a", "b", "c"}) Publish(Str("assets/", name, ".ogg"), Noise(version * 100 + *name, 9000));
  };
  // Unlike Sound it waits, because the file may have to be fetched first. The seed is built as in
  // publish: a is 97, so its versions are 197 and 297.
  auto arrives = [](const std::string& name, int version) {
    std::string bytes;
    bool over = false;
    AssetBundleLoader::LoadAsset(name, [&](auto sound) {
      bytes = sound ? sound->bytes : "";
      over = true;
    });
    WaitFor(over);
    return bytes == Noise(version * 100 + name[0], 9000);
  };
  publish(1);
  ASSERT_EQ(Check(), 0);
  publish(2);
  // The server has version 2 by now, but the client asks by the list it got before and must
  // receive what that list promised.
  EXPECT_TRUE(arrives("a", 1));
  auto onItsWay = ResourceManager::DownloadOf("b.bundle");
  ASSERT_TRUE(onItsWay);
  // The reply is held back and stored after the next Check, as if it had been under way all the
  // time.
  auto reply = Web::Fetch(onItsWay->Request(), {});

  servers->Close(Host::Resource);
  EXPECT_EQ(Check(), 0);
  servers->Open(Host::Resource);
  EXPECT_TRUE(arrives("c", 1)) << "the server's silence changes nothing";

  // Both were fetched by the old list and are outdated by the new one. The reply for b isn't
  // stored yet, so b is a file that the device doesn't have, and those aren't counted.
  EXPECT_EQ(Check(), 2) << "a and c";
  // A download comes to count in two steps: Store puts the bytes on the disk and Record enters
  // them. Both succeed for the late reply, as it is what its own request asked for.
  EXPECT_EQ(onItsWay->Store(reply), Mishap::None);
  EXPECT_EQ(ResourceManager::Record(*onItsWay), Mishap::None);
  auto newer = ResourceManager::DownloadOf("b.bundle");
  ASSERT_TRUE(newer) << "the one that came late is outdated";
  EXPECT_EQ(newer->Store(Web::Fetch(newer->Request(), {})), Mishap::None);
  // The newer b is stored but not recorded, and reading the versions removes such files. Record
  // then has to refuse it, or the list would name a file that is gone.
  ResourceManager::LoadLocalVersions();
  EXPECT_EQ(ResourceManager::Record(*newer), Mishap::Damaged) << "the start has swept it away";
  EXPECT_EQ(Download(), Mishap::None);
  for (auto* name : {"a", "c"}) EXPECT_TRUE(arrives(name, 2)) << name;
}

TEST_F(DownloadsTest, NewPicturesAreFoundByTheirNames) {
  Publish("art/icons/sword.png", "a sword");
  Check();
  // After the Check the picture is known to the server's list but can't be read until its bundle
  // is here. The bundle of art/icons is art_icons.
  EXPECT_FALSE(Assets::Has("art/icons/sword.png"));
  bool here = false;
  ResourceManager::Fetch("art_icons.bundle", [&](auto) { here = true; });
  WaitFor(here);
  EXPECT_EQ(Assets::Read("art/icons/sword.png"), "a sword");
}

TEST_F(DownloadsTest, ScreensAndPicturesComeWhenTheyAreWanted) {
  Publish("ui/MainCityUI/City/NewPanel.json", R"({"Widget": {}, "size": [10, 20]})");
  Publish("art/icons/axe.png", "an axe");
  Check();
  EXPECT_FALSE(AssetBundleLoader::LoadMainCityUIPanel("City/NewPanel", nullptr));
  int came = 0;
  // True means that the picture is still to come and the callback will be called. Once it is here,
  // the same question below is answered with false, as there is nothing to wait for.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(AssetBundleLoader::LoadPicture("icons", "axe", [&] { ++came; }));
  ImageResDataDataCenter::AddTemplateVO(990099, {990099, "icons", "axe"});
  auto* icon = SceneObject::Create("icon")->Add<UIImageCtrl>();
  icon->SetImage(990099);
  // The picture arrives for a control that is switched off, and its arrival must not switch it on
  // again.
  icon->Owner().SetActive(false);  // taken out of its slot meanwhile
  bool here = false;
  ResourceManager::Fetch("MainCityUI.bundle", [&](auto) { here = true; });
  WaitFor(here);
  for (int frames = 0; frames < 300 && came < 2; ++frames) {
    Web::Wait(0.01);
    Frame::Step(0.03);
  }
  EXPECT_EQ(came, 2) << "both who asked hear of it";
  EXPECT_FALSE(icon->Owner().ActiveSelf());
  EXPECT_FALSE(AssetBundleLoader::LoadPicture("icons", "axe", [] {}));
  EXPECT_TRUE(AssetBundleLoader::LoadMainCityUIPanel("City/NewPanel", nullptr));
  EXPECT_FALSE(AssetBundleLoader::LoadMainCityUIPanel("City/OldPanel", nullptr));
  // The panel came with the main city's bundle, so asking for it as a battle panel must not find
  // it.
  EXPECT_FALSE(AssetBundleLoader::LoadBattleUIPanel("City/NewPanel", nullptr));
}

TEST_F(DownloadsTest, ASilentServerIsWaitedForOnce) {
  for (auto* error : {"filename a.bundle", "Load Res a", "Load Res b", "Load Res c"}) ExpectError(error);
  for (auto* name : {"a", "b", "c"}) Publish(Str("assets/", name, ".ogg"), Noise(*name, 9000));
  Check();
  // The setting is static and TearDown doesn't restore it, so the old value is kept and put back
  // below. The checks in between are no ASSERTs, which would leave the test before that.
  auto patience = std::exchange(ResourceManager::silence, 1);
  servers->Fail("Res/Android", Fault::Hold, 3);
  int missing = 0;
  // A load that fails still calls back, with a null asset, so all three are counted and none is
  // left pending.
  for (auto* name : {"a", "b", "c"}) AssetBundleLoader::LoadAsset(name, [&](auto asset) { missing += !asset; });
  WaitForAssets();
  EXPECT_EQ(missing, 3);
  ResourceManager::silence = patience;
  servers->LetGo();
}

TEST_F(DownloadsTest, AFigureStandsInForAModelThatCantBeHad) {
  ExpectError("Couldn't connect");
  ExpectError("Load Res Hero_10010");
  Table::LoadAll(before + "/tables");
  fs::copy(before + "/assets/models/temporaryAsset_Model.json", own + "/assets");
  Publish("assets/Hero_10010.json", R"({"name": "Hero"})");
  // The list is fetched while the server still answers, so the model is known and just can't be
  // had.
  Check();
  auto* loader = SceneObject::Create("loader")->Add<LoadDisplayModelController>();
  servers->Close(Host::Resource);
  for (bool isThere : {false, true}) {
    if (isThere) servers->Open(Host::Resource);
    loader->LoadModel({.modelID = 10010});
    // The loader must have a body right after the call, before anything could arrive. With the
    // server closed the figure stays; with it open the Hero takes its place.
    ASSERT_TRUE(loader->Body());
    WaitForAssets();
    ASSERT_TRUE(loader->Body());
    EXPECT_EQ(loader->Body()->name == "Hero", isThere) << loader->Body()->name;
  }
}

TEST_F(DownloadsTest, AnAssetLeavesTheMemoryWithItsLastHolder) {
  ExpectError("Load Res p_ice_02 in <effect_p_ice.bundle> Error");
  Ptr<const Asset> first, second;
  AssetBundleLoader::LoadAsset("hit", [&](auto asset) { first = asset; });
  AssetBundleLoader::LoadAsset("hit", [&](auto asset) { second = asset; });
  EXPECT_EQ(first, second);
  // A weak pointer watches the asset without keeping it. It expires with the second holder, which
  // shows that the loader keeps no share of its own.
  std::weak_ptr<const Asset> watched = first;
  first = {};
  EXPECT_FALSE(watched.expired());
  second = {};
  EXPECT_TRUE(watched.expired());
  EXPECT_EQ(AssetBundleLoader::LoadAssetProgress(), 1);

  // An effect's bundle is named without its number, as p_ice_02 is looked for in
  // effect_p_ice.bundle. The two fires thus share a bundle, and the right one has to be picked by
  // its full name.
  Files::Write(own + "/assets/p_fire_01.json", R"({"name": "Fire"})");
  Files::Write(own + "/assets/p_fire_02.json", R"({"name": "Bigger fire"})");
  ResourceManager::LoadLocalVersions();
  AssetBundleLoader::LoadEffectAsset("p_fire_02",
                                     [&](auto effect) { EXPECT_EQ(effect->Instantiate(nullptr)->name, "Bigger fire"); });
  AssetBundleLoader::LoadEffectAsset("p_ice_02", [&](auto effect) { EXPECT_FALSE(effect); });
}
}  // namespace
