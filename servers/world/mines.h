#pragma once
#include "servers/pvp/duel.h"

// Reasons for refusing a miner's request.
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

// Functions for all kinds of mines. Residents dig too, and attack other players now and then.
std::vector<Player*> Miners();
inline Player& Who(int64_t key) { return Players().at(key); }
void PayMiner(Player& miner, const RewardSlot& ore);  // does nothing for residents
Duelist Tired(Duelist side, int tenThousandths);      // the same heroes, weaker by this share
