/*
 * Adds, recalculates, reports and removes the player's heroes. FollowTables is the centre: it
 * rebuilds the derived attributes from the tables and the functions in heroGains, and UpdateHero,
 * GrantHero and the login run it before TellHeroes sends the result. UseUp is the counterpart of
 * GrantHero and also clears what refers to the heroes by key.
 */
#include "servers/hero/heroes.h"

#include "hero/hero_queries.h"
#include "servers/game.h"
#include "servers/hero/origins.h"
#include "servers/player/worn.h"
#include "servers/promises.h"

COMES_UNASKED(GC_HeroDetailedList_Show_Msg, GC_HeroDecomposeList_Msg, GC_HeroSkill_Show_Msg);
COMES_AT_LOGIN(GC_Show_Obtain_HeroIds_Msg);

// The reference points into the vector and holds only until a hero is added or removed. Code that
// does so should keep the key and search again.
HeroAttributeBean& OwnedHeroes::Find(int64_t key) {
  auto hero = std::find_if(heroes.begin(), heroes.end(), [&](auto& one) { return one.key == key; });
  return hero == heroes.end() ? throw std::invalid_argument("the player has no such hero") : *hero;
}

void TellHeroes(const std::vector<HeroAttributeBean>& heroes, bool isInit) {
  GC_HeroDetailedList_Show_Msg list{.isInit = isInit};
  for (auto& hero : heroes) list.showHeroDetailedList.push_back(Make<HeroAttributeBean>(hero));
  Reply(list);
}

static bool IsForeignLook(const HeroSkin& worn, int32_t heroId) {
  auto skin = skinTemplateVODataCenter::GetTemplateVO(worn.skinId);
  // A skin that isn't in the table counts as foreign too, so FollowTables removes it.
  return !skin || !skin->IsFor(heroId);
}
void FollowTables(HeroAttributeBean& hero) {
  hero.lv = std::max(hero.lv, 1);
  // Removes skins that the hero's former form could wear.
  std::erase_if(hero.skinList, [&](auto& skin) { return IsForeignLook(skin, hero.heroId); });
  auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
  if (!row) return;
  // Starts from the tables and not from the hero's present values, so repeated calls don't add the
  // bonuses twice.
  HeroWorth worth{HeroDataCenter::GetHeroAttrs(hero.heroId, row->star, hero.lv)};
  int ownTowerAttack = worth.tdAttack;  // the client adds the rest itself
  if (hero.key > 0)                     // bonuses of the player don't apply to the heroes of his opponents
    for (auto gain : heroGains) gain(hero, worth);
  hero.hp = worth.hp;
  hero.attack = worth.attack;
  hero.attackSpeed = row->attackSpeed;
  hero.armor = worth.armor;
  hero.magicResistance = worth.magicResistance;
  hero.hit = worth.hit;
  hero.dodge = worth.dodge;
  hero.crit = worth.crit;
  hero.critDamage = worth.critDamage;
  hero.tenacity = worth.tenacity;
  hero.block = worth.block;
  hero.norvik = worth.norvik;
  hero.hoktDamage = worth.holyDamage;
  hero.holyDefense = worth.holyDefense;
  // If the tables give 100 and the gains raise it to 130, the client is sent 30.
  hero.tdAttack = worth.tdAttack - ownTowerAttack;
  hero.fightPower = HeroDataCenter::GetHeroPower(worth);
  constexpr int32_t perStep = 5;
  // A hero with stepLv 0 earns 5, one with stepLv 3 earns 20.
  hero.stationedIncome = (hero.stepLv + 1) * perStep;  // advanced heroes earn more at nightmare waves
  hero.heroSkillList = HeroDataCenter::SkillsOfLevel(hero);
}

void UpdateHero(HeroAttributeBean& hero) {
  // Must be read before FollowTables, which replaces the list of skills.
  auto skills = hero.heroSkillList.size();
  FollowTables(hero);
  TellHeroes({hero}, false);
  if (hero.heroSkillList.size() != skills) Reply(GC_HeroSkill_Show_Msg{.heroKey = hero.key, .heroSkillList = hero.heroSkillList});
}
HeroAttributeBean& GrantHero(int32_t heroId, int32_t sourceId) {
  if (!HeroTemplateVODataCenter::CheckHasID(heroId)) throw std::invalid_argument(Str("there is no hero ", heroId));
  auto& owned = Me().Get<OwnedHeroes>();
  // The key is set already here, because FollowTables applies the player's bonuses only to keys
  // above 0. The hero joins the list at the very end, so gains that search the list don't find him
  // yet.
  HeroAttributeBean hero{.key = owned.lastKey + 1, .heroId = heroId, .lv = 1, .getTime = Now(), .sourceId = sourceId};
  FollowTables(hero);
  ++owned.lastKey;
  // True only for the first hero of this form. The mark goes out with one message and is cleared
  // before the hero is stored.
  hero.isNew = owned.everOwned.insert(heroId).second;
  TellHeroes({hero}, false);
  hero.isNew = 0;
  return owned.heroes.emplace_back(std::move(hero));
}

void UseUp(const std::set<int64_t>& keys) {
  // Equipment points to its wearer by key, so it is taken off before the heroes vanish.
  for (auto& piece : Me().Get<OwnedItems>().equips)
    if (keys.contains(piece.heroKey)) Wear(piece, 0);
  auto& heroes = Me().Get<OwnedHeroes>().heroes;
  GC_HeroDecomposeList_Msg gone;
  // Collected before the erasure, because the message also needs each hero's form.
  for (auto& hero : heroes)
    if (keys.contains(hero.key)) gone.heroDecomposeList.push_back({.key = hero.key, .heroId = hero.heroId});
  std::erase_if(heroes, [&](auto& hero) { return keys.contains(hero.key); });
  // SpentOn reads these entries, so a refund has to be calculated before UseUp is called.
  for (int64_t key : keys) Me().Get<OwnedHeroes>().learnt.erase(key);
  Reply(gone);
}

KEEPS_KIND(ItemKinds::Hero, const RewardSlot& what, int64_t by) {
  if (by < 0 || by > mostAtOnce) return false;  // heroes are used up one by one, not by number
  for (; by > 0; --by) GrantHero(what.id, Origins::Of::present);
  return true;
}

AT_LOGIN(OwnedHeroes& owned) {
  for (auto& hero : owned.heroes) {
    FollowTables(hero);
    // Makes sure that the form of every present hero is in the list sent below.
    owned.everOwned.insert(hero.heroId);
  }
  TellHeroes(owned.heroes, true);
  Reply(GC_Show_Obtain_HeroIds_Msg{.heroIds = {owned.everOwned.begin(), owned.everOwned.end()}});
}
