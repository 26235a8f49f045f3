#pragma once
#include "servers/pvp/duel.h"

// What all mines have in common. Players who live here dig too, and rob others now and then.
std::vector<Player*> Miners();
inline Player& Who(int64_t key) { return Players().at(key); }
void PayMiner(Player& miner, const RewardSlot& ore);  // those who live here want nothing
Duelist Tired(Duelist side, int tenThousandths);      // so much weaker
