/*
 * Checks an awakening request against the static tables, collects its price, and then either
 * previews the refund or carries out the exchange. The handler at the end drives everything:
 * Strongest finds the hero who changes, Dispensable finds one victim for each hero material, and
 * AddSpent sums up what went into the victims' levels. Up to the preview the player's data is only
 * read. After that the order is payment, removal of the victims, refund, and last the change of
 * form.
 */
#include "hero/hero_growth.h"
#include "hero/hero_messages.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"
#include "servers/hero/lineups.h"

// Awakening heroes. The request names heroes by their form. Of several equal ones the strongest awakens. The weakest are used up,
// those in line-ups last; locked or absent heroes aren't used.

namespace {
bool IsInLineUp(int64_t key) {
  return std::ranges::any_of(Me().Get<LineUps>().heroes,
                             [key](auto& lineup) { return std::ranges::count(lineup.second, key) > 0; });
}
HeroAttributeBean& Strongest(OwnedHeroes& owned, int heroId) {
  HeroAttributeBean* best = nullptr;
  // Only a strictly higher level replaces the choice, so with levels 40, 90 and 90 the first of
  // the two 90s awakens.
  for (auto& hero : owned.heroes)
    if (hero.heroId == heroId && (!best || hero.lv > best->lv)) best = &hero;
  return best ? *best : throw std::invalid_argument("the player has no such hero");
}
HeroAttributeBean& Dispensable(OwnedHeroes& owned, int heroId, const std::set<int64_t>& taken) {
  HeroAttributeBean* best = nullptr;
  // Pairs compare the line-up flag first and the level second. A level 80 hero outside every
  // line-up (false, 80) is worth less than a level 1 hero in one (true, 1), and is given first.
  auto worth = [](const HeroAttributeBean& hero) { return std::pair(IsInLineUp(hero.key), hero.lv); };
  for (auto& hero : owned.heroes) {
    if (hero.heroId != heroId || taken.contains(hero.key) || hero.lockHero || IsAway(hero)) continue;
    if (!best || worth(hero) < worth(*best)) best = &hero;
  }
  return best ? *best : throw std::invalid_argument("the player has no hero to give for it");
}
// Adds the items that were spent on the hero's levels.
void AddSpent(const HeroAttributeBean& hero, std::map<int, int>& items) {
  // Rewards of other kinds are left out of the sum and so aren't refunded.
  for (auto& spent : SpentOn(hero))
    if (spent.rewardKind == ItemKinds::NormalItem) items[spent.rewardId] += static_cast<int>(spent.rewardCount);
}
}  // namespace

ON(HeronewCGMessage::CG_Awaken_Hero, OwnedHeroes& owned, int32_t heroId, uint8_t type, std::vector<AwakenConsumeBase> given) {
  enum { Hero = 1, Fragments = 2, Item = 3 };
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  auto awakening = row ? HeroDataCenter::GetAwakening(*row) : nullptr;
  // Keeps the key and not the reference, because UseUp erases from the same vector and would shift
  // the heroes behind it.
  auto key = Strongest(owned, heroId).key;
  if (!awakening || owned.Find(key).stepLv < awakening->stage || given.size() != awakening->Material.size())
    throw std::invalid_argument("this hero can't awaken so");

  // Holds the awakening hero and each victim picked so far, so that no hero pays twice.
  std::set<int64_t> used{key};
  std::vector<RewardSlot> prices;
  std::map<int, int> items;
  for (size_t i = 0; i < given.size(); ++i) {
    bool isHero = given[i].ConsumptionType == Hero;
    // A fragment's id is its hero's id times one hundred: fragment 1204500 stands for hero 12045,
    // whose form is then checked like that of a real hero.
    int id = isHero ? given[i].Id : given[i].Id / 100;
    auto material = HeroDataCenter::GetAwakenMaterial(*awakening, i);
    if (given[i].ConsumptionType == Item) {
      // An item can only replace a material that names no particular hero, and it must be the
      // general card for that star.
      if (material.heroID != 0 || given[i].Id != HeroDataCenter::GetGeneralCard(material.heroStar))
        throw std::invalid_argument("nothing stands in here");
      prices.push_back({ItemKinds::NormalItem, given[i].Id, 1});
      continue;
    }
    auto form = HeroTemplateVODataCenter::GetTemplateVO(id, true);
    if (!form || !HeroDataCenter::IsMaterial(material, *form))
      throw std::invalid_argument("the awakening doesn't take this hero");
    if (isHero && form->canresolve == 1) throw std::invalid_argument("this hero stays");
    if (isHero) {
      auto& hero = Dispensable(owned, id, used);
      used.insert(hero.key);
      AddSpent(hero, items);
    } else if (auto stack = HeroFragmentTemplateVODataCenter::GetTemplateVO(given[i].Id, true)) {
      if (stack->canresolve == 1) throw std::invalid_argument("these fragments stay");
      prices.push_back({ItemKinds::HeroDebris, given[i].Id, stack->synthesis});
    }
  }
  std::vector<Ptr<RewardData>> back;  // half of these items is returned
  // The half is taken from the sum over all victims and rounded up: 5 items return 3, and two
  // victims with 1 each return 1 together.
  for (auto& [id, count] : items) back.push_back(Make<RewardData>(RewardData{ItemKinds::NormalItem, id, (count + 1) / 2}));
  if (type == 0) return Reply(GC_Awaken_Hero_Show_Reward_Msg{.ItemData = back});

  for (auto& price : prices)
    if (!Pay(price)) throw std::runtime_error("the player hasn't that many of them");
  // The awakening hero was in the set only to keep Dispensable away from him. Left in, he would be
  // removed with the victims.
  used.erase(key);
  UseUp(used);
  for (auto& reward : back) Give({ItemKinds::NormalItem, reward->rewardId, static_cast<int>(reward->rewardCount)});
  auto& hero = owned.Find(key);
  hero.heroId = row->reincarnationhero;
  // UpdateHero doesn't record the new form as owned, so that happens here.
  owned.everOwned.insert(hero.heroId);
  UpdateHero(hero);
  Reply(GC_Awaken_Hero_Msg{.ItemData = back});
}
