/*
 * Joins the table of skins with those in the hero's server data, so that skins which the player
 * lacks are listed too. GetWearHeroSkinIndex then gives a position in that same list.
 */
#include "hero/hero_skins.h"

namespace HeroDataCenter {
std::vector<HeroSkinInfo> GetHeroSkinInfoList(const HeroData& hero) {
  std::vector<HeroSkinInfo> skins;
  for (auto* row : skinTemplateVODataCenter::Rows()) {
    if (!row->IsFor(hero.heroTmpl->heroID)) continue;
    auto& info = skins.emplace_back(HeroSkinInfo{.skinTemp = skinTemplateVODataCenter::GetTemplateVO(row->skinID)});
    // Should a skin be listed twice, the later record stays.
    for (auto& owned : hero.heroServerData->skinList)
      if (owned.skinId == row->skinID) info.skinServer = owned;
  }
  return skins;
}
int GetWearHeroSkinIndex(const std::vector<HeroSkinInfo>& skins) {
  auto worn = std::find_if(skins.begin(), skins.end(), [](auto& skin) { return skin.IsWorn(); });
  return worn == skins.end() ? -1 : static_cast<int>(worn - skins.begin());
}
}  // namespace HeroDataCenter
