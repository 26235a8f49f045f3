/*
 * Carries out one or several star rises from a single request. The handler first looks for heroes
 * that must be kept, then pays the prices of all rises together, and then lets Raise work through
 * them in order. Raise checks the chosen heroes against the recipe, refunds and uses up the
 * materials, and changes the remaining hero in place.
 */
#include "gear/retrieve/retrieve_ways.h"
#include "hero/hero_growth.h"
#include "hero/hero_messages.h"
#include "player/granted_rewards.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/hero/origins.h"
#include "servers/player/bag.h"
#include "servers/refused.h"

// Raising a hero to the next star by using up other heroes.

namespace {
// Checks that the chosen heroes are those that the recipe requires, and that none is used twice.
void Check(OwnedHeroes& owned, const HeroMaterial& material, const std::vector<int64_t>& keys, std::set<int64_t>& given) {
  // A negative heroNum counts as 0, so for such a group the list of keys must be empty.
  if (std::ssize(keys) != std::max(material.heroNum, 0)) throw std::invalid_argument("the recipe takes another number of heroes");
  for (auto key : keys) {
    auto row = HeroTemplateVODataCenter::GetTemplateVO(owned.Find(key).heroId, true);
    // The set is shared by all four groups of a rise. If key 5 is in the first and the third
    // group, the second insertion fails and the rise is rejected.
    if (!row || !HeroDataCenter::IsMaterial(material, *row) || !given.insert(key).second)
      throw std::invalid_argument("the recipe doesn't take this hero");
  }
}
// Why one of the chosen heroes can't be used up; 0: all can be.
int32_t WhyKept(OwnedHeroes& owned, const HeroUpStarBean& rise) {
  constexpr int32_t isLocked = -11325, isAway = -11326;
  for (auto* keys : {&rise.material2Keys, &rise.material3Keys, &rise.material4Keys})
    for (int64_t key : *keys) {
      auto& hero = owned.Find(key);
      if (hero.lockHero) return isLocked;
      if (IsAway(hero)) return isAway;
    }
  return 0;
}
// Returns what was spent on their levels.
void Refund(OwnedHeroes& owned, const std::set<int64_t>& given) {
  enum { HeroComposed = 26 };
  Rewards refund;
  // The heroes must still be owned here, since their costs are read from them; hence Refund comes
  // before UseUp.
  for (auto key : given)
    for (auto& spent : SpentOn(owned.Find(key))) refund.AddItem(spent.rewardKind, spent.rewardId, spent.rewardCount);
  if (refund.empty()) return;
  GC_Sys_Reward_Msg told{.type = HeroComposed};
  for (auto& one : refund) {
    Give({static_cast<EItemType>(one.rewardKind), one.rewardId, one.rewardCount});
    told.rewardList.push_back(Make<RewardData>(one));
  }
  Reply(told);
}
HeroNewOldBean Raise(OwnedHeroes& owned, const HeroUpStarBean& rise) {
  auto recipe = formulaTemplateVODataCenter::GetTemplateVO(rise.id, true);
  if (!recipe) throw std::invalid_argument("there is no such recipe");
  std::set<int64_t> given;
  const std::vector<int64_t>* groups[] = {&rise.material1Keys, &rise.material2Keys, &rise.material3Keys, &rise.material4Keys};
  for (size_t i = 0; i < std::size(groups); ++i) Check(owned, recipe->heroes[i], *groups[i], given);
  // The hero to be raised was in the set just for the check against duplicates. With the groups
  // {7}, {8, 9}, {} and {}, the set shrinks from {7, 8, 9} to {8, 9}, so hero 7 is neither
  // refunded nor used up.
  given.erase(rise.material1Keys.at(0));
  Refund(owned, given);
  UseUp(given);

  // Looked up after UseUp, because removing heroes from the list can move the others and leave an
  // earlier reference dangling.
  auto& hero = owned.Find(rise.material1Keys[0]);
  // A copy from before the change, since the reply shows the hero in both states.
  auto before = Make<HeroAttributeBean>(hero);
  hero.heroId = recipe->heroID;
  hero.sourceId = Origins::StarRaised;
  owned.everOwned.insert(hero.heroId);
  UpdateHero(hero);
  return {.heroDetailedList = {before, Make<HeroAttributeBean>(hero)}};
}
}  // namespace

ON(HeronewCGMessage::CG_Hero_Up_Star, OwnedHeroes& owned, int32_t, std::vector<HeroUpStarBean> rises) {
  // All rises are examined before anything is paid, so a refusal here costs nothing.
  for (auto& rise : rises)
    if (int32_t why = WhyKept(owned, rise)) return Reply(GC_Hero_Up_Star_Msg{.feedback = why});
  std::vector<RewardSlot> prices;
  for (auto& rise : rises)
    if (auto recipe = formulaTemplateVODataCenter::GetTemplateVO(rise.id))
      prices.insert(prices.end(), recipe->materials.begin(), recipe->materials.end());
  if (!PayAll(prices)) return Reply(GC_Hero_Up_Star_Msg{.feedback = Refused::ItemMissing});
  GC_Hero_Up_Star_Msg told;
  for (auto& rise : rises) told.heroNewOldBeanList.push_back(Raise(owned, rise));
  Reply(told);
}
