#include "hero/hero_item_info.h"

#include "hero/hero_queries.h"

ItemInfo MUtils::MakeItemInfo(int64_t heroKey) {
  ItemInfo info{.itemType = ItemKinds::Hero, .heroKey = heroKey};
  if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(heroKey)) {
    auto& told = *hero->heroServerData;
    info.itemId = hero->heroTmpl->heroID;
    info.itemLv = told.lv;
    info.count = 1;
    info.tavernQuestId = told.tavernQuestId;
    info.heroType = HeroDataCenter::IsLock(*hero) ? ItemInfo::Locked
                    : told.stationedWaveId        ? ItemInfo::Stationed
                                                  : ItemInfo::HeroNone;
  }
  return info;
}
std::vector<ItemInfo> MUtils::MakeItemInfo(const std::vector<OtherHeroBean>& heroes) {
  std::vector<ItemInfo> entries;
  for (auto& hero : heroes)
    entries.push_back({.itemType = ItemKinds::Hero, .itemId = hero.heroModelId, .itemLv = hero.level, .heroKey = hero.heroKey});
  return entries;
}
