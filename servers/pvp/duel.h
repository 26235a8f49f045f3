#pragma once
#include "battle/duel/duel_records.h"
#include "servers/game.h"
#include "servers/gear/soul_gems.h"
#include "servers/hero/heroes.h"
#include "staticdata/shared/attributes.h"

// A side of a duel: a player with his heroes, or a computer player.
struct Duelist {
  std::string name;
  int32_t lv = 0, image = 0, headFrame = 0;
  RolePet pet;
  std::vector<HeroAttributeBean> heroes;       // in the order in which they fight
  std::map<int64_t, HeroEquipInfo> artifacts;  // by hero
  std::map<int64_t, GemPowers> gems;           // by hero

  static Duelist Of(Player& player, int32_t lineup = 0);  // 0: the main line-up
  static Duelist Of(Player& player, const std::vector<HeroAttributeBean>& heroes);
  int64_t Power() const;
  HeroEquipInfo ArtifactOf(int64_t heroKey) const;  // id 0: he has no artifact
  void Raise(EmHeroAttributes attribute, int by);   // of all heroes, by this many ten-thousandths
};

// A boss as a side with a single, strong hero.
template <class Boss>
Duelist BossOf(const Boss& row, int64_t hp) {
  HeroAttributeBean boss{.heroId = row.heroId, .lv = row.bossLv};
  FollowTables(boss);
  boss.fightPower = -1;  // marks the hero as a boss
  boss.hp = static_cast<int32_t>(std::min<int64_t>(hp, std::numeric_limits<int32_t>::max()));
  boss.attack = row.attack;
  return {.name = "$" + row.bossNameId, .lv = row.bossLv, .image = row.headPortrait, .heroes = {boss}};
}

// Calculates a duel. Heroes fight one against one until one side has none left. The left side is the challenger.
GC_PVP_Battle_Msg Fight(const Duelist& left, const Duelist& right);
// Shows the present player his duel and its rewards. `won` is the mode's status for a victory; the next number stands for a
// defeat.
void ShowDuel(const GC_PVP_Battle_Msg& record, int32_t won, std::vector<RewardData> prizes = {});
GC_PVP_Battle_Msg FromOtherSide(GC_PVP_Battle_Msg record);  // the same duel, as the right side sees it
int64_t HurtIn(const GC_PVP_Battle_Msg& record);            // damage that the right side has suffered

// A player's duels, which he can watch again by their number. Newest last.
struct FoughtDuels {
  int64_t last = 0;
  std::map<int64_t, GC_PVP_Battle_Msg> records;
  int64_t Keep(const GC_PVP_Battle_Msg& record, size_t most = 30);
  void Rename(const std::string& before, const std::string& now);
};
// Duels of the daily contest, which all players can watch. Their numbers are higher than those of the players' own duels. Add one
// with Shared<PublicDuels>()->Keep(...).
struct PublicDuels {
  static constexpr int64_t first = 1'000'000'000;
  static constexpr size_t most = 100;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, most); }
};
// Duels of club wars. They are kept apart because there are so many that they would replace all others.
struct ClubWarDuels {
  static constexpr int64_t first = 1'250'000'000;
  static constexpr size_t most = 100;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, most); }
};
// Duels of the all-star tournament, which takes place several times a day. There is room for all tournaments that can still be
// seen.
struct AllStarDuels {
  static constexpr int64_t first = 1'500'000'000;
  static constexpr size_t most = 120;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, most); }
};
// Duels in lists of records. They are never replaced.
struct LastingDuels {
  static constexpr int64_t first = 2'000'000'000;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, duels.records.size() + 1); }
};
// The client finds the player's side of a duel by his name. So a new name is also written into his old duels.
void RenameInDuels(const std::string& before, const std::string& now);
