#pragma once
#include <cstdint>
#include <functional>
#include <glm/glm.hpp>
#include <optional>
#include <string>

// The program's options and its frame loop.
namespace Runner {
struct Options {
  std::string title;      // of the window
  bool headless = false;  // no window, no sound, as fast as the machine goes
  double seconds = 0;     // of game time, then it ends; 0: when the window is closed or the script is over
  std::string settings;   // the file that says which center server to ask
  std::string data;       // the folder of preferences and downloads
  std::optional<uint64_t> seed;
  std::string shot;    // what the screen shows at the end
  std::string script;  // see script.h
  int width = 1280, height = 720;
  glm::vec4 cutOut{0};  // of the screen; see screen.h
};
std::optional<Options> Parse(int count, char** arguments);  // none: the reason or the help was printed

// Prepares the engine, calls `start`, and steps frames until the end. Answers the program's status.
int Run(const Options& options, const std::function<void()>& start);
void Quit();  // after this frame

inline int frameRate = 30;  // a second, in a window

// Seconds that no frame took, because the machine or the program slept. The game stood still meanwhile; intervals
// (Clock::MonotonicMs) and the calendar went on.
inline double slept = 0;

// Whether somebody is there: the window went out of sight, it or the machine came back, or the program ends.
enum class Presence { Left, Back, Ends };
inline std::function<void(Presence)> onPresence;
}  // namespace Runner
