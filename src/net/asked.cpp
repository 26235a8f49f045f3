/*
 * Records the state of each request in one shared list, so that all copies of an `Asked` see the
 * same outcome. Begin adds an open entry, End settles it, and Follow waits for that before it runs
 * the next step.
 */
#include "net/asked.h"

#include <vector>

namespace {
// The states of all requests since the start. The first one is for an `Asked` without a request.
std::vector<Asked::State>& States() {
  static std::vector<Asked::State> states{Asked::State::None};
  return states;
}
}  // namespace

Asked Asked::Begin() {
  Asked asked;
  // Taken before the entry is added, so it is that entry's index: 1 for the first request.
  asked.number_ = std::ssize(States());
  States().push_back(State::Open);
  return asked;
}
Routine Asked::Follow(Asked asked, std::function<void(bool wasTaken)> next) {
  bool wasTaken = co_await asked;
  // After a lost request, nothing follows.
  if (wasTaken || asked.WasRefused()) next(wasTaken);
}
void Asked::Then(std::function<void()> ask) const {
  Follow(*this, [ask = std::move(ask)](bool) { ask(); });
}
void Asked::IfTaken(std::function<void()> ask) const {
  Follow(*this, [ask = std::move(ask)](bool wasTaken) {
    if (wasTaken) ask();
  });
}
void Asked::IfRefused(std::function<void()> ask) const {
  Follow(*this, [ask = std::move(ask)](bool wasTaken) {
    if (!wasTaken) ask();
  });
}

void Asked::End(State how) const {
  States().at(static_cast<size_t>(number_)) = how;
  if (IsBeingAnswered()) answered_ = 0;
}
Asked::State Asked::Now() const { return States()[static_cast<size_t>(number_)]; }
