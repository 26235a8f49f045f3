#pragma once

// The race in the old arena is decided on its last evening. Call this before ranks change, so that the ranks of that evening are
// kept.
void SettleArenaRace();
