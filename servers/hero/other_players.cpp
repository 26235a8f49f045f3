/*
 * Works out which heroes stand for a player and answers requests to look at someone. BestHeroesOf
 * feeds both the stored power of a role and the default view, while SeenFrom replaces it with a
 * defence line-up for certain places. The request handler splits by key between computer opponents
 * and real players. The power it reports is the sum over the heroes shown, so it can differ from
 * the stored fightpower.
 */
#include "hero/lineup/common_formation.h"
#include "player/other_player.h"
#include "player/role_messages.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/hero/best_heroes.h"
#include "servers/hero/heroes.h"
#include "servers/pvp/opponents.h"
#include "servers/social/sharing.h"
#include "staticdata/static_data_center.h"

// What players see of each other: usually the strongest heroes, who also determine the power.

std::vector<HeroAttributeBean> BestHeroesOf(Player& player) {
  auto lineup = static_cast<size_t>(StaticDataCenter::GetConstVO()->battle.maxFormationSize);
  AskingAs as(player);
  // This is a copy, so refreshing, sorting and cutting leave the player's own list as it was.
  auto heroes = player.Get<OwnedHeroes>().heroes;
  for (auto& hero : heroes) FollowTables(hero);
  // Stable, so that heroes of equal power keep their order and the cut falls on the same ones at
  // the next call.
  std::stable_sort(heroes.begin(), heroes.end(), [](auto& a, auto& b) { return a.fightPower > b.fightPower; });
  if (heroes.size() > lineup) heroes.resize(lineup);
  return heroes;
}

namespace {
struct Looks {
  int32_t count = 0;  // how often others have looked at the player
};
// In places where a certain line-up fights for the player, others see that one.
std::vector<HeroAttributeBean> SeenFrom(int32_t where, Player& player) {
  using namespace CommonFormation;
  enum { MiningMap = 1, SeasonArena = 3, AllStars };
  switch (where) {
    case MiningMap:
      return LineUpOf(player, ConvertTag(PVPFormationTag_MineralDefense));
    case SeasonArena:
      return LineUpOf(player, ConvertTag(PVPFormationTag_ArenaNewDefense));
    case AllStars:
      return LineUpOf(player, ConvertTag(AllStarFormationTag));
    default:
      return BestHeroesOf(player);
  }
}
int64_t PowerOf(const std::vector<HeroAttributeBean>& heroes) {
  int64_t power = 0;
  for (auto& hero : heroes) power += hero.fightPower;
  return power;
}
}  // namespace

int64_t FightPowerOf(Player& player) { return PowerOf(BestHeroesOf(player)); }
CHANGED(OwnedHeroes&, RoleInfoBean& role) { role.fightpower = FightPowerOf(Me()); }

ON(RoleCGMessage::CG_Requset_Other_Role_Data, int64_t roleKey, int32_t type) {
  GC_Other_Role_Data_Msg told{.roleId = roleKey, .type = type};
  auto show = [&](const std::vector<HeroAttributeBean>& heroes) {
    told.fight = PowerOf(heroes);
    for (auto& hero : heroes) told.heroBeanList.push_back({hero.key, hero.heroId, hero.lv});
  };
  // Keys from firstRobot upward never reach the search among real players.
  if (roleKey >= firstRobot) {
    auto one = DuelistOf(roleKey);
    told.name = one.name;
    told.image = one.image;
    told.level = one.lv;
    told.waveId = -1;  // computer players have no progress in the campaign
    show(one.heroes);
    return Reply(told);
  }
  auto other = Players().find(roleKey);
  if (other == Players().end()) return Reply(GC_Other_Role_Data_Msg{.feedback = -1});
  auto& player = other->second;
  auto& role = player.Get<RoleInfoBean>();
  auto& looks = player.Get<Looks>();
  // Looking at oneself doesn't count. The count rises before the reply is filled, so a first
  // visitor already reads 1.
  if (&player != &Me()) ++looks.count;
  told.image = role.image;
  told.headFrameId = role.headframeId;
  told.name = role.name;
  told.level = role.lv;
  told.lookCount = looks.count;
  told.waveId = player.Get<RoleWarBean>().maxWave;
  told.guiderName = InviterOf(player);
  show(SeenFrom(type, player));
  Reply(told);
}
