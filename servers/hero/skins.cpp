#include "hero/hero_skins.h"
#include "servers/game.h"
#include "servers/hero/heroes.h"

// The looks of heroes: their own is always there, others are the player's for all heroes that can wear them.

namespace {
struct OwnedSkins {
  std::set<int32_t> ids;
};
void HandOut(OwnedHeroes& owned, const OwnedSkins& skins) {
  std::vector<HeroAttributeBean> changed;
  for (auto& hero : owned.heroes) {
    bool isNew = false;
    for (auto* skin : skinTemplateVODataCenter::Rows())
      if (skin->IsFor(hero.heroId) && (skin->skinType == 1 || skins.ids.contains(skin->skinID)) &&
          std::ranges::find(hero.skinList, skin->skinID, &HeroSkin::skinId) == hero.skinList.end()) {
        hero.skinList.push_back({.skinId = skin->skinID, .status = skin->skinType == 1});
        isNew = true;
      }
    if (isNew) changed.push_back(hero);
  }
  if (!changed.empty()) TellHeroes(changed, false);
}
}  // namespace

CHANGED(OwnedHeroes& owned, OwnedSkins& skins) { HandOut(owned, skins); }
KEEPS_KIND(ItemKinds::Skin, const RewardSlot& what, int64_t by) {
  if (by < 0) return false;
  auto& skins = Me().Get<OwnedSkins>();
  skins.ids.insert(what.id);
  HandOut(Me().Get<OwnedHeroes>(), skins);
  return true;
}
ON(11321, OwnedHeroes& owned, int32_t skinId, int64_t key) {
  auto& hero = owned.Find(key);
  if (std::ranges::find(hero.skinList, skinId, &HeroSkin::skinId) == hero.skinList.end())
    throw std::invalid_argument("the hero doesn't have this look");
  for (auto& skin : hero.skinList) skin.status = skin.skinId == skinId;
  Reply(11322, GC_Wear_Skin_Msg{.skinId = skinId, .key = key});
}
