/*
 * Finds the residents who have heroes to fight with, pays ore to players, and weakens a copy of a
 * line-up.
 */
#include "servers/world/mines.h"

#include "core/common_define.h"
#include "servers/social/residents.h"

std::vector<Player*> Miners() {
  std::vector<Player*> miners;
  for (auto& [id, player] : Players())
    if (LivesHere(player) && !player.Get<OwnedHeroes>().heroes.empty()) miners.push_back(&player);
  return miners;
}
void PayMiner(Player& miner, const RewardSlot& ore) {
  if (LivesHere(miner) || ore.count < 1) return;
  AskingAs as(miner);
  Give(ore);
}
Duelist Tired(Duelist side, int tenThousandths) {
  auto less = [&](auto& value) {
    // Multiplies in 64 bits, because a large value times the share may not fit into 32.
    value -= static_cast<int32_t>(int64_t{value} * tenThousandths / CommonDefine::CALCULATE_DENOMINATOR);
  };
  for (auto& hero : side.heroes) {
    less(hero.hp);
    less(hero.attack);
    less(hero.fightPower);
  }
  return side;
}
