#include "hero/hero_bag.h"
#include "hero/hero_data_center.h"
#include "hero/ids.h"
#include "net/server_time.h"
#include "ui/purse.h"
#include "ui/reward_panel.h"

// Answers to questions that lower floors ask about the player's heroes.
KEEPS(HERO_DATA_LIST, [](int kind, int id) -> std::optional<int64_t> {
  if (kind != ItemKinds::Hero) return std::nullopt;
  auto isOwned = [](int form) { return HeroDataCenter::GetHeroDataByHeroId(form) != nullptr; };
  auto same = std::ssize(HeroDataCenter::GetHerosByHeroId(id));
  return same > 0 ? same : std::ranges::any_of(HeroDataCenter::GetReincarnationList(id), isOwned);  // another form counts once
});
// A hero that joined within the last minute counts as having had room, even if the bag is full now.
static bool HasRoomFor(int heroId) {
  constexpr int64_t aMoment = 60'000;
  auto isNew = [](auto& hero) { return SystemDataCenter::GetServerTime() - hero->heroServerData->getTime < aMoment; };
  return RoleDataCenter::GetHeroBagRemainNum() > 0 || std::ranges::any_of(HeroDataCenter::GetHerosByHeroId(heroId), isNew);
}
ANSWERS(CommonRewardPanel::hasRoomForHero, HasRoomFor);
