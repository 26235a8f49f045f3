// The services that every feature calls: timers, events, preferences, the player's state, the log by category.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/event_dispatcher.h"
#include "core/per_player.h"
#include "core/td_debug.h"
#include "core/timer_schedule.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/preferences.h"
#include "engine/routine.h"
#include "engine/scene_object.h"
#include "engine/ui/widgets.h"
#include "tests/errors.h"

namespace {
TEST(TimerSchedule, FiresWhenDueAndStartsAnewUnderItsKey) {
  std::string fired;
  // The name is captured by value because the callback runs long after this call has returned.
  auto add = [&](char name, int64_t time, bool again = false) {
    TimerSchedule::AddSchedule(
        std::string(1, name), [&fired, name] { fired += name; }, time, again);
  };
  add('a', 1000, true);
  add('b', 500);
  add('c', 300);
  // The same key replaces the earlier timer, so c is due at 700 and not at 300. That is why b
  // alone has fired after half a second.
  add('c', 700);
  Frame::Step(0.25);
  Frame::Step(0.25);
  EXPECT_EQ(fired, "b");
  Frame::Step(1);
  // At 1.5 seconds both c (700) and a (1000) are due. They fire in that order although a was added
  // first.
  EXPECT_EQ(fired, "bca");  // by due time
  Frame::Step(5);
  EXPECT_EQ(fired, "bcaa");  // missed rounds are not caught up
  add('d', 300);
  Frame::Step(0.5);
  EXPECT_EQ(fired, "bcaad");  // though the repeating one before it isn't due

  add('d', 100);
  TimerSchedule::RemoveSchedule("d");  // removals come first, so this starts it
  TimerSchedule::RemoveSchedule("a");
  Frame::Step(2);
  EXPECT_EQ(fired, "bcaadd");
  // The callback adds a timer under its own key while the schedule is running. With a delay of 0
  // it must wait for the next frame, or one step would fire both. The added timer doesn't repeat,
  // so the third frame brings nothing.
  TimerSchedule::AddSchedule(
      "e",
      [&] {
        fired += 'e';
        add('e', 0);
      },
      0);
  Frame::Step(0.1);
  EXPECT_EQ(fired, "bcaadde");
  Frame::Step(0.1);
  Frame::Step(0.1);
  EXPECT_EQ(fired, "bcaaddee");
}

class Ear : public Component {
 public:
  // Notes an event without arguments as "-", so that the tests can tell it from one with a text.
  void Hear(const Args& args) { heard += args.empty() ? "-" : args.Get<std::string>(0); }
  void Stumble(const Args&) { throw std::runtime_error("stumbled"); }
  std::string heard;
};

TEST(EventDispatcher, CallsALateReceiverWithTheLastEvent) {
  // A receiver that throws is reported with the event's name, and the receivers after it are still
  // called.
  ExpectError("mail: stumbled");
  EventDispatcher events;
  auto* first = SceneObject::Create("first")->Add<Ear>();
  auto* second = SceneObject::Create("second")->Add<Ear>();
  events.RegisterEvent("mail", Bound(first, &Ear::Stumble));
  events.RegisterEvent("mail", Bound(first, &Ear::Hear));
  events.RegisterEvent("mail", Bound(first, &Ear::Hear));  // counts once
  events.DispatchEvent("mail", Args::Of("A"));
  events.RegisterEvent("mail", Bound(second, &Ear::Hear));
  // Registering calls the receiver at once, with empty arguments while nothing has been
  // dispatched: that gives "-" for each of the two registrations. The event itself then adds a
  // single "A", since the receiver is held once.
  EXPECT_EQ(first->heard, "--A");
  EXPECT_EQ(second->heard, "A");

  events.UnRegisterEvent("mail", Bound(first, &Ear::Hear));
  events.Clean(false);
  // The unregistered receiver stays at "--A", while the second one is still held after
  // Clean(false) and hears "B".
  events.DispatchEvent("mail", Args::Of("B"));
  EXPECT_EQ(first->heard, "--A");
  EXPECT_EQ(second->heard, "AB");
  // Deleting the key also forgets the last event, so the next registration is greeted with "-"
  // instead of "B".
  events.DeleteKey("mail");
  events.RegisterEvent("mail", Bound(first, &Ear::Hear));
  EXPECT_EQ(first->heard, "--A-");
  Scene::Clear();
  // The receivers were destroyed with the scene, so this call must not touch them. Nor may first
  // and second be read from here on.
  events.DispatchEvent("mail", Args::Of("C"));  // nobody is left
}

TEST(Preferences, LastAndSurviveDamage) {
  ExpectError("the preferences were damaged");
  auto path = Files::Data() + "/preferences.json";
  std::filesystem::remove(path);  // other tests play the game
  Preferences::Reload();
  Preferences::SetInt("count", 3);
  Preferences::SetFloat("speed", 1.5f);
  Preferences::SetString("name", "\xff\"张飞\"");
  EXPECT_FALSE(Files::Read(path));  // not at every change
  // Changes are written after a short delay: 30 steps of 0.05 make 1.5 seconds, enough for the
  // file to appear.
  for (int i = 0; i < 30; ++i) Frame::Step(0.05);
  EXPECT_TRUE(Files::Read(path));
  Preferences::Reload();
  EXPECT_EQ(Preferences::GetInt("count"), 3);
  EXPECT_EQ(Preferences::GetFloat("speed"), 1.5f);
  // The byte \xff isn't valid UTF-8 and comes back as the replacement character U+FFFD; the rest
  // of the text is unharmed.
  EXPECT_EQ(Preferences::GetString("name"), "\xEF\xBF\xBD\"张飞\"");
  // A value of another kind counts as absent, so the default is returned.
  EXPECT_EQ(Preferences::GetString("count", "other kind"), "other kind");
  Preferences::Delete("count");
  EXPECT_FALSE(Preferences::Has("count"));

  // Cut off JSON, JSON whose root isn't an object, and an empty file are each given up as a whole:
  // even the readable 3 isn't rescued. The damaged text is kept beside the file, replacing the
  // previous one.
  for (auto* damaged : {"{\"count\": 3", "[1]", ""}) {
    Files::Write(path, damaged);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("count", -1), -1);
    EXPECT_EQ(Files::Read(path + ".damaged"), damaged);
  }
}

