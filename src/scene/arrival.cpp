/*
 * Runs callbacks at once, or queues them for each player until the login and the loading are over.
 */
#include "scene/arrival.h"

#include "core/per_player.h"
#include "engine/routine.h"
#include "scene/game_state.h"
#include "scene/loading_manager.h"

namespace {
PerPlayer<std::vector<VoidDelegate>> waiting;

bool HasArrived() { return Main::curState != Main::GS_LOGIN && !LoadingManager::IsLoading(); }
Routine OpenOnArrival() {
  co_await Until(HasArrived);
  for (auto& open : std::exchange(*waiting, {})) open();
}
}  // namespace

void WhenArrived(VoidDelegate open) {
  if (HasArrived()) return open();
  waiting->push_back(std::move(open));
  // Only the first entry starts a routine, which then empties the queue for later entries too.
  if (waiting->size() == 1) OpenOnArrival();
}
