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
  double seconds = 0;     // game time after which the program ends; 0: it ends when the window is closed or the script is over
  std::string settings;   // the file that says which center server to ask
  std::string data;       // the folder of preferences and downloads
  std::optional<uint64_t> seed;
  std::string shot;    // file for a picture of the screen at the end
  std::string script;  // see script.h
  int width = 1280, height = 720;
  glm::vec4 cutOut{0};  // of the screen; see screen.h
};
std::optional<Options> Parse(int count, char** arguments);  // none: the options are wrong or ask for help, which was printed

// Prepares the engine, calls `start`, and steps frames until the end. Returns the program's exit status.
int Run(const Options& options, const std::function<void()>& start);
void Quit();  // ends the program after this frame

inline int frameRate = 30;  // frames per second in a window

// Seconds that aren't part of any frame, because the machine or the program slept. The game stood still during that time;
// intervals (Clock::MonotonicMs) and the calendar went on.
inline double slept = 0;

// Left: the window was minimized. Back: it was restored, or the machine woke up. Ends: the program ends.
enum class Presence { Left, Back, Ends };
inline std::function<void(Presence)> onPresence;
}  // namespace Runner
