#pragma once
#include "battle/duel/duel_records.h"
#include "servers/game.h"
#include "servers/gear/soul_gems.h"
#include "servers/hero/heroes.h"
#include "staticdata/shared/attributes.h"

// A side of a duel: a player with the heroes that he sends, or somebody whom the server has made up.
struct Duelist {
  std::string name;
  int32_t lv = 0, image = 0, headFrame = 0;
  RolePet pet;
  std::vector<HeroAttributeBean> heroes;       // in the order in which they fight
  std::map<int64_t, HeroEquipInfo> artifacts;  // that they hold, by hero
  std::map<int64_t, GemPowers> gems;           // that they wear, likewise

  static Duelist Of(Player& player, int32_t lineup = 0);  // 0: the main one
  static Duelist Of(Player& player, const std::vector<HeroAttributeBean>& heroes);
  int64_t Power() const;
  HeroEquipInfo ArtifactOf(int64_t heroKey) const;  // without an id when it holds none
  void Raise(EmHeroAttributes attribute, int by);   // of all heroes, by ten-thousandths
};

// A boss by its row: one strong hero.
template <class Boss>
Duelist BossOf(const Boss& row, int64_t hp) {
  HeroAttributeBean boss{.heroId = row.heroId, .lv = row.bossLv};
  FollowTables(boss);
  boss.fightPower = -1;  // which says that it is one
  boss.hp = static_cast<int32_t>(std::min<int64_t>(hp, std::numeric_limits<int32_t>::max()));
  boss.attack = row.attack;
  return {.name = "$" + row.bossNameId, .lv = row.bossLv, .image = row.headPortrait, .heroes = {boss}};
}

// Fights it out, hero against hero until one side has none left. The left side asked for it.
GC_PVP_Battle_Msg Fight(const Duelist& left, const Duelist& right);
// Shows the player who asked his duel and what it has won him. `won` says of which mode it is: the status of a victory, after
// which comes that of a defeat.
void ShowDuel(const GC_PVP_Battle_Msg& record, int32_t won, std::vector<RewardData> prizes = {});
GC_PVP_Battle_Msg FromOtherSide(GC_PVP_Battle_Msg record);  // as the right side sees it again
int64_t HurtIn(const GC_PVP_Battle_Msg& record);            // that the right side has taken, by blows and by burning

// The duels that a player can see again by the number that he was told, the newest last.
struct FoughtDuels {
  int64_t last = 0;
  std::map<int64_t, GC_PVP_Battle_Msg> records;
  int64_t Keep(const GC_PVP_Battle_Msg& record, size_t most = 30);
  void Rename(const std::string& before, const std::string& now);
};
// Duels of the daily contest, which everybody may watch; their numbers lie beyond the players' own.
// Shared<PublicDuels>()->Keep(...)
struct PublicDuels {
  static constexpr int64_t first = 1'000'000'000;
  static constexpr size_t most = 100;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, most); }
};
// Duels of club wars. There are many all day, so they are kept apart and push out no others.
struct ClubWarDuels {
  static constexpr int64_t first = 1'250'000'000;
  static constexpr size_t most = 100;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, most); }
};
// Duels of the all-star tournament, which is held many times a day as well. There is room for the editions that are still shown.
struct AllStarDuels {
  static constexpr int64_t first = 1'500'000'000;
  static constexpr size_t most = 120;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, most); }
};
// Duels that a list of records names for good. No later duels push them out.
struct LastingDuels {
  static constexpr int64_t first = 2'000'000'000;
  FoughtDuels duels{.last = first};
  int64_t Keep(const GC_PVP_Battle_Msg& record) { return duels.Keep(record, duels.records.size() + 1); }
};
// By his name a player's client sees which side of a duel was his: whoever changes it stands in all of them with the new one.
void RenameInDuels(const std::string& before, const std::string& now);
