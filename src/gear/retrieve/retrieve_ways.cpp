/*
 * Builds the table that RetrieveWays() hands to the altar, where each row joins a lister of
 * candidates with a refusal, a test for spare things and a price. The listers turn the player's
 * heroes, gear and fragments into ItemInfo entries, note in heroType or equipType what stands in
 * the way, and sort them. The refusals and spare tests later read those same fields, so a lister
 * and the tests in its row have to agree on the marks. Apart from the table, the code works out
 * what a hero's reset gives back, a packed sort key for hero lists and the heroes named by the
 * line-up's fates.
 */
#include "gear/retrieve/retrieve_ways.h"

#include "core/format.h"
#include "core/localization.h"
#include "gear/artifact/artifact_data_center.h"
#include "gear/ornament/ornament_data_center.h"
#include "gear/retrieve/retrieve_data_center.h"
#include "gear/soul_gems/gem_data_center.h"
#include "hero/fates.h"
#include "hero/hero_item_info.h"
#include "hero/hero_queries.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/my_formation.h"
#include "hero/lineup/pvp_lineup.h"
#include "player/equip_refine.h"
#include "player/role_data_center.h"
#include "staticdata/gear/rebirth.h"
#include "staticdata/static_data_center.h"

using NorvikLocalization::Get;

// Adds up the rows below `lv`, since a row holds the price of going beyond its level: for a hero
// at level 3, rows 1 and 2 count and row 3 doesn't.
Rewards HeroDataCenter::SpentOnLevels(int lv, const std::set<int32_t>& learnt) {
  Rewards spent;
  for (auto* row : heroExpTemplateVODataCenter::Rows()) {
    if (row->lv >= lv) continue;
    // A learnt level gives back hero experience, as many as the row's first material counts, and
    // neither the second material nor silver.
    if (learnt.contains(row->lv)) {
      spent.AddItem(ItemKinds::HeroExp, ItemKinds::HeroExp, row->material.count);
      continue;
    }
    // Silver is wrapped as a third slot so that one loop handles all three costs; the rows may
    // leave any of them at 0.
    for (auto& cost :
         std::array<RewardSlot, 3>{row->material, row->material2, {ItemKinds::Silver, ItemKinds::Silver, row->spendMoney}})
      if (cost.count > 0) spent.AddItem(cost.kind, cost.id, cost.count);
  }
  return spent;
}
// Lists the hero first, then what it wears, then what its levels cost. An unknown key gives an
// empty list.
Rewards HeroDataCenter::GetHeroResetGain(int64_t heroKey) {
  auto hero = GetHeroDataByHeroKey(heroKey);
  if (!hero) return {};
  Rewards gain;
  gain.NewItem(ItemKinds::Hero, hero->heroTmpl->heroID, 1);
  for (auto& piece : BagDataCenter::GetEquipsOnHero(heroKey))
    if (piece) gain.NewItem(ItemKinds::EquipmentAndDebris, piece->equipBagInfo.equipId, 1);
  // The artifact goes in with a count of 0 and its grade as the quality. back() has to follow
  // NewItem directly, because it changes the entry that was just added; the gems below rely on the
  // same order.
  if (auto artifact = ArtifactDataCenter::GetArtifactOnHero(heroKey)) {
    gain.NewItem(ItemKinds::Artifact, artifact->artifactTempVO->artifactID, 0);
    gain.back().quality = artifact->artifactBagInfo.artifactGrade;
  }
  for (auto& [position, gem] : YuHunDataCenter::GetHeroYuHunDic(heroKey)) {
    gain.NewItem(ItemKinds::Yuhun, gem->serverData.yuhunCode, 1);
    gain.back().param = std::to_string(gem->serverData.yuhunKey);  // the gem's key, by which a tap finds its details
  }
  // No learnt levels are passed here, so each level counts with its materials and silver.
  for (auto& spent : SpentOnLevels(hero->heroServerData->lv)) gain.push_back(spent);
  return gain;
}

