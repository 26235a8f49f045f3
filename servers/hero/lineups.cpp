/*
 * Keeps the main formation and the line-ups by type, and answers the player's changes to them.
 * They hold hero keys slot by slot, and a key of 0 or less means nobody. While isChosen is false,
 * FollowHeroes fills the formation with the strongest heroes; a choice by the player sets it, and
 * it is cleared once no hero is left in the formation. LineUpOf turns the keys of any player's
 * line-up into heroes with fresh attributes.
 */
#include "servers/hero/lineups.h"
#include "hero/hero_messages.h"
#include "hero/lineup/lineup_messages.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/promises.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"

COMES_UNASKED(GC_Role_PveHero_Msg, GC_Role_PvpHero_Msg);
COMES_AT_LOGIN(GC_Init_Battle_Array_Msg);

namespace {
using CommonFormation::emptySlot, CommonFormation::HeroKeys;

// The line-up of a player who hasn't chosen one: his strongest heroes.
HeroKeys Strongest(std::vector<HeroAttributeBean> heroes, int32_t most) {
  // Works on its own copy of the list. The stable sort keeps heroes of equal power in their order,
  // so they don't swap places from call to call.
  std::ranges::stable_sort(heroes, std::greater(), &HeroAttributeBean::fightPower);
  HeroKeys keys;
  for (auto& hero : heroes)
    if (std::ssize(keys) < most) keys.push_back(hero.key);
  return keys;
}
// Heroes who stay in the line-up keep their places, so that they don't move while the player looks at them.
void FollowStrength(HeroKeys& lineup, const HeroKeys& strongest) {
  // Cuts or extends the line-up before the newcomers are determined, so that a strong hero who
  // stood in a slot cut off here can join again.
  lineup.resize(strongest.size(), emptySlot);
  HeroKeys joining = strongest;
  std::erase_if(joining, [&](int64_t key) { return std::ranges::count(lineup, key) > 0; });
  auto next = joining.begin();
  for (int64_t& key : lineup)
    if (std::ranges::count(strongest, key) == 0) key = *next++;
}
int32_t OpenSlots(const RoleInfoBean& role) {
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(role.lv);
  // Without a row for the player's level no slot is open.
  return level ? level->pvpPlayer : 0;
}
void TellFormation(LineUps& lineups, bool wasAsked) {
  GC_Arena_Embattle_Hero_Msg told;
  std::vector<RoleHeroBean> keys, inArena;
  auto& owned = Me().Get<OwnedHeroes>().heroes;
  int32_t open = OpenSlots(Me().Get<RoleInfoBean>());
  for (int32_t index = 0; int64_t key : lineups.formation) {
    // Counts empty slots too, so that index stays the true number of the slot.
    ++index;
    auto hero = std::ranges::find(owned, key, &HeroAttributeBean::key);
    if (hero == owned.end()) continue;
    keys.push_back({.heroKey = key});
    // Heroes beyond the open slots go only into the first list, not into those for the arena.
    if (index > open) continue;
    told.arenaEmbattleList.push_back({.heroKey = key, .index = index, .heroId = hero->heroId});
    inArena.push_back({.heroKey = key});
  }
  if (wasAsked) Reply(told);
  Reply(GC_Role_PveHero_Msg{.roleHeroList = keys});
  Reply(GC_Role_PvpHero_Msg{.roleHeroList = inArena});
}
void TellAll(LineUps& lineups) {
  TellFormation(lineups, false);
  for (auto& [type, heroes] : lineups.heroes) Reply(GC_Init_Battle_Array_Msg{.battleType = type, .heroKeys = heroes});
}
void Check(const HeroKeys& heroes) {
  std::set<int64_t> seen;
  for (int64_t key : heroes) {
    // Empty slots may repeat, so they are passed over before the search for duplicates.
    if (key <= 0) continue;
    Me().Get<OwnedHeroes>().Find(key);
    if (!seen.insert(key).second) throw std::invalid_argument("a hero stands twice in a line-up");
  }
}
}  // namespace

