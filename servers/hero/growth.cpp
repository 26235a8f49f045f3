/*
 * Raises heroes level by level, previews such changes, locks heroes and enlarges the room for
 * them. Both level requests go through RaiseLevel, which tests the limits, takes the payment and
 * only then changes the hero. Levels paid from the pool of experience are noted in learnt, and
 * SpentOn hands that set on when the cost of a hero's levels is reckoned up.
 */
#include "gear/retrieve/retrieve_ways.h"
#include "hero/hero_growth.h"
#include "hero/hero_messages.h"
#include "hero/recruit/recruit_messages.h"
#include "player/role_records.h"
#include "servers/game.h"
#include "servers/guidance/tasks.h"
#include "servers/hero/heroes.h"
#include "servers/player/bag.h"
#include "servers/promises.h"
#include "servers/refused.h"

COMES_WITH(GC_Preview_HeroDetail_Msg, RecruitCGMessage::CG_Hero_Substitution_Info);

// Raising heroes, and the room for them.

namespace {
// True if the hero's next level requires higher levels of the player's eight highest heroes.
bool IsHeldBack(const HeroAttributeBean& hero) {
  constexpr size_t best = 8;
  auto rule = LevelConfineTemplateVODataCenter::GetTemplateVO(hero.lv + 1);
  std::vector<int32_t> levels;
  for (auto& one : Me().Get<OwnedHeroes>().heroes) levels.push_back(one.lv);
  std::ranges::sort(levels, std::greater());
  // The levels are sorted downwards, so this looks at the eighth, or at the lowest if there are
  // fewer. With levels 60, 55 and 40 and a minLevel of 45, the 40 holds the hero back. The list
  // has at least the hero himself, and without a rule nothing is required.
  return rule && levels[std::min(best, levels.size()) - 1] < rule->minLevel;
}
// The pool of experience pays for levels up to the player's own.
bool PayFromPool(HeroAttributeBean& hero, const heroExpTemplateVO& cost) {
  // Experience that the hero already has counts towards the price: if the level costs 500 and he
  // has 120, the pool pays 380.
  RewardSlot missing{ItemKinds::HeroExp, 0, std::max(0, cost.material.count - static_cast<int>(hero.exp))};
  // Pay stands last, so nothing is taken when the level has no such price or the hero has reached
  // the player's level.
  if (!cost.material || hero.lv >= Me().Get<RoleInfoBean>().lv || !Pay(missing)) return false;
  hero.exp = 0;
  // Notes the level that is being left, so this must run before the level rises: going from 30 to
  // 31 records 30.
  Me().Get<OwnedHeroes>().learnt[hero.key].insert(hero.lv);
  return true;
}
bool PayWithBooks(const heroExpTemplateVO& cost) {
  return PayAll(std::array<RewardSlot, 3>{{cost.material,
                                           HeroDataCenter::IsStep(cost) ? RewardSlot(cost.material2) : RewardSlot(),
                                           {ItemKinds::Silver, 0, cost.spendMoney}}});
}
void RaiseLevel(HeroAttributeBean& hero, bool isStep) {
  // The price is in the row of the present level, while IsHeldBack reads the row of the next one.
  auto cost = heroExpTemplateVODataCenter::GetTemplateVO(hero.lv, true);
  // A plain request at a step level does nothing, and neither does a step request at a plain
  // level, so steps can't be passed over.
  if (!cost || HeroDataCenter::IsStep(*cost) != isStep || hero.lv >= HeroDataCenter::GetHeroMaxLevel(hero.heroId)) return;
  if (IsHeldBack(hero)) throw std::runtime_error("the other heroes must rise first");
  // Steps are always paid with books. For other levels the books are tried only after the pool has
  // refused.
  if ((isStep || !PayFromPool(hero, *cost)) && !PayWithBooks(*cost))
    throw std::runtime_error("the player can't pay the hero's next level");
  ++hero.lv;
  // Adds 1 for a step and 0 otherwise.
  hero.stepLv += isStep;
  CountDeed(Deed::RaiseHero);
  UpdateHero(hero);
}
}  // namespace

Rewards SpentOn(const HeroAttributeBean& hero) {
  auto& learnt = Me().Get<OwnedHeroes>().learnt;
  auto own = learnt.find(hero.key);
  // For a hero without an entry the set is empty, which means that no level was paid from the
  // pool.
  return HeroDataCenter::SpentOnLevels(hero.lv, own == learnt.end() ? std::set<int32_t>() : own->second);
}

ON(HeronewCGMessage::CG_LevelUp_HeroInfo, OwnedHeroes& owned, int64_t key, int32_t) { RaiseLevel(owned.Find(key), false); }
ON(HeronewCGMessage::CG_UpStep_HeroInfo, OwnedHeroes& owned, int64_t key) { RaiseLevel(owned.Find(key), true); }

ON(HeronewCGMessage::CG_Preview_HeroDetail, OwnedHeroes& owned, int32_t type, int64_t key) {
  // This is a copy, so the preview can change level and form without touching the owned hero. It
  // keeps his key, and with it the player's bonuses.
  auto hero = owned.Find(key);
  if (type == 1) {
    ++hero.lv;
    ++hero.stepLv;
  }
  auto row = HeroTemplateVODataCenter::GetTemplateVO(hero.heroId);
  auto recipe = type == 2 && row ? HeroDataCenter::GetCompoundFormulaTempDataByMainMaterial(row->heroID, row->campType) : nullptr;
  if (recipe) hero.heroId = recipe->heroID;
  FollowTables(hero);
  Reply(GC_Preview_HeroDetail_Msg{.showHeroDetailedList = Make<HeroAttributeBean>(hero)});
}
ON(HeronewCGMessage::CG_Lock_Hero, OwnedHeroes& owned, int32_t lock, int64_t key) {
  auto& hero = owned.Find(key);
  hero.lockHero = lock == 1;
  Reply(GC_Lock_Hero_Msg{});
  UpdateHero(hero);
}

ON(HeronewCGMessage::CG_Hero_Bag_Dilatation, RoleInfoBean& info) {
  // The stored count is the number of added places, not of purchases, so Reached has to turn it
  // back into a row. With 5 places a purchase, the count after two purchases is 10.
  auto next = HeroBagNumTemplateVODataCenter::GetTemplateVO(HeroBagNumTemplateVO::Reached(info.heroBagDilatationCount) + 1);
  if (!next) return Reply(GC_Hero_Bag_Dilatation_Msg{.feedback = Refused::NothingLeft});
  if (!Pay({ItemKinds::Diamond, 0, next->price.count}))
    return Reply(GC_Hero_Bag_Dilatation_Msg{.feedback = Refused::TooFewDiamonds});
  info.heroBagDilatationCount += next->addBagNum;
  Reply(GC_Hero_Bag_Dilatation_Msg{.heroBagDilatationCount = info.heroBagDilatationCount});
}
