/*
 * Answers whether a hero could get a level, a step, a star or an awakening now, from the hero's
 * server data, the static tables and what the player owns. Costs of levels and steps come from the
 * experience table, while stars and awakenings use up other heroes, so those checks also have to
 * decide which heroes are free and avoid counting one twice. GetWhyAway, GetWhyBusy and GetWhyKept
 * build on each other, each adding reasons to the one before; an empty text means no reason. The
 * red dot at the end asks IsToBeRaised for the player's heroes.
 */
#include "hero/hero_growth.h"

#include "hero/hero_places.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/purse.h"
#include "ui/red_points.h"

namespace HeroDataCenter {
using RoleDataCenter::Has;

RewardSlot LevelItem(const heroExpTemplateVO& cost) {
  // A level without an item id gives an empty slot, which HasAll still passes to Has.
  return cost.material.id > 0 ? RewardSlot{ItemKinds::NormalItem, cost.material.id, cost.material.count} : RewardSlot();
}

namespace {
bool HasAll(const heroExpTemplateVO& cost) {
  // The second material counts only when its kind, id and count are all set, which is what IsStep
  // tests.
  return Has(LevelItem(cost)) && (!IsStep(cost) || Has(cost.material2)) && Has({ItemKinds::Silver, 0, cost.spendMoney});
}
// Whether the hero may be used up as a material: not locked, and not away on some duty.
bool IsFree(const Ptr<HeroData>& hero) { return !hero->heroServerData->lockHero && GetWhyAway(*hero).empty(); }
// How many materials there are for places that take any hero of a star. Each kind of hero counts once, as a hero or as fragments,
// and the card that replaces a hero counts once too.
int CouldAwaken_GetNonredundantHeroCount(int star, const std::set<int>& named) {
  // Holds hero ids, not keys, so three copies of one hero add a single entry.
  std::set<int> kinds;
  for (auto& hero : GetHerosByStar(star))
    if (hero->heroTmpl->canresolve != 1 && CheckCanUpStar(*hero)) kinds.insert(hero->heroTmpl->heroID);
  for (auto& stack : heroes->heroDebrisDataList) {
    // A fragment id is the hero id times 100: 120300 belongs to hero 1203. FragmentsCouldAwaken
    // multiplies it back to find the stack.
    int hero = stack->heroDebrisServerData.heroFragmentId / 100;
    if (FragmentsCouldAwaken(hero) && GetHeroStarByHeroId(hero) == star) kinds.insert(hero);
  }
  // Done after both sources are collected, so that a named hero is removed whether it came in as a
  // hero or as fragments.
  std::erase_if(kinds, [&](int hero) { return named.contains(hero); });
  int card = GetGeneralCard(star);
  // With kinds 1203 and 1207, 1203 named and a card held, the result is 1 + 1 = 2.
  return static_cast<int>(std::ssize(kinds)) + (card > 0 && Has({ItemKinds::NormalItem, card, 1}));
}
}  // namespace

bool HasBetterEquip(const Ptr<EquipDataInfo>& worn, int position) {
  return std::ranges::any_of(BagDataCenter::GetEquipsInBagByPos(static_cast<EmEquipPosition>(position)), [&](auto& piece) {
    // An empty place makes any piece in the bag better. A piece of equal order is not.
    return !worn || piece->equipTemplateVO->equipOrder > worn->equipTemplateVO->equipOrder;
  });
}
bool HasStrongThing(const HeroData& hero, int position) {
  // Places listed in Others decide for themselves through canImprove; the rest are compared with
  // the bag.
  auto other = EquipSlotCtrl::Others().find(position);
  return other != EquipSlotCtrl::Others().end()
             ? other->second.canImprove(hero)
             : !BagDataCenter::GetStrongEquipsInHeroPosition(static_cast<EmEquipPosition>(position), hero.heroServerData->key)
                    .empty();
}
bool ChechHeroEquipMentRedPoint(int64_t heroKey) {
  // The end of iota is left out, so this covers positions 1 to 4.
  return std::ranges::any_of(std::views::iota(1, 5), [&](int position) {
    return HasBetterEquip(BagDataCenter::GetEquipsInHeroPosition(static_cast<EmEquipPosition>(position), heroKey), position);
  });
}
bool IsToBeRaised(const HeroData& hero) {
  using namespace CommonFormation;
  auto& told = *hero.heroServerData;
  // UIHeroInfoPanel::ShowPages tests the same three line-ups for its step dot. Change both
  // together, or the dots will disagree.
  bool isNeeded =
      std::ranges::any_of(std::array{PVPFormationTag_ArenaNewDefense, BattleFormationTag, PVPFormationTag_MineralDefense},
                          [&](auto* tag) { return IsInDefFormationByTarget(tag, told.key); });
  if (!isNeeded) return false;
  return CouldTakeStep(hero) || ChechHeroEquipMentRedPoint(told.key) || HasStrongArtifact(told.key);
}

bool CouldGrow(const HeroData& hero) {
  return CouldStrength(hero) || CouldTakeStep(hero) || CouldUpStar(hero) || CouldAwaken(hero);
}

bool CouldStrength(const HeroData& hero) {
  auto& told = *hero.heroServerData;
  auto cost = heroExpTemplateVODataCenter::GetTemplateVO(told.lv, true);
  // Levels that take a step are refused here; CouldTakeStep answers for them.
  if (!cost || IsStep(*cost) || told.lv >= GetHeroMaxLevel(told.heroId) || !HeroIsUpgrade(told.lv)) return false;
  // The pool has to cover only what the hero still lacks: with 500 needed and 200 gained, 300 in
  // the pool are enough. The hero must also be below the player's level.
  return told.lv < RoleDataCenter::Info().lv && RoleDataCenter::Resources().expPool >= cost->material.count - told.exp;
}
// Unlike CouldStrength, this accepts levels that take a step and doesn't look at the player's
// level. HasAll adds the second material where the level asks for it.
bool CouldLevelUp(const HeroData& hero) {
  auto& told = *hero.heroServerData;
  if (told.lv >= GetHeroMaxLevel(told.heroId) || !HeroIsUpgrade(told.lv)) return false;
  auto cost = heroExpTemplateVODataCenter::GetTemplateVO(told.lv, true);
  return cost && HasAll(*cost);
}
bool IsMaterialEnough(int itemType, int itemID, int needCount) {
  // A type below 1 stands for no material, so it is enough only if nothing is needed.
  return itemType < 1 ? needCount < 1 : Has({static_cast<EItemType>(itemType), itemID, needCount});
}
bool IsHeroTrained(const HeroData& hero) {
  return hero.heroServerData->lv > 1 || hero.heroTmpl->star > 0 || hero.heroServerData->exp > 0;
}
bool HeroCanSpecialLvUp(int heroLv) {
  // The null cost covers both a level that HeroIsUpgrade refuses and a level without a row.
  auto cost = HeroIsUpgrade(heroLv) ? heroExpTemplateVODataCenter::GetTemplateVO(heroLv, true) : nullptr;
  return cost && IsStep(*cost) && HasAll(*cost);
}
bool CouldTakeStep(const HeroData& hero) { return GetWhyHighest(hero).empty() && HeroCanSpecialLvUp(hero.heroServerData->lv); }
std::string GetWhyHighest(const HeroData& hero) {
  if (hero.heroServerData->lv < GetHeroMaxLevel(hero.heroTmpl->heroID)) return "";
  return hero.heroTmpl->canStar == 1 ? "HeroInfoPanel_canUpStar" : "HeroInfoPanel_canNotUpStar";
}

bool DoesHeroHasAwaken(const HeroTemplateVO& hero) { return hero.baseheroID != 0 && hero.reincarnationhero != 0; }
Row<GrowupAwakenVO> GetAwakening(const HeroTemplateVO& hero) {
  return DoesHeroHasAwaken(hero) ? GrowupAwakenVODataCenter::GetTemplateVO(hero.heroID) : nullptr;
}
HeroMaterial GetAwakenMaterial(const GrowupAwakenVO& awakening, size_t place) {
  int material = awakening.Material[place];
  constexpr int firstHero = 100;  // smaller numbers stand for any hero of a star
  enum { Red = 1, Gold = 2 };
  // Number 2 asks for star 50000, 1 for 40000 and any other number below 100 for 30000. From 100
  // on, the number is the hero's id itself.
  int star = material == Gold ? 50000 : material == Red ? 40000 : 30000;
  return material < firstHero ? HeroMaterial{.heroStar = star, .heroNum = 1} : HeroMaterial{.heroID = material, .heroNum = 1};
}
int GetGeneralCard(int star) {
  auto& rules = StaticDataCenter::GetConstVO()->hero;
  // The division drops the rest, so 40000 and 45000 both give grade 4. Grades other than 3, 4 and
  // 5 have no card.
  int grade = star / 10000;
  return grade == 3 ? rules.generalCardPurple : grade == 4 ? rules.generalCardRed : grade == 5 ? rules.generalCardGold : 0;
}
bool FragmentsCouldAwaken(int heroID) {
  auto stack = GetHeroDebrisDataByID(heroID * 100);
  // CouldCompound has already checked the row when canresolve is read.
  return stack && stack->CouldCompound() && stack->heroDebrisTmpl->canresolve != 1;
}
static bool HasFragmentsToSpare(int heroID) {
  auto stack = GetHeroDebrisDataByID(heroID * 100);
  // Stricter than FragmentsCouldAwaken: with synthesis 50 this needs at least 51 fragments.
  return stack && FragmentsCouldAwaken(heroID) && stack->heroDebrisServerData.count > stack->heroDebrisTmpl->synthesis;
}
bool CouldAwaken(const HeroData& hero) {
  constexpr int tooWeak = 20000;
  auto& row = *hero.heroTmpl;
  // A star of 20000 or less, or a hero without an awakening, leaves cost null and ends the check.
  auto cost = row.star > tooWeak ? GetAwakening(row) : nullptr;
  if (!cost || hero.heroServerData->stepLv < cost->stage) return false;
  std::map<int, int> anyHeroes;  // by their star
  // Starts with the hero's own id, so that its copies don't fill the places for any hero.
  std::set<int> named{row.heroID};
  for (size_t i = 0; i < cost->Material.size(); ++i) {
    auto material = GetAwakenMaterial(*cost, i);
    int id = material.heroID;
    if (!id) {
      ++anyHeroes[material.heroStar];
      continue;
    }
    named.insert(id);
    // A named place is met by spare fragments or by one free copy. IsFree refuses locked and sent
    // heroes but accepts one that defends, while the places for any hero also leave out defenders.
    if (!HasFragmentsToSpare(id) && std::ranges::none_of(GetHerosByHeroId(id), IsFree)) return false;
  }
  // Has to wait until the loop has filled named. Places of one star are checked together because
  // each kind fills only one: two places for star 40000 need two different kinds.
  return std::ranges::all_of(anyHeroes,
                             [&](auto& need) { return CouldAwaken_GetNonredundantHeroCount(need.first, named) >= need.second; });
}
Row<formulaTemplateVO> GetUpStarRecipe(const HeroTemplateVO& hero) {
  if (hero.canStar != 1) return nullptr;
  auto recipe = GetUpstarFormulaTempData(hero.nextStar);
  // The recipe of the next star goes first; the one found by main material and camp is only used
  // when that is missing.
  return recipe ? recipe : GetCompoundFormulaTempDataByMainMaterial(hero.heroID, hero.campType);
}
std::vector<HeroUpgradeInstruction> GetAllSkillText(int heroID, int star) {
  std::vector<HeroUpgradeInstruction> stars;
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroID);
  // For a hero with a row it is the base hero that must exist; a base id of 0 means there is none
  // to check.
  if (int missing = !row ? heroID : row->baseheroID; missing > 0 && !HeroTemplateVODataCenter::CheckHasID(missing)) {
    Log::Error(Str("hero template id = ", missing, " is not found"));
    return stars;
  }
  // The stars end just before the one where the hero awakens. With reincarnationstar1 = 6 and
  // maxStar = 10 the list runs from 1 to 5; with 0 it runs to 10.
  bool awakensBefore = row->reincarnationstar1 >= 1 && row->reincarnationstar1 - 1 < row->maxStar;
  for (int n = 1, last = awakensBefore ? row->reincarnationstar1 - 1 : row->maxStar; n <= last; ++n) {
    // The row's id joins hero and star: hero 1203 at star 4 is 120304. Stars without a row are
    // left out.
    auto brings = GrowupStarTemplateVODataCenter::GetTemplateVO(heroID * 100 + n);
    if (!brings) continue;
    using enum HeroUpgradeInstruction::Status;
    // At star 3, stars 1 to 3 are Reached, 4 is Next and the rest are Later.
    stars.push_back({row, brings, n <= star ? Reached : n == star + 1 ? Next : Later});
  }
  return stars;
}
bool IsMaterial(const HeroMaterial& material, const HeroTemplateVO& hero) {
  // Once a hero id is given, star and camp are not compared. Without one the star must match
  // exactly, and a heroType of 0 accepts every camp.
  return material.heroID ? hero.heroID == material.heroID
                         : hero.star == material.heroStar && (!material.heroType || hero.campType == material.heroType);
}
HeroList GetHerosFor(const HeroMaterial& material, const std::vector<int64_t>& ignoreKeys) {
  HeroList found;
  // ignoreKeys holds keys of single heroes, so other copies of the same hero are still found.
  for (auto& hero : GetAllHero())
    if (IsMaterial(material, *hero->heroTmpl) &&
        std::find(ignoreKeys.begin(), ignoreKeys.end(), hero->heroServerData->key) == ignoreKeys.end())
      found.push_back(hero);
  return found;
}
std::string GetWhyAway(const HeroData& hero) {
  auto& told = *hero.heroServerData;
  // A tavern quest is named first if both ids are set.
  return told.tavernQuestId > 0 ? "HeroCompoundPanel_taverning" : told.elegyAutoId > 0 ? "elegy_auto_error" : "";
}
std::string GetWhyBusy(const HeroData& hero) {
  if (auto away = GetWhyAway(hero); !away.empty()) return away;
  using namespace CommonFormation;
  int64_t key = hero.heroServerData->key;
  if (IsInDefFormationByTarget(PVPFormationTag_ArenaNewDefense, key)) return "HeroCompoundPanel_arenaDefending";
  return IsInMineralDefense(key) ? "HeroCompoundPanel_mineralDefending" : "";
}
std::string GetWhyKept(const HeroData& hero) {
  auto& told = *hero.heroServerData;
  // The first reason found is returned, so the lock hides the others. CheckCanUpStar needs all of
  // them to be absent.
  if (told.lockHero) return "HeroSystem_HeroLocked";
  using namespace CommonFormation;
  return IsInDefFormationByTarget(HangUpFormationTag, told.key) ? "Formation_HeroIsHangingUp" : GetWhyBusy(hero);
}
// Each material takes its heroes from those that the materials before it have left. Those that take any hero come last.
bool HasHelpers(const HeroData& hero, const formulaTemplateVO& recipe) {
  // The hero's own key is taken from the start, so that it can't serve as its own material.
  std::vector<int64_t> taken{hero.heroServerData->key};
  // The first entry is skipped, so the recipe must have at least one.
  std::vector materials(recipe.heroes.begin() + 1, recipe.heroes.end());
  // Named heroes come first, then those bound to a camp. Otherwise a place for any hero could take
  // the only copy of a hero that a later place names.
  std::ranges::stable_sort(materials, std::greater(), [](auto& one) { return std::pair(one.heroID > 0, one.heroType > 0); });
  for (auto& material : materials) {
    int missing = material.heroNum;
    // Locked and busy heroes are passed over, but GetWhyBusy doesn't report the hang-up line-up,
    // so a hero in it still counts here, unlike in CheckCanUpStar.
    for (auto& other : missing > 0 ? GetHerosFor(material, taken) : HeroList())
      if (missing > 0 && !other->heroServerData->lockHero && GetWhyBusy(*other).empty()) {
        // Hides the hero from the GetHerosFor calls of the materials that follow.
        taken.push_back(other->heroServerData->key);
        --missing;
      }
    if (missing > 0) return false;
  }
  return true;
}
bool CouldUpStar(const HeroData& hero) {
  auto& row = *hero.heroTmpl;
  // A hero whose canStar isn't 1 gets no recipe and so never reaches HasHelpers.
  auto recipe = row.canStar == 1 ? GetCompoundFormulaTempDataByMainMaterial(row.heroID, row.campType) : nullptr;
  return recipe && HasHelpers(hero, *recipe);
}

static const RedPointRule heroDot("MainCityHeroRedPoint",
                                  {EmDataType::HERO_DATA_LIST, EmDataType::EQUIP_IN_SLOT, EmDataType::ITEM_IN_SLOT,
                                   EmDataType::PLAYERINFO},
                                  [] {
                                    // One hero that passes is enough, and the search ends there.
                                    return std::ranges::any_of(GetAllHero(), [](auto& hero) { return IsToBeRaised(*hero); });
                                  },
                                  {.seenIn = UIPanelDefine::HeroPanel});
}  // namespace HeroDataCenter
