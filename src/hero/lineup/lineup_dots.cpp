// What could be done for the heroes of the line-up, and for those of its free posts: dots for each post, and one for all.
#include "hero/hero_growth.h"
#include "hero/hero_places.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/my_formation.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/red_points.h"

namespace {
int MostPosts() { return StaticDataCenter::GetConstVO()->battle.maxFormationSize; }

// Publishes the key with each post's number, and answers how many are lit.
int TellPosts(const std::string& key, const std::set<int>& lit) {
  // Every post is published, lit or not, so that one which is no longer lit is told so too. With
  // posts 2 and 5 lit, those two get true, the others false, and the answer is 2.
  for (int post = 1; post <= MostPosts(); ++post) RedPointManager::Publish(Str(key, post), lit.contains(post));
  return static_cast<int>(lit.size());
}
// Collects the post numbers in a set, so a post counts once. An entry whose hero isn't found is
// skipped, because the test needs a hero to look at.
int TellHeroes(const std::string& key, bool (*could)(const HeroData& hero)) {
  std::set<int> lit;
  for (auto& entry : ArenaDataCenter::GetMyFormation())
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(entry.heroKey); hero && could(*hero)) lit.insert(entry.index);
  return TellPosts(key, lit);
}
bool CouldAdvance(const HeroData& hero) { return HeroDataCenter::HeroCanSpecialLvUp(hero.heroServerData->lv); }

// Must stay above the rules that use it: objects of one source file are built in the order in
// which they are defined.
const std::vector<DataType> news{EmDataType::HERO_DATA_LIST, EmDataType::ARENA_DATA, EmDataType::PLAYERINFO};
const RedPointRule strength("FormationHeroCouldStrength", news,
                            [] { return TellHeroes("FormationHeroCouldStrength", HeroDataCenter::CouldStrength); });
const RedPointRule upgrade("FormationHeroCouldUpgrade", news,
                           [] { return TellHeroes("FormationHeroCouldUpgrade", HeroDataCenter::CouldUpStar); });
const RedPointRule advance("FormationHeroCouldAdvance", news,
                           [] { return TellHeroes("FormationHeroCouldAdvance", CouldAdvance); });
const RedPointRule awaken("FormationHeroCouldAwaken", news,
                          [] { return TellHeroes("FormationHeroCouldAwaken", HeroDataCenter::CouldAwaken); });
const RedPointRule send("FormationCouldSendHero", news, [] { return TellPosts("FormationCouldSendHero", ArenaDataCenter::GetPostsToFill()); });

// Of the campaign's line-up; not before the player has come so far.
int AnyInCampaign(bool (*could)(const HeroData& hero)) {
  if (RoleDataCenter::War().maxWave < StaticDataCenter::GetConstVO()->guide.trainingRedTime) return 0;
  // The search ends at the first hero that passes, so the answer is 1 or 0 and not a number of
  // posts as in TellHeroes.
  return std::ranges::any_of(CommonFormation::LoadFormation(CommonFormation::BattleFormationTag), [could](int64_t key) {
    auto hero = HeroDataCenter::GetHeroDataByHeroKey(key);
    return hero && could(*hero);
  });
}
const RedPointRule levelUp("HeroCanLevelUp", news, [] { return AnyInCampaign(HeroDataCenter::CouldStrength); });
const RedPointRule stepUp("HeroCanStepUp", news, [] { return AnyInCampaign(CouldAdvance); });

// Heroes for whom something better lies in the bag, by its place.
int HeroesToEquip(EmEquipPosition place) {
  // A place listed in Others() brings its own test, canImprove. For the rest, a hero counts if the
  // bag has at least one stronger piece for the place.
  auto others = EquipSlotCtrl::Others().find(static_cast<int>(place));
  return static_cast<int>(std::ranges::count_if(HeroDataCenter::GetAllHero(), [&](auto& hero) {
    return others == EquipSlotCtrl::Others().end()
               ? !BagDataCenter::GetStrongEquipsInHeroPosition(place, hero->heroServerData->key).empty()
               : others->second.canImprove(*hero);
  }));
}
// Builds one rule for each place when the program starts. The deque constructs them in place and
// doesn't move them as it grows.
struct EquipDots {
  std::deque<RedPointRule> rules;
  EquipDots() {
    // The values from WUQI to HUFU have to run without gaps, since each number between them is
    // cast back to a place. The lambda takes place by value because it outlives the loop.
    for (int place = static_cast<int>(EmEquipPosition::WUQI); place <= static_cast<int>(EmEquipPosition::HUFU); ++place)
      rules.emplace_back(Str("HeroHasStrongEquip", place), std::vector{EmDataType::HERO_DATA_LIST, EmDataType::EQUIP_IN_SLOT},
                         [place] { return HeroesToEquip(static_cast<EmEquipPosition>(place)); });
  }
} const equipDots;
}  // namespace
