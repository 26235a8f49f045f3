#pragma once
#include "hero/hero_records.h"
#include "servers/game.h"
#include "staticdata/battle/growth.h"
#include "ui/rewards.h"

// The sum of a hero's attributes.
struct HeroWorth : HeroAttrs {
  int holyDamage = 0, holyDefense = 0;  // only from equipment
};

// A player's heroes.
struct OwnedHeroes {
  int64_t lastKey = 0;
  std::vector<HeroAttributeBean> heroes;
  std::set<int32_t> everOwned;
  std::map<int64_t, std::set<int32_t>> learnt;  // by hero: levels that were paid from the pool of experience

  HeroAttributeBean& Find(int64_t key);  // throws if there is none
};

// True while the hero is on a tavern quest or in a dispatch room. Then he can't be used up.
inline bool IsAway(const HeroAttributeBean& hero) { return hero.tavernQuestId != 0 || hero.elegyAutoId != 0; }
// Gives the present player a new hero and tells the client.
HeroAttributeBean& GrantHero(int32_t heroId, int32_t sourceId = 0);
int64_t FightPowerOf(Player& player);        // the power of the strongest heroes, which counts as the player's power
void FollowTables(HeroAttributeBean& hero);  // calculates the hero's attributes from his form, level and equipment
// Functions that add to a hero's attributes. Each feature adds its own.
inline std::vector<void (*)(const HeroAttributeBean& hero, HeroWorth& worth)> heroGains;
// Called when the hero's level, advancement or form has changed. Updates his attributes and tells the client.
void UpdateHero(HeroAttributeBean& hero);
Rewards SpentOn(const HeroAttributeBean& hero);  // what was spent on his levels, which is returned when he is used up
// Removes heroes that were used up. Their equipment returns to the bag.
void UseUp(const std::set<int64_t>& keys);
int FragmentOf(int64_t key);  // the kind of fragment in this stack
// The heroes of one of the player's line-ups, slot by slot. Line-ups that he hasn't set are the main one, which is type 0.
std::vector<HeroAttributeBean> LineUpOf(GameServer::Player& player, int32_t type = 0);
void TellHeroes(const std::vector<HeroAttributeBean>& heroes, bool isInit);