// Slots count from 1, and missing ones are created: Slot(5) on a formation of three adds two empty
// slots and returns the last. Growth can move the contents, so a reference from an earlier call
// may then be invalid.
int64_t& LineUps::Slot(int32_t index) {
  if (index < 1 || index > StaticDataCenter::GetConstVO()->battle.maxFormationSize)
    throw std::invalid_argument("there is no such slot");
  if (std::ssize(formation) < index) formation.resize(static_cast<size_t>(index), emptySlot);
  return formation[static_cast<size_t>(index) - 1];
}

std::vector<HeroAttributeBean> LineUpOf(Player& player, int32_t type) {
  // The gains that FollowTables runs read their data through Me(), which has to mean this player
  // here.
  AskingAs as(player);
  // A copy, so that the recalculation doesn't touch the stored heroes.
  auto owned = player.Get<OwnedHeroes>().heroes;
  for (auto& hero : owned) FollowTables(hero);
  auto& lineups = player.Get<LineUps>();
  auto special = lineups.heroes.find(type);
  // A special line-up counts only if it has at least one hero; otherwise the main one takes its
  // place.
  bool isSpecial =
      type != 0 && special != lineups.heroes.end() && std::ranges::any_of(special->second, [](int64_t key) { return key > 0; });
  int32_t open = OpenSlots(player.Get<RoleInfoBean>());
  // Strongest compares fightPower, so it must come after the recalculation above.
  auto keys = isSpecial ? special->second : lineups.isChosen ? lineups.formation : Strongest(owned, open);
  auto inArena = keys | std::views::take(open);
  // The main line-up is cut to the open slots only if a hero stands in them. With three open
  // slots, {5, 0, 0, 7} gives hero 5 alone, but {0, 0, 0, 7} still gives hero 7. The view refers
  // to keys, and the new list is complete before it replaces them.
  if (!isSpecial && std::ranges::any_of(inArena, [](int64_t key) { return key > 0; })) keys = {inArena.begin(), inArena.end()};
  std::vector<HeroAttributeBean> heroes;
  // Empty slots and lost heroes are skipped, so a position in the result isn't the number of a
  // slot.
  for (int64_t key : keys)
    if (auto hero = std::ranges::find(owned, key, &HeroAttributeBean::key); hero != owned.end()) heroes.push_back(*hero);
  return heroes;
}

HeroKeys StillOwned(HeroKeys heroes) {
  auto& owned = Me().Get<OwnedHeroes>().heroes;
  // Lost heroes are blanked and not erased, so that the others keep their slots.
  for (int64_t& key : heroes)
    if (std::ranges::find(owned, key, &HeroAttributeBean::key) == owned.end()) key = emptySlot;
  return heroes;
}
// Removes heroes whom the player no longer owns from all line-ups.
static void FollowHeroes(LineUps& lineups, const OwnedHeroes& owned, const RoleInfoBean& role) {
  lineups.formation = StillOwned(lineups.formation);
  for (auto& [type, heroes] : lineups.heroes) heroes = StillOwned(heroes);
  lineups.inArena = OpenSlots(role);
  // Has to follow the blanking above: a formation whose last hero is gone no longer counts as
  // chosen, and the next line fills it again.
  if (std::ranges::none_of(lineups.formation, [](int64_t key) { return key > 0; })) lineups.isChosen = false;
  if (!lineups.isChosen) FollowStrength(lineups.formation, Strongest(owned.heroes, lineups.inArena));
}
CHANGED(OwnedHeroes& owned, LineUps& lineups, RoleInfoBean& role) { FollowHeroes(lineups, owned, role); }
CHANGED(LineUps& lineups) { TellFormation(lineups, false); }
AT_LOGIN(OwnedHeroes& owned, LineUps& lineups, RoleInfoBean& role) {
  FollowHeroes(lineups, owned, role);
  // As long as the player hasn't chosen, the campaign's line-up mirrors the formation. It is set
  // before TellAll sends the line-ups.
  if (!lineups.isChosen) lineups.heroes[campaignLineup] = lineups.formation;
  TellAll(lineups);
}

