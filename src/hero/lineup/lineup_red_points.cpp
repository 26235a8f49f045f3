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

// Red dots for what can be done for the heroes of the main line-up. Each kind has a key for all slots, and one for each slot that
// ends with the slot's number.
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

// A free slot is lit if there is a hero for it: no more slots than heroes outside of the line-up.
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

// Whether a hero of the campaign's line-up could be raised. In the first waves this isn't shown.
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
    rules.emplace_back(keyOf("FormationCouldSendHero"), std::vector{HERO_DATA_LIST, ARENA_DATA, PLAYERINFO},
                       [post] { return CouldSendHero(post); });
  }
  // For each place for gear, the heroes for whom the bag holds something better. Ornaments have an event of their own, because
  // players get them later than the rest.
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
