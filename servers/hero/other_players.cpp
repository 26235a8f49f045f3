#include "player/other_player.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"

// What players show of themselves: their strongest heroes, which are also what their power is counted by.

namespace {
struct Looks {
  int32_t count = 0;  // by others
};
std::vector<HeroAttributeBean> Strongest(Player& player) {
  constexpr size_t lineup = 5;
  AskingAs as(player);
  auto heroes = player.Get<OwnedHeroes>().heroes;
  for (auto& hero : heroes) FollowTables(hero);
  std::stable_sort(heroes.begin(), heroes.end(), [](auto& a, auto& b) { return a.fightPower > b.fightPower; });
  if (heroes.size() > lineup) heroes.resize(lineup);
  return heroes;
}
int64_t PowerOf(const std::vector<HeroAttributeBean>& heroes) {
  int64_t power = 0;
  for (auto& hero : heroes) power += hero.fightPower;
  return power;
}
}  // namespace

int64_t FightPowerOf(Player& player) { return PowerOf(Strongest(player)); }
CHANGED(OwnedHeroes&, RoleInfoBean& role) { role.fightpower = FightPowerOf(Me()); }

ON(13032, int64_t roleKey, int32_t type) {
  auto other = Players().find(static_cast<int32_t>(roleKey));
  if (other == Players().end()) return Reply(13033, GC_Other_Role_Data_Msg{.feedback = -1});
  auto& player = other->second;
  auto& role = player.Get<RoleInfoBean>();
  auto& looks = player.Get<Looks>();
  if (&player != &Me()) ++looks.count;
  auto heroes = Strongest(player);
  GC_Other_Role_Data_Msg told{.roleId = roleKey, .image = role.image, .headFrameId = role.headframeId, .name = role.name,
                              .fight = PowerOf(heroes), .level = role.lv, .lookCount = looks.count, .type = type,
                              .waveId = player.Get<RoleWarBean>().maxWave};
  for (auto& hero : heroes) told.heroBeanList.push_back({hero.key, hero.heroId, hero.lv});
  Reply(13033, told);
}
