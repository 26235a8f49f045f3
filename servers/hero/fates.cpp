/*
 * Works out which fates the heroes have completed and keeps them as comma-separated text in
 * finishFateIds, from which a function in heroGains makes attribute bonuses. FindFates refreshes
 * one hero. The handler at the end compares every hero with a fresh result, because one hero or
 * one piece of equipment can complete or break the fates of others, and it tells the client only
 * about heroes whose text differs.
 */
#include "servers/hero/fates.h"

#include "core/text.h"
#include "hero/hero_data_center.h"
#include "servers/game.h"
#include "servers/gear/gains.h"
#include "servers/gear/ornaments.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"

COMES_UNASKED(GC_Update_HeroFate_Info_Msg);

// Comes before the bonuses of equipment, because shares refer to the hero's own attributes.
AT_START {
  heroGains.insert(heroGains.begin(), [](const HeroAttributeBean& hero, HeroWorth& worth) {
    // Reads the stored text and doesn't test the conditions again, so the bonus is only as fresh
    // as the last FindFates. Ids without a row add nothing.
    for (auto id : MUtils::Split(hero.finishFateIds, ","))
      if (auto fate = StoryTemplateVODataCenter::GetTemplateVO(MUtils::PraseInt(id, 0))) {
        AddShare(worth, static_cast<EmHeroAttributes>(fate->attribute1), fate->attributeNum1);
        AddShare(worth, static_cast<EmHeroAttributes>(fate->attribute2), fate->attributeNum2);
      }
  });
}

// A fate is complete if the player owns a hero for each slot, who wears the slot's equipment. Equipment without a hero must be
// worn by the hero of the first slot.
static bool IsComplete(const StoryTemplateVO& fate, const OwnedHeroes& owned, const OwnedItems& items,
                       const OwnedOrnaments& ornaments) {
  return std::ranges::all_of(fate.slots, [&](auto& slot) {
    bool isForFirst = slot.heroID.empty() || slot.heroID[0] == 0;
    // A slot that asks for neither hero nor equipment counts as filled.
    if (isForFirst && slot.equipID <= 0) return true;
    auto& wanted = isForFirst ? fate.slots[0].heroID : slot.heroID;
    // The hero who fits must be the one who wears the piece. If slot 2 names no hero but equipment
    // 500, a hero listed in slot 1 has to wear 500; on anyone else it doesn't count.
    return std::ranges::any_of(owned.heroes, [&](auto& hero) {
      if (std::ranges::count(wanted, hero.heroId) == 0) return false;
      return slot.equipID <= 0 ||
             std::ranges::any_of(items.equips,
                                 [&](auto& piece) { return piece.heroKey == hero.key && piece.equipId == slot.equipID; }) ||
             std::ranges::any_of(ornaments.ornaments,
                                 [&](auto& one) { return one.heroKey == hero.key && one.itemId == slot.equipID; });
    });
  });
}

// The result follows the order of storyID, so equal sets of fates give equal texts and can be
// compared as text.
static std::vector<int32_t> CompleteFates(int32_t heroId) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId);
  std::vector<int32_t> complete;
  for (int id : row ? row->storyID : std::vector<int>()) {
    auto fate = StoryTemplateVODataCenter::GetTemplateVO(id);
    if (fate && IsComplete(*fate, Me().Get<OwnedHeroes>(), Me().Get<OwnedItems>(), Me().Get<OwnedOrnaments>()))
      complete.push_back(id);
  }
  return complete;
}
static std::string AsText(const std::vector<int32_t>& fates) {
  std::string text;
  for (int32_t id : fates) text += (text.empty() ? "" : ",") + std::to_string(id);
  return text;
}
void FindFates(HeroAttributeBean& hero) {
  // The text must be set before FollowTables, which runs the gain that reads it.
  hero.finishFateIds = AsText(CompleteFates(hero.heroId));
  FollowTables(hero);
}

CHANGED(OwnedHeroes& owned, OwnedItems&, OwnedOrnaments&) {
  GC_Update_HeroFate_Info_Msg news;
  std::vector<HeroAttributeBean> changed;
  std::string known = ",";  // of several equal heroes only the first is shown
  // Commas on both sides keep ids apart: in ",12,7," a search for ",2," finds nothing, though 12
  // contains a 2. All old texts are collected first, so a fate that another hero already had isn't
  // announced.
  for (auto& hero : owned.heroes) known += hero.finishFateIds + ",";
  for (auto& hero : owned.heroes) {
    auto complete = CompleteFates(hero.heroId);
    for (int32_t id : complete) {
      if (known.find(Str(",", id, ",")) != std::string::npos) continue;
      known += Str(id, ",");
      news.updateHeroFateList.push_back({.key = hero.key, .fateId = id});
    }
    // Lost fates make the text differ too. Such a hero is recalculated and sent, but adds nothing
    // to the news.
    if (AsText(complete) == hero.finishFateIds) continue;
    FindFates(hero);
    changed.push_back(hero);
  }
  if (changed.empty()) return;
  TellHeroes(changed, false);
  if (!news.updateHeroFateList.empty()) Reply(news);
}
