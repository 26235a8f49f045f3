#pragma once

// The race for places in the old arena is settled on its last evening. Before the places change it remembers those that count.
void SettleArenaRace();
