#include "engine/log.h"

#include <cstdio>
#include <map>

namespace {
struct Receivers {
  std::map<int, Log::Receiver> all;
  int next = 1;
  Severity console = Severity::Info;
};
Receivers& State() {
  static auto* state = new Receivers;  // never destroyed, because other objects may still log at the program's end
  return *state;
}
thread_local Log::Receiver ownReceiver;
}  // namespace

namespace Log {
void Write(Severity severity, std::string_view text) {
  if (ownReceiver) return ownReceiver(severity, text);
  static constexpr const char* names[] = {"", "warning: ", "error: "};
  if (severity >= State().console)
    std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(severity)], static_cast<int>(text.size()), text.data());
  // Receivers can log, and add or remove receivers. So the loop uses a copy.
  for (auto& [id, receiver] : std::map(State().all)) receiver(severity, text);
}
int AddReceiver(Receiver receiver) {
  State().all[State().next] = std::move(receiver);
  return State().next++;
}
void RemoveReceiver(int id) { State().all.erase(id); }
void OfThisThread(Receiver receiver) { ownReceiver = std::move(receiver); }
void SetConsole(Severity least) { State().console = least; }
}  // namespace Log
