/*
 * Turns the command line into options and drives the game with them. Run opens the screen and,
 * with a window, the sound, calls the game's start function, then repeats wait, step and present
 * until time, window, script or Quit ends the loop. Afterwards it saves the picture, tells the
 * game about the end and closes what it opened. With a script, errors in the log also decide the
 * exit status.
 */
#include "engine/runner.h"

#include <charconv>
#include <chrono>
#include <iomanip>
#include <iostream>
#include <thread>

#include "engine/audio/audio.h"
#include "engine/clock.h"
#include "engine/files.h"
#include "engine/frame.h"
#include "engine/log.h"
#include "engine/random.h"
#include "engine/scene_object.h"
#include "engine/screen.h"
#include "engine/script.h"
#include "engine/web.h"

namespace {
// In seconds: a frame never counts for more than the first, and a gap longer than the second is
// reported as Back.
constexpr double longestFrame = 0.25, nap = 5;
bool quitting = false;

template <class T>
bool Number(std::string_view text, T& to) {
  // The whole text must be a number: 12x stops early and empty text is an error, so both are
  // refused.
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
  return error == std::errc() && end == text.data() + text.size();
}

struct Option {
  std::string_view name, value, help;
  bool (*take)(Runner::Options&, std::string_view);  // false: the value isn't understood
};
using Text = std::string_view;
template <std::string Runner::Options::*place>
bool Keep(Runner::Options& to, Text text) {
  to.*place = text;
  return true;
}
const Option known[] = {
    {"--headless", "", "without a window, as fast as the machine goes", [](auto& to, Text) { return to.headless = true; }},
    {"--seconds", "N", "end after N seconds of game time", [](auto& to, Text text) { return Number(text, to.seconds); }},
    {"--script", "FILE", "play what the file says", Keep<&Runner::Options::script>},
    {"--shot", "FILE.png", "save what the screen shows at the end", Keep<&Runner::Options::shot>},
    {"--size", "1280x720", "of the window",
     [](auto& to, Text text) {
       // For 1280x720 this is 4. Without an x it is the last character, which leaves nothing for
       // the height, so Number refuses the text.
       auto by = std::min(text.find('x'), text.size() - 1);
       return Number(text.substr(0, by), to.width) && Number(text.substr(by + 1), to.height);
     }},
    {"--safe-area", "L,T,R,B", "pixels that a cut-out takes from the left, top, right and bottom",
     [](auto& to, Text text) {
       for (int side = 0; side < 4; ++side) {
         auto end = std::min(text.find(','), text.size());
         // Too few numbers leave an empty piece, which Number refuses.
         if (!Number(text.substr(0, end), to.cutOut[side]) || to.cutOut[side] < 0) return false;
         text.remove_prefix(std::min(end + 1, text.size()));
       }
       return text.empty();
     }},
    {"--settings", "FILE", "which center server to ask", Keep<&Runner::Options::settings>},
    {"--data", "DIR", "where preferences and downloads are kept", Keep<&Runner::Options::data>},
    {"--seed", "N", "repeat the same chances", [](auto& to, Text text) { return Number(text, to.seed.emplace()); }},
};

// Seconds of a clock that also runs while the machine sleeps, and that the player can't change.
double BootTime() {
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) / 1e9;
}

void Tell(Runner::Presence presence) {
  if (Runner::onPresence) Guard("coming and going", [presence] { Runner::onPresence(presence); });
}

