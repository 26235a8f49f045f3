#pragma once
#include "hero/hero_records.h"
#include "servers/game.h"
#include "staticdata/battle/growth.h"
#include "ui/rewards.h"

// All that a hero's attributes come to.
struct HeroWorth : HeroAttrs {
  int holyDamage = 0, holyDefense = 0;  // only what it wears gives them
};

// What the server keeps of a player's heroes.
struct OwnedHeroes {
  int64_t lastKey = 0;
  std::vector<HeroAttributeBean> heroes;
  std::set<int32_t> everOwned;
  std::map<int64_t, std::set<int32_t>> learnt;  // by hero: the levels that the pool of experience has paid

  HeroAttributeBean& Find(int64_t key);  // throws when there is none
};

// On a quest of the tavern or in a hidden room: he can't be used up meanwhile.
inline bool IsAway(const HeroAttributeBean& hero) { return hero.tavernQuestId != 0 || hero.elegyAutoId != 0; }
// A new hero of the player who asks; the client is told.
HeroAttributeBean& GrantHero(int32_t heroId, int32_t sourceId = 0);
int64_t FightPowerOf(Player& player);        // that of the strongest heroes, as players are measured by
void FollowTables(HeroAttributeBean& hero);  // its attributes are those of its form and level, and of what it wears
// What adds to that, by the features that make heroes stronger.
inline std::vector<void (*)(const HeroAttributeBean& hero, HeroWorth& worth)> heroGains;
// After the hero's level, step or form has changed: its attributes follow, and the client is told.
void UpdateHero(HeroAttributeBean& hero);
Rewards SpentOn(const HeroAttributeBean& hero);  // what its levels have taken, which comes back when it goes
// Heroes that something has used up are gone; what they wore is back in the bag.
void UseUp(const std::set<int64_t>& keys);
int FragmentOf(int64_t key);  // which a stack of the player's fragments holds
// Who stands in a line-up of the player's, slot by slot. What he hasn't chosen is the main one, which is 0 here.
std::vector<HeroAttributeBean> LineUpOf(GameServer::Player& player, int32_t type = 0);
void TellHeroes(const std::vector<HeroAttributeBean>& heroes, bool isInit);
