/*
 * Keeps two tables by function id, filled during static initialization through OFFERED and
 * COUNTS_DOWN, and answers the city's questions from them. The first entry for an id stays; a
 * second one is refused.
 */
#include "player/city_buttons.h"

#include <map>

namespace {
// A local static, so that the map exists before the first entry, whichever source file is
// initialized first.
std::map<int, bool (*)()>& Rules() {
  static std::map<int, bool (*)()> rules;
  return rules;
}
std::map<int, CityButtons::Count>& Counts() {
  static std::map<int, CityButtons::Count> counts;
  return counts;
}
}  // namespace

namespace CityButtons {
bool EnterRule(int functionID, bool (*isOffered)()) { return Rules().emplace(functionID, isOffered).second; }
bool HasSomethingToShow(int functionID) {
  auto rule = Rules().find(functionID);
  return rule == Rules().end() || rule->second();
}
bool EnterCount(int functionID, Count count) { return Counts().emplace(functionID, count).second; }
const Count* CountOf(int functionID) {
  auto count = Counts().find(functionID);
  return count == Counts().end() ? nullptr : &count->second;
}
}  // namespace CityButtons
