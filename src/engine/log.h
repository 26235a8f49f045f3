#pragma once
#include <functional>
#include <sstream>
#include <string>
#include <string_view>

// The engine's log: every line goes to the console and to the receivers.
enum class Severity { Info, Warning, Error };

namespace Log {
void Write(Severity severity, std::string_view text);
inline void Info(std::string_view text) { Write(Severity::Info, text); }
inline void Warning(std::string_view text) { Write(Severity::Warning, text); }
inline void Error(std::string_view text) { Write(Severity::Error, text); }

using Receiver = std::function<void(Severity, std::string_view)>;
int AddReceiver(Receiver receiver);  // returns the id for RemoveReceiver
void RemoveReceiver(int id);
// Lines from the calling thread then go only to this receiver. For threads that work beside the game's.
void OfThisThread(Receiver receiver);
// Lines below this severity are kept off the console; receivers get them all.
void SetConsole(Severity least);
}  // namespace Log

// Joins values into one text: Str("page ", 3, " of ", total).
template <class... A>
std::string Str(const A&... parts) {
  std::ostringstream out;
  (out << ... << parts);
  return std::move(out).str();
}

// Runs a piece of the game and keeps an error inside it: the error is logged and the game goes on.
template <class F>
bool Guard(std::string_view where, F&& run) {
  try {
    run();
    return true;
  } catch (const std::exception& error) {
    Log::Error(Str(where, ": ", error.what()));
    return false;
  }
}
