#include "core/per_player.h"

#include "engine/log.h"

namespace Session {
Resets& AtLeave() {
  static auto* resets = new Resets;  // states end with the program, in any order
  return *resets;
}
std::list<Place>& Places() {
  static auto* places = new std::list<Place>;
  return *places;
}
void Leave() {
  roleKey = 0;
  for (auto& reset : AtLeave()) Guard("leaving the player", reset);
}
}  // namespace Session