// Waits for the next frame and returns how long the last one took. With a window, the game follows the machine's clock with 30
// frames a second. Without one it runs as fast as it can, but pauses while web requests are open, so that a fast machine doesn't
// run into time-outs.
double WaitForFrame(bool headless) {
  using Now = std::chrono::steady_clock;
  static auto last = Now::now();
  static double seen = BootTime();
  double frameSeconds = 1.0 / Runner::frameRate;
  if (headless) {
    while (Web::OnTheWay() > 0) Web::Wait(0.01);
    // The same length however long the step took, so game time doesn't depend on the machine's
    // speed.
    return frameSeconds;
  }
  auto next = last + std::chrono::duration<double>(frameSeconds);
  while (Web::OnTheWay() > 0 && Now::now() < next) Web::Wait(std::chrono::duration<double>(next - Now::now()).count());
  std::this_thread::sleep_until(next);
  last = Now::now();
  // After 8 seconds of sleep the frame gets 0.25, slept grows by 7.75, and Back is told, as 8 is
  // more than nap.
  double passed = BootTime() - seen, frame = std::min(passed, longestFrame);
  seen += passed;
  Runner::slept += passed - frame;
  if (passed > nap) Tell(Runner::Presence::Back);
  return frame;
}
// Gives the game's last web requests a second to be sent.
void SayGoodbye() {
  using Now = std::chrono::steady_clock;
  constexpr auto patience = std::chrono::seconds(1);
  for (auto until = Now::now() + patience; Web::OnTheWay() > 0 && Now::now() < until;) Web::Wait(0.01);
}
}  // namespace

std::optional<Runner::Options> Runner::Parse(int count, char** arguments) {
  Options options;
  auto refuse = [](const std::string& why) {
    std::cerr << why << "\noptions:\n" << std::left;
    for (auto& option : known) std::cerr << "  " << std::setw(22) << Str(option.name, " ", option.value) << option.help << '\n';
    return std::nullopt;
  };
  for (int i = 1; i < count; ++i) {
    auto* option = std::find_if(std::begin(known), std::end(known), [&](auto& one) { return one.name == arguments[i]; });
    if (option == std::end(known)) return refuse(Str("what is ", arguments[i], "?"));
    // Moves on to the value. An option without one gets its own name as text, which it ignores.
    if (!option->value.empty()) ++i;
    if (i == count) return refuse(Str(option->name, " needs ", option->value));
    if (!option->take(options, arguments[i])) return refuse(Str(option->name, " can't be ", arguments[i]));
  }
  // There is no window to close, so only the game itself could end such a run.
  if (options.headless && options.seconds <= 0 && options.script.empty()) return refuse("--headless needs --seconds or --script");
  return options;
}

int Runner::Run(const Options& options, const std::function<void()>& start) {
  if (!options.data.empty()) Files::SetData(options.data);
  if (options.seed) Random::Seed(*options.seed);
  if (!Screen::Open({options.width, options.height, options.headless, options.title})) return 1;
  if (!options.headless) Audio::Open();
  Screen::SetCutOut(options.cutOut);
  std::optional<Script> script;
  if (!options.script.empty()) script.emplace(options.script);
  // Cleared for a further Run; a Quit from before this line is lost.
  quitting = false;
  int errors = 0;  // an error in the log makes a script fail
  // The receiver refers to the local errors, so it has to be removed before Run returns.
  int counter = Log::AddReceiver([&](Severity severity, std::string_view) { errors += severity == Severity::Error; });
  Guard("start", start);

  bool failed = false;
  while (!quitting && !failed && Screen::PollEvents() && (options.seconds <= 0 || Clock::RealTime() < options.seconds)) {
    Frame::Step(WaitForFrame(options.headless));
    Screen::Present();
    if (!script) continue;
    auto state = script->Step();
    failed = state == Script::State::Failed;
    if (state != Script::State::Done) continue;
    script.reset();
    // With a window, or with --seconds, the game goes on after its script.
    if (options.headless && options.seconds <= 0) break;
  }
  // The loop ended with the script unfinished. It gets one more step to report Done, or else the
  // run fails. With a window, an early end isn't a failure.
  if (script && options.headless && !failed && script->Step() != Script::State::Done) {
    Log::Error("the game ended before its script");
    failed = true;
  }
  if (!options.shot.empty()) failed |= !Screen::Save(options.shot);
  // From here on errors no longer count, not even those logged while the end is told.
  Log::RemoveReceiver(counter);
  Tell(Presence::Ends);
  if (!options.script.empty() && !failed && errors > 0) {
    Log::Error(Str("the script was played, but ", errors, errors == 1 ? " error was logged" : " errors were logged"));
    failed = true;
  }
  // Comes after Ends was told, so that requests made there get their second too.
  SayGoodbye();
  // Components are destroyed while sound and screen are still open.
  Scene::Clear();
  Audio::Close();
  Screen::Close();
  return failed ? 1 : 0;
}
void Runner::Quit() { quitting = true; }
