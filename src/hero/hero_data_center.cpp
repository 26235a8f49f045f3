/*
 * Holds the player's heroes, merges the server's messages into them and answers queries about
 * them. Handlers that change levels, power or membership finish the lists with Arrange, which
 * rebuilds the power order and the eight highest levels. Known heroes are overwritten in place, so
 * both lists, which point to the same objects, show the new state. Most lookups walk the list in
 * its power order, so the first match is the strongest. The rest of the code derives limits,
 * models and power from the static tables.
 */
#include "hero/hero_data_center.h"

#include "hero/hero_notes.h"
#include "hero/hero_queries.h"
#include "hero/rebirth.h"
#include "player/where.h"
#include "staticdata/battle/skills.h"
#include "staticdata/static_data_center.h"
#include "ui/item_info.h"

Ptr<HeroData> HeroData::Of(Ptr<HeroAttributeBean> hero) {
  // The row is looked up before the bean is moved away.
  auto row = StaticDataCenter::GetHeroTemplate(hero->heroId);
  return row ? Make<HeroData>(HeroData{row, std::move(hero)}) : nullptr;
}

namespace HeroDataCenter {
PerPlayer<HeroState> heroes;
PerPlayer<HeroRebirth> rebirth;

namespace {
Ptr<HeroData> First(auto&& test) {
  auto found = std::find_if(GetAllHero().begin(), GetAllHero().end(), [&](auto& hero) { return test(*hero); });
  return found == GetAllHero().end() ? nullptr : *found;
}

// Has to run after each change of level, power or membership, as IsInBeforeEight and the lookups
// rely on both orders.
void Arrange() {
  auto& highest = heroes->beforeEightHeroDataLists = heroes->heroDataList;
  // With fewer than eight heroes the end of the list is taken, so the sort stays in range and the
  // erase removes nothing.
  auto eight = highest.begin() + std::min<ptrdiff_t>(8, std::ssize(highest));
  std::partial_sort(highest.begin(), eight, highest.end(),
                    [](auto& a, auto& b) { return Before(HeroListSortType::SortByLevel, *a, *b); });
  highest.erase(eight, highest.end());
  Sort(heroes->heroDataList, HeroListSortType::SortByPower);
}

// The values by which an order sorts. The first that differs decides, and the higher one comes first.
auto SortKeys(HeroListSortType order, const HeroData& hero) {
  auto& told = *hero.heroServerData;
  using Keys = std::array<int64_t, 4>;
  // Places not filled are 0 and compare equal. By level, {50, 900, ...} comes before {50, 800,
  // ...}. The order by id is descending too, and SortByNone falls to the default.
  switch (order) {
    case HeroListSortType::SortByPower:
      return Keys{told.fightPower, told.getTime};
    case HeroListSortType::SortByLevel:
      return Keys{told.lv, told.fightPower, told.getTime};
    case HeroListSortType::SortByStar:
      return Keys{hero.heroTmpl->star, told.fightPower, told.getTime};
    case HeroListSortType::SortByTime:
      return Keys{told.getTime};
    case HeroListSortType::SortById:
      return Keys{hero.heroTmpl->heroID};
    default:
      return Keys{hero.heroTmpl->star, told.fightPower, hero.heroTmpl->heroID};
  }
}
}  // namespace

// The comparison is strict, as the standard sorts demand: for equal keys neither hero comes before
// the other, and Sort then keeps their previous order.
bool Before(HeroListSortType order, const HeroData& a, const HeroData& b) { return SortKeys(order, a) > SortKeys(order, b); }
void Sort(HeroList& list, HeroListSortType order) {
  std::stable_sort(list.begin(), list.end(), [&](auto& a, auto& b) { return Before(order, *a, *b); });
}

std::vector<HeroSkill> SkillsOfLevel(const HeroAttributeBean& hero) {
  std::vector<HeroSkill> open;
  auto row = HeroSkillTemplateVODataCenter::GetTemplateVO(hero.heroId, true);
  for (size_t i = 0; row && i < row->skill.size(); ++i) {
    int first = row->skill[i];
    auto levels = first > 0 ? SkillUpTemplateVODataCenter::GetTemplateVO(first, true) : nullptr;
    // A skill without a row of levels counts as open. The table holds the first skill of a line,
    // from which the one for the hero's level is found.
    if (first > 0 && (!levels || levels->IsOpenAt(hero.lv)))
      open.push_back({.key = hero.key, .skillId = GetSkillIDByHeroLv(first, hero.lv)});
  }
  return open;
}
std::tuple<int, int64_t, int, int64_t> StortHeroByHeroList(const HeroTemplateVO& row, const HeroAttributeBean& hero) {
  // Tuples compare upwards, so negated values put the higher first: {-5, -900} comes before {-5,
  // -800}. The hero id alone sorts upwards, and the larger key wins a full tie.
  return {-row.star, -hero.fightPower, row.heroID, -hero.key};
}

void OnHeroDetailedListReceived(const GC_HeroDetailedList_Show_Msg& message) {
  // Points to the heroes themselves, not to places in the list, so the pointers stay good when
  // heroDataList grows.
  std::unordered_map<int64_t, HeroData*> held;
  std::vector<std::pair<Ptr<HeroAttributeBean>, Ptr<HeroAttributeBean>>> changed;
  HeroList gained;
  for (auto& hero : GetAllHero()) held[hero->heroServerData->key] = hero.get();
  for (auto& told : message.showHeroDetailedList) {
    auto fresh = HeroData::Of(told);
    if (!fresh) continue;
    bool isComposed = IsComposed();
    // An unknown key creates an empty entry, which is filled below through this reference. A key
    // that comes twice in one message therefore updates the hero instead of adding it again.
    auto& hero = held[told->key];
    if (!hero) {
      hero = heroes->heroDataList.emplace_back(fresh).get();
      Log::Info(Str("New Hero Source: ", told->sourceId));
      // The first list after a start and composed heroes aren't presented from here.
      if (!message.isInit && !isComposed) gained.push_back(fresh);
    } else if (told->lv >= hero->heroServerData->lv || rebirth->Has(told->key)) {  // otherwise it is an old state that came late
      // The old bean is kept before the hero is overwritten, since OnHeroChanged needs both
      // states. A held level of 30 rejects a message with 28 unless rebirth has the key.
      changed.emplace_back(hero->heroServerData, told);
      *hero = *fresh;
    }
  }
  // Comes before the calls below, so that they find the lists in their new order.
  Arrange();
  for (auto& [before, after] : changed) OnHeroChanged(before, after);
  for (auto& hero : gained) {
    OnHeroCompouned(hero);
    heroes->everOwned.insert(hero->heroServerData->heroId);  // of several equal heroes only the first is new
  }
  // Adds the remaining forms, such as those of changed or composed heroes. Done before the loop
  // above, it would make every gained hero look as if it had been owned already.
  for (auto& told : message.showHeroDetailedList) heroes->everOwned.insert(told->heroId);
}
// The keys are gathered first, so one pass removes them all. Arrange then lets the next hero move
// up among the eight. The forms stay in everOwned.
void OnHeroDecomposeListReceived(const GC_HeroDecomposeList_Msg& message) {
  std::set<int64_t> gone;
  for (auto& hero : message.heroDecomposeList) gone.insert(hero.key);
  std::erase_if(heroes->heroDataList, [&](auto& hero) { return gone.contains(hero->heroServerData->key); });
  Arrange();
}

// Unlike the detailed list, this takes a lower level without asking rebirth, adds no unknown
// heroes and doesn't call OnHeroChanged.
void OnHeroResetListReceived(const GC_Hero_reset_Msg& message) {
  for (auto& told : message.showHeroDetailedList)
    if (auto hero = GetHeroDataByHeroKey(told->key), fresh = HeroData::Of(told); hero && fresh) *hero = *fresh;
  Arrange();
}
void OnHeroSkillDataReceived(const GC_HeroSkill_Show_Msg& message) {
  // No sort order uses the skills, so Arrange isn't needed.
  if (auto hero = GetHeroDataByHeroKey(message.heroKey)) hero->heroServerData->heroSkillList = message.heroSkillList;
}
void OnReceiveHeroWearSkinData(const GC_Wear_Skin_Msg& message) {
  auto hero = GetHeroDataByHeroKey(message.key);
  if (!hero) return;
  auto& skins = hero->heroServerData->skinList;
  if (std::none_of(skins.begin(), skins.end(), [&](auto& skin) { return skin.skinId == message.skinId; }))
    skins.push_back({.skinId = message.skinId});
  // Just one skin may be worn, so the others are taken off in the same pass. The skin was added
  // above if the hero didn't have it yet.
  for (auto& skin : skins) skin.status = skin.skinId == message.skinId;
}

HeroList GetHeroData(int camp) {
  return camp < 1 ? GetAllHero() : Where(GetAllHero(), [&](auto& hero) { return hero.heroTmpl->campType == camp; });
}
std::vector<int64_t> KeysOf(const std::function<bool(const HeroData&)>& test) {
  std::vector<int64_t> keys;
  for (auto& hero : GetAllHero())
    if (test(*hero)) keys.push_back(hero->heroServerData->key);
  return keys;
}
// The index is a place in the power order and may mean another hero after the next Arrange.
Ptr<HeroData> GetHeroDataByIndex(int index) {
  return index >= 0 && index < std::ssize(GetAllHero()) ? GetAllHero()[static_cast<size_t>(index)] : nullptr;
}
int IsLock(const HeroData& hero) { return hero.heroServerData->lockHero == 1 ? ItemInfo::Locked : 0; }
Ptr<HeroData> GetHeroDataByHeroKey(int64_t heroKey) {
  return First([&](auto& hero) { return hero.heroServerData->key == heroKey; });
}
Ptr<HeroData> GetHeroDataByHeroId(int heroId) {
  return First([&](auto& hero) { return hero.heroTmpl->heroID == heroId; });
}
HeroList GetHerosByHeroId(int heroId) {
  return Where(GetAllHero(), [&](auto& hero) { return hero.heroTmpl->heroID == heroId; });
}
HeroList GetHerosByBaseHeroId(int baseHeroId) {
  return Where(GetAllHero(), [&](auto& hero) { return hero.heroTmpl->baseheroID == baseHeroId; });
}
HeroList GetHerosByStar(int star) {
  return Where(GetAllHero(), [&](auto& hero) { return hero.heroTmpl->star == star; });
}
static bool IsIgnored(const HeroData& hero, const std::vector<int64_t>& ignoreKeys) {
  return std::ranges::count(ignoreKeys, hero.heroServerData->key) > 0;
}
int GetHeroCountByHeroId(int heroId, const std::vector<int64_t>& ignoreKeys) {
  return static_cast<int>(
      std::ranges::count_if(GetHerosByHeroId(heroId), [&](auto& hero) { return !IsIgnored(*hero, ignoreKeys); }));
}
int GetHeroCountByStar(int heroStar, const std::vector<int64_t>& ignoreKeys) {
  return static_cast<int>(
      std::ranges::count_if(GetHerosByStar(heroStar), [&](auto& hero) { return !IsIgnored(*hero, ignoreKeys); }));
}
std::vector<int64_t> GetHeroCountByCampAndStar(int heroCamp, int heroStar, int needNum, const std::vector<int64_t>& ignoreKeys) {
  std::vector<int64_t> keys;
  for (auto& hero : GetHerosByStar(heroStar)) {
    // needNum limits the answer only when a camp is given; for camp 0 all heroes of the star come
    // back. The strongest are taken first, and there may be fewer than needed.
    if (heroCamp != 0 && std::ssize(keys) >= needNum) break;
    if ((heroCamp == 0 || hero->heroTmpl->campType == heroCamp) && !IsIgnored(*hero, ignoreKeys))
      keys.push_back(hero->heroServerData->key);
  }
  return keys;
}
bool HasHeroAboveStarAndIsLegendary(int star) {
  constexpr int legendary = 3;
  return First([&](auto& hero) { return hero.heroTmpl->star >= star && hero.heroTmpl->heroQuality == legendary; }) != nullptr;
}
Ptr<HeroData> GetHighestStarHeroDataByBaseID(int baseHeroID) {
  auto forms = GetHerosByBaseHeroId(baseHeroID);
  auto highest =
      std::max_element(forms.begin(), forms.end(), [](auto& a, auto& b) { return a->heroTmpl->star < b->heroTmpl->star; });
  return highest == forms.end() ? nullptr : *highest;
}
// Whether the player owns the hero in any of its forms. A hero that rose to a new star counts as the same one.
bool IsHeroOwned_Reincarnation(int heroID) {
  auto forms = GetReincarnationList(heroID);
  // The first form serves as a hero id and then as a base id, which also finds heroes that have
  // risen to another form.
  return !forms.empty() && (GetHeroDataByHeroId(forms[0]) || !GetHerosByBaseHeroId(forms[0]).empty());
}

int IsInBeforeEight(int64_t heroKey) {
  auto& eight = heroes->beforeEightHeroDataLists;
  // The first has the highest level, so if it is below the opening level, the eight don't count
  // yet and every hero gets -1.
  if (eight.empty() || eight[0]->heroServerData->lv < StaticDataCenter::GetConstVO()->hero.levelConfine_FunctionOpenLevel)
    return -1;
  auto at = std::find_if(eight.begin(), eight.end(), [&](auto& hero) { return hero->heroServerData->key == heroKey; });
  return at == eight.end() ? -1 : static_cast<int>(at - eight.begin());
}
int GetBeforeEightLastLevel() {
  auto& eight = heroes->beforeEightHeroDataLists;
  return eight.empty() ? 0 : eight.back()->heroServerData->lv;
}
int GetMemberLevelIsReach(int levelLimit) {
  // Leaves out the highest hero, so the answer is 7 at most. Levels 60, 55, 50 and 40 with a limit
  // of 50 give 2.
  auto members = heroes->beforeEightHeroDataLists | std::views::drop(1);
  return static_cast<int>(std::ranges::count_if(members, [&](auto& hero) { return hero->heroServerData->lv >= levelLimit; }));
}
bool HeroIsUpgrade(int heroLv) {
  // The row of the next level sets the condition, and without a row there is none. If row 101 asks
  // for 80, a hero of level 100 may rise once the last of the eight has 80, but not at 79.
  auto confined = LevelConfineTemplateVODataCenter::GetTemplateVO(heroLv + 1);
  return !confined || GetBeforeEightLastLevel() >= confined->minLevel;
}
int CalculateHeroAttackAddition(const HeroAttributeBean& hero) {
  // This also gives 0 to everyone until the eight count at all.
  if (IsInBeforeEight(hero.key) < 0) return 0;
  auto row = LevelPropertyTemplateVODataCenter::GetTemplateVO(hero.lv, true);
  return row ? row->bonus[0].value : 0;
}

Row<skinTemplateVO> GetSkinTemplateVOBySkinList(const std::vector<HeroSkin>& skinList) {
  auto worn = std::find_if(skinList.begin(), skinList.end(), [](auto& skin) { return skin.status == 1; });
  auto skin = worn == skinList.end() ? nullptr : skinTemplateVODataCenter::GetTemplateVO(worn->skinId, true);
  // A worn skin of type 1 is answered like no skin, so GetHeroModel uses the hero's own model.
  return skin && skin->skinType != 1 ? skin : nullptr;
}
int GetHeroModel(const HeroData& hero) {
  // Only reports a worn skin that the table doesn't know. The lookup below then finds nothing and
  // the hero's own model is shown.
  for (auto& worn : hero.heroServerData->skinList)
    if (worn.status == 1 && !skinTemplateVODataCenter::CheckHasID(worn.skinId))
      Log::Info(Str("英雄皮肤是null,英雄ID:", hero.heroTmpl->heroID, ",英雄名称", hero.heroTmpl->name));
  auto skin = GetSkinTemplateVOBySkinList(hero.heroServerData->skinList);
  return skin ? skin->model : hero.heroTmpl->model;
}

std::string GetHeroEmptyStarSPName(int heroStar) {
  constexpr int firstRow = 50000;
  // Stars up to 100000 are reduced by 50000, so 50005 asks for the name of star 5. The leading
  // "hero" of that name is then replaced by "heroup"; an empty name stays empty.
  auto name = heroStar - firstRow <= firstRow ? GetHeroStarSPName(heroStar - firstRow) : "";
  return name.empty() ? "" : "heroup" + name.substr(std::string_view("hero").size());
}
int GetHeroStarByHeroId(int heroId) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  return row ? row->star : 0;
}
int GetHeroNextStar(int heroStar) {
  auto limit = heroLimitTemplateVODataCenter::GetTemplateVO(heroStar, true);
  return limit ? limit->nextStar : 0;
}
// Goes from the hero to its quality, to the highest star of that quality and to the level limit of
// that star. A missing row at any step gives 0.
int GetHeroMaxLevelOfHeroQuality(int heroID) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID, true);
  auto quality = hero ? HeroQualityTemplateVODataCenter::GetTemplateVO(hero->heroQuality, true) : nullptr;
  auto limit = quality ? heroLimitTemplateVODataCenter::GetTemplateVO(quality->starLimit, true) : nullptr;
  return limit ? limit->levelLimit : 0;
}
Row<HeroFragmentTemplateVO> GetHeroFragmentID_Reincarnation(int heroID) {
  for (int form : GetReincarnationList(heroID))
    if (auto fragments = HeroFragmentTemplateVODataCenter::GetTemplateVO(form * 100)) return fragments;
  return nullptr;
}

