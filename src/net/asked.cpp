#include "net/asked.h"

#include <vector>

namespace {
// Of all requests since the start, a byte each; the first is that of an `Asked` that never asked.
std::vector<Asked::State>& States() {
  static std::vector<Asked::State> states{Asked::State::None};
  return states;
}
}  // namespace

Asked Asked::Begin() {
  Asked asked;
  asked.number_ = std::ssize(States());
  States().push_back(State::Open);
  return asked;
}
void Asked::End(State how) const { States().at(static_cast<size_t>(number_)) = how; }
Asked::State Asked::Now() const { return States()[static_cast<size_t>(number_)]; }