namespace {
// Sorted by `place`, the lowest first.
std::vector<ItemInfo> Sorted(std::vector<ItemInfo> items, auto place) {
  // Places are mostly tuples, so the first member that differs decides, and a negated member puts
  // the highest first. Entries with equal places keep the order in which they were found.
  std::stable_sort(items.begin(), items.end(), [&](auto& a, auto& b) { return place(a) < place(b); });
  return items;
}

// Starts from the general entry for the key and sets what the altar's tests read: grade is the
// template's star, and sortValue is the camp, by which HeroesToReset sorts.
ItemInfo EntryOf(const HeroData& hero) {
  auto& told = *hero.heroServerData;
  auto info = MUtils::MakeItemInfo(told.key);
  info.key = told.key;
  info.grade = hero.heroTmpl->star;
  info.isGoldPurpleHero = hero.heroTmpl->reincarnation == 1;
  info.sortValue = hero.heroTmpl->campType;
  info.heroType = told.lockHero ? ItemInfo::Locked : ItemInfo::HeroNone;  // stationed heroes can be given up too
  return info;
}
std::vector<ItemInfo> Heroes(int camp, auto test) {
  std::vector<ItemInfo> found;
  for (auto& hero : HeroDataCenter::GetHeroData(camp))
    if (test(*hero->heroServerData)) found.push_back(EntryOf(*hero));
  return found;
}
// A hero at level 1 has no levels to give back. The highest level comes first, then the lower
// camp, then the higher id: (-40, 2, -105) stands before (-40, 2, -101).
std::vector<ItemInfo> HeroesToReset(int camp) {
  return Sorted(Heroes(camp, [](auto& hero) { return hero.lv > 1; }),
                [](auto& one) { return std::tuple(-one.itemLv, one.sortValue, -one.itemId); });
}
// A canresolve of 1 marks a hero that can't be broken up. It replaces the Locked mark, so a locked
// hero of that kind is refused as unsplittable. The lowest levels come first.
std::vector<ItemInfo> HeroesToSplit(int camp) {
  auto heroes = Heroes(camp, [](auto&) { return true; });
  for (auto& one : heroes)
    if (HeroTemplateVODataCenter::GetTemplateVO(one.itemId, true)->canresolve == 1) one.heroType = ItemInfo::UnSplit;
  return Sorted(std::move(heroes), [](auto& one) { return std::tuple(one.itemLv, -one.itemId); });
}
std::vector<ItemInfo> HeroesToRebear(int camp) {
  auto heroes = Heroes(camp, [](auto& hero) { return hero.lv > 1 || hero.stepLv != 0; });
  for (auto& one : heroes) {  // being stationed or in the line-up matters here, and being locked doesn't
    bool isStationed = HeroDataCenter::GetHeroDataByHeroKey(one.key)->heroServerData->stationedWaveId != 0;
    // Formation wins if both are true. This replaces the mark set by EntryOf, and has to happen
    // before the sorting, which looks at heroType first.
    one.heroType = ArenaDataCenter::IsHeroInFormation(one.key) ? ItemInfo::Formation
                   : isStationed                               ? ItemInfo::Stationed
                                                               : ItemInfo::HeroNone;
  }
  return Sorted(std::move(heroes),
                [](auto& one) { return std::tuple(one.heroType, one.grade, one.isGoldPurpleHero, one.itemId, one.itemLv); });
}
// The first reason found is the one shown: a tavern quest, then the mark from the lister, and only
// for a hero without such a mark the three defence line-ups, in the order of the table.
std::string HeroRefusal(const ItemInfo& item) {
  if (item.tavernQuestId > 0) return Get("TavernQuestResolveTips");
  switch (item.heroType) {
    case ItemInfo::Formation:
      return Get("Retreve_pvphero_prompt");
    case ItemInfo::Stationed:
      return Get("Retreve_pvestation_prompt");
    case ItemInfo::UnSplit:
      return Get("Retreve_unsplithero_prompt");
    case ItemInfo::Locked:
      return Get("HeroSystem_HeroLocked");
    default: {
      using namespace CommonFormation;
      constexpr std::pair<const char*, const char*> defences[] = {
          {PVPFormationTag_ArenaNewDefense, "RetrieveHeroPanel_arenaDefending"},
          {PVPFormationTag_MineralDefense, "RetrieveHeroPanel_mineralDefending"},
          {AllStarFormationTag, "RetrieveHeroPanel_allStarFormation"}};
      for (auto& [tag, why] : defences)
        if (IsInDefFormationByTarget(tag, item.key)) return Get(why);
      return "";
    }
  }
}
// Knows just the two marks that HeroesToRebear sets, so a tavern quest or a place in a defence
// line-up doesn't matter for rebirth.
std::string HeroRebirthRefusal(const ItemInfo& item) {
  return item.heroType == ItemInfo::Formation   ? Get("Retreve_pvphero_prompt_reborn")
         : item.heroType == ItemInfo::Stationed ? Get("Retreve_pvestation_prompt_reborn")
                                                : "";
}
// Adds the elegy check to HeroRefusal for breaking up; a reset goes without it. The hero isn't
// looked up during a tavern quest, so that the quest's text comes first.
std::string SplitRefusal(const ItemInfo& item) {
  auto hero = item.tavernQuestId > 0 ? nullptr : HeroDataCenter::GetHeroDataByHeroKey(item.key);
  if (hero && hero->heroServerData->elegyAutoId > 0) return Get("elegy_auto_error");
  return HeroRefusal(item);
}
// The star limit itself is excluded here, while IsCommonHero includes its own: there a grade of
// 30000 still passes and 30001 doesn't.
bool IsLowlyHero(const ItemInfo& item) {
  return item.grade < StaticDataCenter::GetConstVO()->hero.resolveHeroStar && HeroRefusal(item).empty();
}
bool IsSpareHero(const ItemInfo& item) { return IsLowlyHero(item) && SplitRefusal(item).empty(); }
bool IsCommonHero(const ItemInfo& item) {
  constexpr int threeStars = 30000;
  return item.grade <= threeStars && item.heroType == ItemInfo::HeroNone;
}

// equipType tells whether a hero wears the piece, and the refusals and spare tests below rely on
// it. heroKey goes along because the key alone may not tell equal pieces apart.
ItemInfo EntryOf(const EquipDataInfo& piece) {
  auto& told = piece.equipBagInfo;
  return {.key = told.key,
          .itemType = ItemKinds::EquipmentAndDebris,
          .itemId = told.equipId,
          .count = 1,
          .itemLv = told.lv,
          .grade = piece.equipTemplateVO->grade,
          .equipType = piece.IsWorn() ? ItemInfo::Equip : ItemInfo::EquipNone,
          .heroKey = told.heroKey};
}
// Whether it is worn decides a piece's place first, then grade, gold, refinement and level. A
// piece without a template row counts as not gold.
std::vector<ItemInfo> Pieces(auto test) {
  std::vector<ItemInfo> found;
  for (auto& piece : BagDataCenter::GetEquipsInBag())
    if (test(piece->equipBagInfo)) found.push_back(EntryOf(*piece));
  return Sorted(std::move(found), [](auto& one) {
    auto row = EquipTemplateVODataCenter::GetTemplateVO(one.itemId, true);
    return std::tuple(one.equipType, one.grade, row ? row->isGold : 0, BagDataCenter::GetEquipRefineLev(one.key), one.itemLv);
  });
}
// The camp is ignored, as only heroes and fragments have one; the parameter is there to fit
// RetrieveWay::candidates.
std::vector<ItemInfo> PiecesToSplit(int) {
  return Pieces([](auto&) { return true; });
}
// Offers only pieces with something to undo: a level above 0 or a refinement.
std::vector<ItemInfo> PiecesToRebear(int) {
  return Pieces([](auto& piece) { return piece.lv > 0 || BagDataCenter::IsEquipRefine(piece.key); });
}
std::string WornRefusal(const ItemInfo& item) { return item.equipType ? Get("BagEquipCanNotSplit") : ""; }
// Only worn things are refused, and equipType also tells which text fits, since pieces and
// ornaments share this function.
std::string WornRebirthRefusal(const ItemInfo& item) {
  if (!item.equipType) return "";
  bool isOrnament = item.equipType == ItemInfo::Ornament;
  return Get(isOrnament ? "Retreve_ornamentHasHero_prompt_reborn" : "Retreve_equipHasHero_prompt_reborn", "");
}
bool IsSparePiece(const ItemInfo& item) { return item.grade <= 3 && !item.equipType; }
bool IsFreePiece(const ItemInfo& item) { return !item.equipType; }

// Camp 0 lists every stack that has a template row; otherwise the row's camp has to match.
std::vector<ItemInfo> Fragments(int camp) {
  std::vector<ItemInfo> found;
  for (auto& stack : HeroDataCenter::GetHeroDebrisData()) {
    auto row = stack->heroDebrisTmpl;
    if (!row || (camp != 0 && row->campType != camp)) continue;
    auto& told = stack->heroDebrisServerData;
    // Dropping the last two digits of the fragment's id gives the hero's id, as 123405 / 100 =
    // 1234. If no such hero is found, the stack just counts as not gold-purple.
    auto hero = HeroTemplateVODataCenter::GetTemplateVO(told.heroFragmentId / 100);
    // count is the amount picked for splitting so far, and maxCount is what the player owns.
    found.push_back({.key = told.key,
                     .itemType = row->herocampType != 0 ? ItemKinds::HeroDebrisNotSingle : ItemKinds::HeroDebris,
                     .itemId = told.heroFragmentId,
                     .count = RetrieveDataCenter::GetCountFromSplitListById(told.heroFragmentId),
                     .maxCount = told.count,
                     .grade = row->star,
                     .isGoldPurpleHero = hero && hero->reincarnation == 1,
                     .heroType = row->canresolve == 1 ? ItemInfo::UnSplit : ItemInfo::HeroNone});
  }
  // Stacks are grouped by whether they can be split and by gold-purple, and the largest stack
  // comes first within a group.
  return Sorted(std::move(found), [](auto& one) { return std::tuple(one.heroType, one.isGoldPurpleHero, -one.maxCount); });
}
std::string FragmentRefusal(const ItemInfo& item) {
  return item.heroType == ItemInfo::UnSplit ? Get("Retreve_unsplithero_prompt") : "";
}
// Takes ornaments with a level or refinement of at least 1. sortValue holds the refinement here,
// not a camp as it does for heroes.
std::vector<ItemInfo> OrnamentsToRebear(int) {
  std::vector<ItemInfo> found;
  for (auto& ornament : OrnamentDataCenter::GetShiPingsInBagExcludeExp()) {
    auto& told = ornament->OrnamentBagInfo;
    if (told.lv >= 1 || told.refinelv >= 1)
      found.push_back({.key = told.key,
                       .itemType = ItemKinds::ornaments,
                       .itemId = told.itemId,
                       .count = 1,
                       .itemLv = told.lv,
                       .sortValue = told.refinelv,
                       .grade = ornament->ornamentsTempVO->grade,
                       .equipType = ornament->IsWorn() ? ItemInfo::Ornament : ItemInfo::EquipNone,
                       .heroKey = told.heroKey});
  }
  return Sorted(std::move(found), [](auto& one) { return std::tuple(one.equipType, one.grade, one.sortValue, one.itemLv); });
}
bool IsNever(const ItemInfo&) { return false; }  // the player has to say how many fragments

int Free(const ItemInfo&) { return 0; }
// The price is the same for every hero, whatever its level.
int ResetCost(const ItemInfo&) { return StaticDataCenter::GetConstVO()->hero.resetHeroConsume; }
// The template argument picks the column of the row for the item's grade, so heroes and gear share
// the lookup. A grade without a row costs 0.
template <int ResolveTemplateVO::*diamonds>
int RebirthCost(const ItemInfo& item) {
  auto row = ResolveTemplateVODataCenter::GetTemplateVO(item.grade, true);
  return row ? (*row).*diamonds : 0;
}
}  // namespace

