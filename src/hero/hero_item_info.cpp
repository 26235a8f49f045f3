/*
 * Turns heroes into the entries that choosing lists show. The lookups by key or id start from the
 * caller's kind and id and pass the hero they find to Describe, which replaces the id and adds
 * level, state and quest. The other two overloads copy what they are given and look nothing up.
 */
#include "hero/hero_item_info.h"

#include "hero/hero_queries.h"

static ItemInfo Describe(ItemInfo info, const Ptr<HeroData>& hero) {
  if (hero) {
    auto& told = *hero->heroServerData;
    info.itemId = hero->heroTmpl->heroID;
    info.itemLv = told.lv;
    info.count = 1;
    info.tavernQuestId = told.tavernQuestId;
    // The lock is asked first, so a hero who is both locked and stationed is marked Locked.
    info.heroType = HeroDataCenter::IsLock(*hero) ? ItemInfo::Locked
                    : told.stationedWaveId        ? ItemInfo::Stationed
                                                  : ItemInfo::HeroNone;
  }
  return info;
}
ItemInfo MUtils::MakeItemInfo(int64_t itemKey, int type, int itemId) {
  return Describe({.itemType = type, .itemId = itemId, .heroKey = itemKey}, HeroDataCenter::GetHeroDataByHeroKey(itemKey));
}
ItemInfo MUtils::MakeItemInfoByID(int itemid, int type) {
  return Describe({.itemType = type, .itemId = itemid}, HeroDataCenter::GetHeroDataByHeroId(itemid));
}
ItemInfo MUtils::MakeItemInfo(int64_t key, int itemId, int count, int itemLv, bool isCheck, ItemInfo::HeroType heroType,
                              int itemType) {
  return {.itemType = itemType,
          .itemId = itemId,
          .count = count,
          .itemLv = itemLv,
          .isCheck = isCheck,
          .heroType = heroType,
          .heroKey = key};
}
std::vector<ItemInfo> MUtils::MakeItemInfo(const std::vector<OtherHeroBean>& heroes) {
  std::vector<ItemInfo> entries;
  // These heroes are another player's, so count and heroType keep their defaults.
  for (auto& hero : heroes)
    entries.push_back({.itemType = ItemKinds::Hero, .itemId = hero.heroModelId, .itemLv = hero.level, .heroKey = hero.heroKey});
  return entries;
}
