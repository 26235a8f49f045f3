#include "core/text.h"
#include "hero/hero_growth.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/my_formation.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/red_points.h"

// What can be done for the heroes of the main line-up: each kind has a key for each post, with its number behind, and one for
// all.
namespace {
using namespace HeroDataCenter;

constexpr int mostPosts = 8;

struct Kind {
  const char* key;
  bool (*isLit)(const HeroData& hero);
};
constexpr Kind kinds[] = {
    {"FormationHeroCouldStrength", CouldStrength},
    {"FormationHeroCouldUpgrade", CouldUpStar},
    {"FormationHeroCouldAdvance", CouldAdvance},
    {"FormationHeroCouldAwaken", CouldAwaken},
    {"FormationHeroHasBetterEquip", [](auto& hero) { return ChechHeroEquipMentRedPoint(hero.heroServerData->key); }}};
bool IsLit(const Kind& kind, int post) {
  return std::ranges::any_of(ArenaDataCenter::GetMyFormation(), [&](auto& entry) {
    bool isMeant = post == 0 || entry.index == post;
    auto hero = isMeant ? GetHeroDataByHeroKey(entry.heroKey) : nullptr;
    return hero && kind.isLit(*hero);
  });
}

// As many free posts are lit as there are heroes to stand there.
bool CouldSendHero(int post) {
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().lv);
  auto& taken = ArenaDataCenter::GetMyFormation();
  auto spare = std::ssize(GetAllHero()) - std::ssize(taken);
  for (int at = 1; level && at <= level->pvpPlayer && spare > 0; ++at) {
    if (std::ranges::count(taken, at, &ArenaEmbattleInfo::index) > 0) continue;
    if (post == 0 || post == at) return true;
    --spare;
  }
  return false;
}

// A hero of the campaign's line-up could be raised, once the player has come so far that he knows how.
bool IsToBeTrained(bool (*test)(const HeroData&)) {
  if (RoleDataCenter::War().maxWave < StaticDataCenter::GetConstVO()->guide.trainingRedTime) return false;
  return std::ranges::any_of(CommonFormation::Load(CommonFormation::BattleFormationTag), [&](int64_t key) {
    auto hero = GetHeroDataByHeroKey(key);
    return hero && test(*hero);
  });
}

std::deque<RedPointRule> rules;
AT_START {
  using namespace EmDataType;
  for (int post = 0; post <= mostPosts; ++post) {
    auto keyOf = [post](const char* key) { return post == 0 ? std::string(key) : Str(key, post); };
    for (auto& kind : kinds)
      rules.emplace_back(keyOf(kind.key),
                         std::vector{HERO_DATA_LIST, ARENA_DATA, EQUIP_IN_SLOT, PLAYERINFO, HERO_DEBRIS_DATA_LIST},
                         [&kind, post] { return IsLit(kind, post); });
    rules.emplace_back(keyOf("FormationCouldSendHero"), std::vector{HERO_DATA_LIST, ARENA_DATA},
                       [post] { return CouldSendHero(post); });
  }
  // Something better for a place lies in the bag: how many heroes it would suit. Ornaments come later in the game than the rest.
  for (int position = 1; position <= 6; ++position) {
    bool isForEquip = MUtils::IsEquip(static_cast<EmEquipPosition>(position));
    rules.emplace_back(Str("HeroHasStrongEquip", position),
                       std::vector{HERO_DATA_LIST, isForEquip ? EQUIP_IN_SLOT : ORNAMENT_IN_SLOT},
                       [position] { return KeysOf([&](auto& hero) { return HasStrongThing(hero, position); }); });
  }
  rules.emplace_back("HeroCanLevelUp", std::vector{HERO_DATA_LIST, ITEM_IN_SLOT, PLAYERINFO},
                     [] { return IsToBeTrained(CouldLevelUp); });
  rules.emplace_back("HeroCanStepUp", std::vector{HERO_DATA_LIST, PLAYERINFO}, [] { return IsToBeTrained(CouldStepUp); });
}
}  // namespace
