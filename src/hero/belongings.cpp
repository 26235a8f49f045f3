#include "hero/hero_bag.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

// What screens that know no heroes ask about them.
KEEPS(HERO_DATA_LIST, [](int kind, int id) -> std::optional<int64_t> {
  if (kind != ItemKinds::Hero) return std::nullopt;
  auto same = std::ssize(HeroDataCenter::GetHerosByHeroId(id));
  return same > 0 ? same : HeroDataCenter::IsHeroOwned_Reincarnation(id);  // in another form he counts once
});
[[maybe_unused]] static const bool knowsRoom = (
    CommonRewardPanel::hasRoomForHero = [] { return RoleDataCenter::GetHeroBagRemainNum() > 0; }, true);
