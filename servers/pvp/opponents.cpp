/*
 * Turns the key of an opponent into what the arenas need: a duelist with heroes, the data shown
 * beside his name, a place in a ranking. Keys below firstRobot lead to a stored player, the others
 * to a table row that RobotOf finds from the digits of the key. DuelistOf and AdornmentsOf hide
 * this difference from their callers. Rankings aren't stored: OrderOf sorts the points anew on
 * each call, and PlaceOf relies on it.
 */
#include "servers/pvp/opponents.h"

#include "servers/club/clubs.h"
#include "servers/gear/pets.h"
#include "servers/hero/heroes.h"
#include "servers/player/vip.h"
#include "servers/pvp/adornments.h"
#include "staticdata/battle/heroes.h"
#include "staticdata/battle/robots.h"
#include "staticdata/world/robots.h"

// The two indices run differently, so that ids with the same first name can get different
// surnames. With 10 rows, id 13 takes name 3 and surname (91 + 1) % 10 = 2, while id 23 takes name
// 3 and surname (161 + 2) % 10 = 3.
std::string NameFor(int id) {
  auto names = RobotNameTemplateVODataCenter::Rows();
  auto count = static_cast<int>(names.size());
  return count == 0 ? Str("Rival ", id) : Str(names[id % count]->name, " ", names[(id * 7 + id / count) % count]->surname);
}
// Reverses RingRobot: the key 1'130'005 gives ring 13 and id 5. Rings other than 12 to 14, such as
// the 15 of SeasonRobot, use the table whose names come from NameFor.
static ArenaRobot RobotOf(int64_t key) {
  int ring = static_cast<int>((key - firstRobot) / 10'000), id = static_cast<int>((key - firstRobot) % 10'000);
  auto take = [&](auto row) { return row ? row->robot : throw std::invalid_argument("there is no such opponent"); };
  switch (ring) {
    case 12:
      return take(ArenaRobotTemplateLVODataCenter::GetTemplateVO(id));
    case 13:
      return take(ArenaRobotTemplateMVODataCenter::GetTemplateVO(id));
    case 14:
      return take(ArenaRobotTemplateHVODataCenter::GetTemplateVO(id));
    default: {
      auto row = ArenanewRobotTemplateVODataCenter::GetTemplateVO(id);
      if (!row) throw std::invalid_argument("there is no such opponent");
      return {.ID = id, .rank = row->rank, .lv = row->lv, .vipLv = row->vipLv, .heroes = row->heroes, .name = NameFor(id)};
    }
  }
}

Duelist TeamOf(std::span<const int> robotHeroes) {
  Duelist duelist;
  int64_t number = 0;
  for (int id : robotHeroes) {
    auto row = id > 0 ? RobotHeroTemplateVODataCenter::GetTemplateVO(id, true) : nullptr;
    if (!row) continue;
    HeroAttributeBean hero{.heroId = row->heroID, .lv = row->heroLv};
    FollowTables(hero);
    // Rows that don't exist were skipped before, so the keys run from 1 without gaps.
    hero.key = ++number;
    if (duelist.image == 0) duelist.image = HeroTemplateVODataCenter::GetTemplateVO(row->heroID, true)->piture;
    duelist.heroes.push_back(hero);
  }
  return duelist;
}
MineralMaster MasterOf(int64_t key, const Duelist& one) {
  MineralMaster master{
      .roleId = key, .roleName = one.name, .image = one.image, .headFrameId = one.headFrame, .fight = one.Power()};
  for (auto& hero : one.heroes) master.heroBeanList.push_back({hero.key, hero.heroId, hero.lv});
  return master;
}

std::vector<ArenaHeroInfo> HeroesOf(const Duelist& one) {
  std::vector<ArenaHeroInfo> heroes;
  for (auto& hero : one.heroes) {
    auto artifact = one.ArtifactOf(hero.key);
    heroes.push_back({.key = hero.key,
                      .heroId = hero.heroId,
                      .lv = hero.lv,
                      .traitLv = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true)->star,
                      .fightPower = hero.fightPower,
                      .pvpbattle = static_cast<uint8_t>(heroes.size() + 1),
                      .artifactcode = artifact.templateId,
                      .artifactquality = artifact.traitLv,
                      .skinList = hero.skinList});
  }
  return heroes;
}

Duelist DuelistOf(int64_t key) { return DuelistOf(key, 0); }
// A computer player has a single team, so `lineup` matters for stored players only.
Duelist DuelistOf(int64_t key, int32_t lineup) {
  if (key < firstRobot) {
    auto player = Players().find(key);
    return player == Players().end() ? throw std::invalid_argument("there is no such player")
                                     : Duelist::Of(player->second, lineup);
  }
  auto robot = RobotOf(key);
  auto duelist = TeamOf(robot.heroes);
  duelist.name = robot.name;
  duelist.lv = robot.lv;
  duelist.pet = AdornmentsOf(key).pet;
  return duelist;
}

// The game server shown for an opponent. Computer players are spread over all servers.
static GameServers::One ServerOf(int64_t key) {
  auto& all = Shared<GameServers>()->all;
  if (all.empty()) return {};
  // If no server has the chosen id, the key decides: 1'000'007 with 3 servers gives index 2.
  int32_t chosen = key < firstRobot ? Players().at(static_cast<int32_t>(key)).Get<Admission>().server : 0;
  auto server = std::ranges::find(all, chosen, &GameServers::One::id);
  return server != all.end() ? *server : all[static_cast<size_t>(key) % all.size()];
}
Adornments AdornmentsOf(int64_t key) {
  if (key >= firstRobot) {
    auto robot = RobotOf(key);
    return {.vip = robot.vipLv, .pet = robot.petid > 0 ? OwnedPet{.id = robot.petid}.Seen() : RolePet(), .server = ServerOf(key)};
  }
  auto& player = Players().at(static_cast<int32_t>(key));
  auto& role = player.Get<RoleInfoBean>();
  return {FlagOf(player), SeenVip(role), MemberOf(role), PetOf(player), ServerOf(key)};
}

std::vector<int64_t> OrderOf(const ArenaPoints& points) {
  std::vector<int64_t> keys;
  for (auto& [key, has] : points) keys.push_back(key);
  // The map yields ascending keys and the sort is stable, so at equal points the lower key stands
  // first, and thus a player before a computer player.
  std::ranges::stable_sort(keys, [&](int64_t a, int64_t b) { return points.at(a) > points.at(b); });
  return keys;
}
// A key without points gets the place after the last one.
int32_t PlaceOf(const ArenaPoints& points, int64_t key) {
  auto order = OrderOf(points);
  return static_cast<int32_t>(std::ranges::find(order, key) - order.begin()) + 1;
}
// Each full 20 points of difference count for one: 1000 against 1200 wins 30, and 1000 against 600
// would win 0 but gets the minimum of 5.
int32_t PointsFor(int32_t winner, int32_t loser) { return std::clamp(20 + (loser - winner) / 20, 5, 40); }