int64_t GetHeroPower(const HeroAttrs& a) {
  auto& rate = StaticDataCenter::GetConstVO()->power;
  int64_t sum = a.hp * rate.hpdefcorrect + a.attack * rate.atkcorrect + a.armor * rate.pdefcorrect +
                a.magicResistance * rate.mdefcorrect + a.crit * rate.critcorrect + a.hit * rate.hitcorrect +
                a.tenacity * rate.tenacitycorrect + a.dodge * rate.dodgecorrect + a.realDamage * rate.damcorrect +
                a.realAvoid * rate.undamcorrect + a.block * rate.blockcorrect + a.norvik * rate.norvikcorrect;
  // Critical damage counts only above 15000: 16000 adds 1000 times its rate, 14000 adds nothing
  // rather than lowering the power. Doubles keep the fraction until the final cast cuts it off.
  double critical = static_cast<double>(std::max(a.critDamage - 15000, 0)) * static_cast<double>(rate.criticaldamagecorrect) /
                    StaticDataCenter::GetConstVO()->chance;
  return static_cast<int64_t>((static_cast<double>(sum) + critical) / static_cast<double>(rate.fightpowercorrect));
}
std::optional<HeroStaticData> MakeHeroStaticShowData(int heroId, int lv) {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(heroId, true);
  if (!row) return std::nullopt;
  // The star comes from the row, as each form of a hero has its own id and star.
  auto attributes = GetHeroAttrs(heroId, row->star, lv);
  return HeroStaticData{row, lv, attributes, GetHeroPower(attributes)};
}
}  // namespace HeroDataCenter
