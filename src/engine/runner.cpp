#include "engine/runner.h"

#include <getopt.h>

#include <charconv>
#include <chrono>
#include <iostream>
#include <thread>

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
constexpr double frameSeconds = 1.0 / 30, longestFrame = 0.25;
bool quitting = false;

constexpr const char* help =
    "  --headless            without a window, as fast as the machine goes\n"
    "  --seconds N           end after N seconds of game time\n"
    "  --script FILE         play what the file says, one action a line\n"
    "  --shot FILE.png       save what the screen shows at the end\n"
    "  --size WIDTHxHEIGHT   of the window, 1280x720\n"
    "  --settings FILE       which center server to ask\n"
    "  --data DIR            where preferences and downloads are kept\n"
    "  --seed N              repeat the same chances\n";
constexpr option names[] = {
    {"headless", no_argument, nullptr, 'h'},       {"seconds", required_argument, nullptr, 's'},
    {"script", required_argument, nullptr, 'p'},   {"shot", required_argument, nullptr, 'o'},
    {"size", required_argument, nullptr, 'z'},     {"settings", required_argument, nullptr, 'c'},
    {"data", required_argument, nullptr, 'd'},     {"seed", required_argument, nullptr, 'r'},
    {nullptr, 0, nullptr, 0},
};

// The time that a frame takes. In a window it is the machine's own, 30 times a second. Without one the game runs ahead of it, and
// stands still while a reply is on its way, so that a fast machine doesn't run into time-outs.
double WaitForFrame(bool headless) {
  using Now = std::chrono::steady_clock;
  static auto last = Now::now();
  if (headless) {
    while (Web::OnTheWay() > 0) Web::Wait(0.01);
    return frameSeconds;
  }
  auto next = last + std::chrono::duration<double>(frameSeconds);
  while (Web::OnTheWay() > 0 && Now::now() < next) Web::Wait(std::chrono::duration<double>(next - Now::now()).count());
  std::this_thread::sleep_until(next);
  double seconds = std::chrono::duration<double>(Now::now() - last).count();
  last = Now::now();
  return std::min(seconds, longestFrame);
}
}  // namespace

std::optional<Runner::Options> Runner::Parse(int count, char** arguments) {
  Options options;
  for (int option; (option = getopt_long(count, arguments, "", names, nullptr)) != -1;) {
    std::string_view text = optarg ? optarg : "";
    auto number = [&text](auto& to) {
      auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), to);
      text.remove_prefix(end - text.data());
      return error == std::errc();
    };
    uint64_t seed = 0;
    bool understood = option != '?';
    switch (option) {
      case 'h': options.headless = true; break;
      case 's': understood = number(options.seconds) && text.empty(); break;
      case 'p': options.script = text; break;
      case 'o': options.shot = text; break;
      case 'z':
        understood = number(options.width) && text.starts_with('x') && (text.remove_prefix(1), number(options.height)) && text.empty();
        break;
      case 'c': options.settings = text; break;
      case 'd': options.data = text; break;
      case 'r': understood = number(seed) && text.empty(), options.seed = seed; break;
    }
    if (!understood) return std::cerr << "options:\n" << help, std::nullopt;
  }
  if (optind < count || (options.headless && options.seconds <= 0 && options.script.empty()))
    return std::cerr << (optind < count ? "what is " + std::string(arguments[optind]) + "?" : "headless needs --seconds or --script")
                     << "\noptions:\n" << help, std::nullopt;
  return options;
}

int Runner::Run(const Options& options, const std::function<void()>& start) {
  if (!options.data.empty()) Files::SetData(options.data);
  if (options.seed) Random::Seed(*options.seed);
  if (!Screen::Open({options.width, options.height, options.headless, ""})) return 1;
  std::optional<Script> script;
  if (!options.script.empty()) script.emplace(options.script);
  quitting = false;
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
    if (options.headless && options.seconds <= 0) break;
  }
  if (!options.shot.empty()) failed |= !Screen::Save(options.shot);
  Scene::Clear();
  Screen::Close();
  return failed ? 1 : 0;
}
void Runner::Quit() { quitting = true; }
