/*
 * Shows one player's hero to another, with his attributes, his equipment and what else he wears.
 * The LookAt that takes a role key tells players from computer players and hands the players on to
 * the other LookAt, which fills the message from their own data. GearOf builds on that message and
 * flattens it into one list of worn things. A hero who isn't found leaves heroId at 0, which the
 * chat and line-up requests turn into a refusal.
 */
#include "gear/artifact/artifact_data_center.h"
#include "hero/hero_messages.h"
#include "hero/opponents/arena_records.h"
#include "net/system_module.h"
#include "player/role_messages.h"
#include "servers/gear/gains.h"
#include "servers/gear/ornaments.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/pvp/opponents.h"

// Besides answering its own request, this message follows the reply to CG_Select_RoleHero, through
// TellGear.
COMES_WITH(GC_Get_Equipment_Ornaments_Msg, ArenaCGMessage::CG_Select_RoleHero);

// A hero, as other players see him.
static GC_Requset_Hero_Data_Msg LookAt(Player& owner, int64_t heroKey) {
  GC_Requset_Hero_Data_Msg seen{.roleKey = owner.id, .heroKey = heroKey};
  auto& heroes = owner.Get<OwnedHeroes>().heroes;
  auto hero = std::ranges::find(heroes, heroKey, &HeroAttributeBean::key);
  if (hero == heroes.end()) return seen;
  // Stays alive until the return, so FollowTables and the heroLooks callbacks all run within its
  // scope.
  AskingAs as(owner);
  seen.heroAttributeBean = *hero;
  FollowTables(seen.heroAttributeBean);
  for (auto& piece : owner.Get<OwnedItems>().equips)
    if (piece.heroKey == heroKey) seen.equipBagInfoList.push_back(piece);
  for (auto look : heroLooks) look(owner, heroKey, seen);
  return seen;
}
std::vector<HeroEquipInfo> GearOf(Player& owner, int64_t heroKey) {
  enum { Equipment = 1, Ornament, Artifact };
  auto seen = LookAt(owner, heroKey);
  std::vector<HeroEquipInfo> gear;
  auto& refined = owner.Get<OwnedItems>().refined;
  for (auto& piece : seen.equipBagInfoList) {
    // Searches with find instead of [], so that looking at a piece adds no entry for it. A piece
    // without an entry counts as stage 0.
    auto info = refined.find(piece.key);
    int stage = info == refined.end() ? 0 : info->second.equipFinishSuccinct.grade;
    gear.push_back({piece.equipId, Equipment, piece.lv, stage});
  }
  for (auto& ornament : owner.Get<OwnedOrnaments>().ornaments)
    if (ornament.heroKey == heroKey) gear.push_back({ornament.itemId, Ornament, ornament.lv, ornament.refinelv});
  // LookAt doesn't set artifactData itself but leaves it to the heroLooks callbacks; an id of 0
  // means there is no artifact to list.
  if (auto& artifact = seen.artifactData; artifact.artifactId != 0)
    gear.push_back({artifact.artifactId, Artifact, ArtifactDataInfo(artifact).GetArtifactStrengSum(), artifact.artifactGrade});
  return gear;
}

// Heroes of computer players can be shown too.
static GC_Requset_Hero_Data_Msg LookAt(int64_t roleKey, int64_t heroKey) {
  if (auto player = Players().find(roleKey); player != Players().end()) return LookAt(player->second, heroKey);
  // Keys of computer players start at firstRobot, so a lower key that wasn't found among the
  // players belongs to nobody.
  if (roleKey < firstRobot) return {.feedback = -1};
  GC_Requset_Hero_Data_Msg seen{.roleKey = roleKey, .heroKey = heroKey};
  for (auto& hero : DuelistOf(roleKey).heroes)
    if (hero.key == heroKey) seen.heroAttributeBean = hero;
  return seen;
}
ON(RoleCGMessage::CG_Requset_Hero_Data, int64_t roleKey, int64_t heroKey) { Reply(LookAt(roleKey, heroKey)); }

constexpr int32_t hasLeft = -11338;  // the player may have lost the hero meanwhile
// A hero that was linked in the chat.
ON(HeronewCGMessage::CG_Hero_Info, int64_t roleKey, int64_t heroKey) {
  auto hero = Make<HeroAttributeBean>(LookAt(roleKey, heroKey).heroAttributeBean);
  Reply(GC_Hero_Info_Msg{.feedback = hero->heroId == 0 ? hasLeft : 0, .showHeroDetailed = hero});
}

// Replies in any case: a key that isn't in Players() gets an empty list.
static void TellGear(int64_t roleKey, int64_t heroKey) {
  auto owner = Players().find(roleKey);
  GC_Get_Equipment_Ornaments_Msg worn{.herokey = heroKey};
  if (owner != Players().end()) worn.heroEquipInfoList = GearOf(owner->second, heroKey);
  Reply(worn);
}
ON(SystemCGMessage::CG_Get_Equipment_Ornaments, int64_t roleKey, int64_t heroKey) { TellGear(roleKey, heroKey); }
// A hero of a line-up. The line-up may have changed while the player looked at it.
ON(ArenaCGMessage::CG_Select_RoleHero, int64_t roleKey, int64_t heroKey) {
  auto hero = Make<HeroAttributeBean>(LookAt(roleKey, heroKey).heroAttributeBean);
  int32_t refusal = hero->heroId == 0 ? hasLeft : 0;
  Reply(GC_Select_RoleHero_Msg{.feedback = refusal, .roleKey = roleKey, .showHeroDetailed = hero});
  if (refusal == 0) TellGear(roleKey, heroKey);
}