// Packs the fields so that comparing two numbers compares heroType first, then star,
// reincarnation, id and level. Level 5 and id 3 alone give 5 + 3 * 1024 = 3077. Each field has to
// fit below the next: level under 1024, id under 2^20, reincarnation under 4, star under 2^18; a
// larger value would run into its neighbour's bits.
int64_t GetHeroSortValue(const HeroTemplateVO& row, const ItemInfo& entry) {
  return entry.itemLv | int64_t{row.heroID} << 10 | int64_t{row.reincarnation} << 30 | int64_t{row.star} << 32 |
         int64_t{entry.heroType} << 50;
}
// Line-up posts whose hero isn't found are skipped. An id named by several heroes appears several
// times.
std::vector<int> GetPvpStoryHeroList() {
  std::vector<int> named;
  for (auto& post : RoleDataCenter::role->pvpRoleHeroList)
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(post.heroKey))
      for (int id : HeroDataCenter::GetHeroStoryList(hero->heroTmpl->heroID)) named.push_back(id);
  return named;
}

const std::vector<RetrieveWay>& RetrieveWays() {
  using enum ERetrieveType;
  using enum ERetrieveItemType;
  // The panel picks a row by the index of its tab, so changing the order changes what an index
  // means to whoever opens the panel. `most` can't go above 6, the number of places there. Reset
  // and rebirth are both Rebron; only isReset tells them apart. Ornaments pay the same price as
  // equipment of their grade.
  static const std::vector<RetrieveWay> ways{
      {"Retrieve_Tab_Reset", Rebron, Hero, 1, "RetrieveHeroResetShow", "RetrieveHeroResetHelp", "RetrieveNoPurpleHero",
       "RetrieveHeroUseEmpty", HeroesToReset, HeroRefusal, IsLowlyHero, ResetCost, true},
      {"Retrieve_Tab_Split", Split, Hero, 6, "RetrieveHeroSplitShow", "RetrieveHeroSplitHelp", "RetrieveNoPurpleHero",
       "RetrieveHeroUseEmpty", HeroesToSplit, SplitRefusal, IsSpareHero, Free},
      {"Retrieve_Tab_Fragments", Split, Hero, 6, "RetrieveFragmentSplitShow", "RetrieveFragmentSplitHelp",
       "RetrieveFragmentChoose", "RetrieveFragmentChoose", Fragments, FragmentRefusal, IsNever, Free},
      {"Retrieve_Tab_Rebirth", Rebron, Hero, 1, "RetrieveHeroRebornShow", "RetrieveHeroRebronHelp", "RetrieveNoPowerHero",
       "RetrieveHeroUseEmpty", HeroesToRebear, HeroRebirthRefusal, IsCommonHero, RebirthCost<&ResolveTemplateVO::heroRebirth>},
      {"Retrieve_Tab_EquipSplit", Split, Equip, 6, "RetrieveEquipSplitShow", "RetrieveEquipSplitHelp", "RetrieveNoPurpleEquip",
       "RetrieveEquipUseEmpty", PiecesToSplit, WornRefusal, IsSparePiece, Free},
      {"Retrieve_Tab_EquipRebirth", Rebron, Equip, 1, "RetrieveEquipRebornShow", "RetrieveEquipRebronHelp",
       "RetrieveNoPowerEquip", "RetrieveEquipUseEmpty", PiecesToRebear, WornRebirthRefusal, IsFreePiece,
       RebirthCost<&ResolveTemplateVO::equipRebirth>},
      {"Retrieve_Tab_OrnamentRebirth", Rebron, Ornament, 1, "RetrieveOrnamentRebornShow", "RetrieveOrnamentRebronHelp",
       "RetrieveNoPowerOrnament", "RetrieveEquipUseEmpty", OrnamentsToRebear, WornRebirthRefusal, IsFreePiece,
       RebirthCost<&ResolveTemplateVO::equipRebirth>}};
  return ways;
}