TEST(Preferences, AreKeptOnceADiskHasRoomAgain) {
  ExpectError("can't write");
  auto path = Files::Data() + "/preferences.json";
  // A folder that isn't empty stands where the new file is written first, so saving fails until it
  // is removed.
  std::filesystem::create_directories(path + ".new/full");  // nothing can be written there now
  Preferences::SetInt("kept", 5);
  Preferences::Save();
  std::filesystem::remove_all(path + ".new");
  // No further change or Save follows, so the failed write has to be tried again by itself within
  // these 61 seconds.
  for (int i = 0; i < 61; ++i) Frame::Step(1);
  Preferences::Reload();
  EXPECT_EQ(Preferences::GetInt("kept"), 5);
}

TEST(Files, OnlyNamesWithinTheirFolderAreSafe) {
  ExpectError("can't write /proc/no/such/file");
  // Dots inside a name are fine, as in "a..b"; a step of "." or ".." is not. Backslashes and drive
  // letters are refused on Linux too, so the answer doesn't depend on the platform.
  for (auto* good : {"a.txt", "maps/city.zip", "a..b"}) EXPECT_TRUE(Files::IsSafe(good)) << good;
  for (auto* bad : {"", "/etc/passwd", "..", "a/../../b", "./a", "C:\\a", "a\\..\\b"}) EXPECT_FALSE(Files::IsSafe(bad)) << bad;
  EXPECT_FALSE(Files::Write("/proc/no/such/file", "x"));
}

struct BagState {
  std::vector<int> items;
  int room = 50;
};
// Leaving puts back a freshly made value, so room returns to its default of 50 and not to 0.
TEST(PerPlayer, ItsValueIsResetWhenThePlayerLeaves) {
  PerPlayer<BagState> bag;
  Session::roleKey = 7;
  bag->items = {1, 2};
  bag->room = 80;
  Session::Leave();
  EXPECT_TRUE(bag->items.empty());
  EXPECT_EQ(bag->room, 50);
  EXPECT_EQ(Session::roleKey, 0);
}

TEST(TDDebug, ItsSettingsDecideWhatIsLogged) {
  ExpectError("told without a logger");
  std::string lines;
  int receiver = Log::AddReceiver([&](Severity severity, std::string_view text) {
    // Keeps the severity's letter and the text up to the first "]". Without a bracket find gives
    // npos, and adding 1 wraps it to 0, so the letter stands alone.
    lines += "IWE"[static_cast<int>(severity)] + std::string(text.substr(0, text.find(']') + 1));
  });
  TDDebug::LogNet("quiet");
  TDDebug::LogNet("told without a logger", DebugLevel::Error);
  TDDebug::LogUI("off");
  auto* logger = SceneObject::Create("logger")->Add<TDDebug>();
  // Anim messages are governed by the AI setting, so raising it lets a detail through.
  logger->debugAI = DebugLevel::Detail;
  TDDebug::LogAnim("follows the AI", DebugLevel::Detail);
  TDDebug::LogT("by default");
  TDDebug::LogPVP("quiet", DebugLevel::Warning);
  Log::RemoveReceiver(receiver);
  EXPECT_EQ(lines, "E[NET]I[Anim]I[T]");
  Scene::Clear();

  EXPECT_TRUE(TDDebug::WriteFile("one", "error_out.txt") && TDDebug::WriteFile("two", "error_out.txt"));
  EXPECT_EQ(Files::Read(Files::Data() + "/error_out.txt"), "one\ntwo\n");
}

TEST(TDDebug, CollectsTheTextsThatWereLookedUp) {
  Files::Write(Files::Data() + "/MutiLanguageLog.txt", "c = an earlier run\n");
  auto* object = SceneObject::Create("logger", nullptr, true);
  // The flag is set while the object is inactive, so it is already on when the component starts.
  object->Add<TDDebug>()->writeMutilanguageFile = true;
  object->SetActive(true);
  TDDebug::WriteLine("before = the lines were read");
  TDDebug::ReadAllLine(TDDebug::lookedUp);
  TDDebug::WriteLine("b = 2");
  TDDebug::WriteLine("a = 1\nand a half");
  TDDebug::WriteLine("b = 2");
  object->Child("TestHttps")->Get<Button>()->OnClick();
  // The text looked up before the old lines were read isn't written. New ones follow the old in
  // order of first use, without repeats, and a line break is escaped so that each text keeps to
  // one line.
  EXPECT_EQ(Files::Read(Files::Data() + "/MutiLanguageLog.txt"), "c = an earlier run\nb = 2\na = 1\\nand a half\n");
  Scene::Clear();
}

int rounds = 0;
Routine Patrol(int times) {
  // The count rises after each wait: one round at 0.6 seconds, the second at 1.2, with the scene
  // cleared in between.
  for (int i = 0; i < times; ++i) co_await Seconds(0.5f), ++rounds;
}
TEST(Routine, AStaticRoutineOutlivesTheScene) {
  auto patrol = Patrol(2);
  Frame::Step(0.6);
  Scene::Clear();
  EXPECT_EQ(rounds, 1);
  Frame::Step(0.6);
  EXPECT_EQ(rounds, 2);
  EXPECT_FALSE(patrol.Running());
}
}  // namespace
