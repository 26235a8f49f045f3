/*
 * Keeps a list of all stores of drawn things and, when their counted memory reaches the limit,
 * lets them forget the longest unused things first, in ever shorter ages.
 */
#include "engine/ui/kept.h"

#include <vector>

namespace {
std::vector<KeptThings*>& All() {
  static auto* all = new std::vector<KeptThings*>;
  return *all;
}
}  // namespace

KeptThings::KeptThings() { All().push_back(this); }

void KeptThings::MakeRoom() {
  static size_t limit = most;
  if (Weight::all < limit) return;
  for (int frames : {1800, 600, 200, 60, 20, 6, 1}) {
    for (auto* things : All()) things->ForgetBefore(Clock::FrameCount() - frames);
    if (Weight::all < most / 4 * 3) break;
  }
  // If 160 MB are still in use, the next clearing waits for 200 MB instead of running at each new
  // thing.
  limit = std::max(most, Weight::all / 4 * 5);  // a single screen may need more than `most`
}
