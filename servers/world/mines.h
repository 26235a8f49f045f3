#pragma once
#include "servers/pvp/duel.h"

// Why a miner is refused.
enum : int32_t {
  NotEnoughDiamonds = -3,
  NotEnoughStamina = -5,
  SomebodyWasFaster = -51801,
  TooSoon = -51802,
  Shakes = -51803,
  NoGrabsLeft = -51804,
  HasOneAlready = -51805,
  HasNone = -51806,
  NotTheirs = -51807
};

// What all mines have in common. Players who live here dig too, and rob others now and then.
std::vector<Player*> Miners();
inline Player& Who(int64_t key) { return Players().at(key); }
void PayMiner(Player& miner, const RewardSlot& ore);  // those who live here want nothing
Duelist Tired(Duelist side, int tenThousandths);      // so much weaker