ON(LineupCGMessage::CG_Change_Battle_Array, LineUps& lineups, int32_t type, HeroKeys heroes) {
  if (CommonFormation::ConvertType(type).empty() && type != CommonFormation::ConvertTag(CommonFormation::DailyInstanceTag))
    throw std::invalid_argument("there is no such line-up");
  // Heroes who are gone become empty slots first, so Check only refuses a request because of
  // duplicates.
  heroes = StillOwned(heroes);
  Check(heroes);
  lineups.heroes[type] = heroes;
  if (type == campaignLineup) lineups.isChosen = true;
  Reply(GC_Change_Battle_Array_Msg{});
}

// Changes of single heroes in the formation.
ON(LineupCGMessage::CG_Show_Arena_Embattle, LineUps& lineups) { TellFormation(lineups, true); }
ON(LineupCGMessage::CG_Arena_Embattle_Hero, LineUps& lineups, const RoleInfoBean& role, std::vector<ArenaEmbattleInfo> heroes) {
  // The formation is built anew from the request, and the old one is kept for the slots that the
  // request can't know.
  auto before = std::exchange(lineups.formation, {});
  for (auto& hero : heroes) lineups.Slot(hero.index) = hero.heroKey;
  // Heroes in slots that only the campaign has keep their places.
  for (int32_t index = OpenSlots(role) + 1; index <= std::ssize(before); ++index) {
    int64_t key = before[static_cast<size_t>(index) - 1];
    if (key > 0 && std::ranges::count(lineups.formation, key) == 0 && lineups.Slot(index) <= 0) lineups.Slot(index) = key;
  }
  Check(lineups.formation);
  lineups.isChosen = true;
  TellFormation(lineups, true);
}
ON(HeronewCGMessage::CG_Change_Hero, LineUps& lineups, const RoleInfoBean& role, int32_t index, int64_t key) {
  // Only the upper end is tested here; Slot itself refuses numbers below 1.
  if (index > OpenSlots(role)) throw std::invalid_argument("that slot isn't open yet");
  // A copy, because the slot is overwritten below. In {1, 2, 3}, putting 3 into slot 1 first gives
  // {1, 2, 1} and then {3, 2, 1}, so the two change places. A hero from outside the formation
  // simply replaces the one before.
  int64_t before = lineups.Slot(index);
  std::ranges::replace(lineups.formation, key, before);  // the hero may come from a slot that only the campaign has
  lineups.Slot(index) = key;
  Check(lineups.formation);
  lineups.isChosen = true;
  Reply(GC_Change_Hero_Msg{});
}
ON(HeronewCGMessage::CG_Exchange_Hero_Index, LineUps& lineups, int32_t one, int32_t other) {
  // Creating the higher slot first also means that neither call in the swap makes the vector grow,
  // which could invalidate the reference that the other returned.
  lineups.Slot(std::max(one, other));  // creates the slots if they don't exist
  std::swap(lineups.Slot(one), lineups.Slot(other));
  lineups.isChosen = true;
  Reply(GC_Exchange_Hero_Index_Msg{});
}
// Tells which slots have opened since the player last looked.
ON(HeronewCGMessage::CG_Open_Hero_Index, LineUps& lineups, RoleInfoBean& role) {
  GC_Open_Hero_Index_Msg opened;
  int32_t open = OpenSlots(role);
  // If 3 slots were told and 5 are open, slots 4 and 5 are listed. While slotsTold is 0 nothing is
  // listed, and the present number is only recorded.
  for (int32_t slot = lineups.slotsTold + 1; slot <= open && lineups.slotsTold > 0; ++slot) opened.indexs.push_back(slot);
  lineups.slotsTold = open;
  Reply(opened);
}
