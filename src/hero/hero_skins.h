#pragma once
#include "hero/hero_data_center.h"

// The skins that a hero can wear.
struct HeroSkinInfo {
  Row<skinTemplateVO> skinTemp;
  std::optional<HeroSkin> skinServer;  // none: the player doesn't own it
  bool IsWorn() const { return skinServer && skinServer->status == 1; }
};

namespace HeroDataCenter {
std::vector<HeroSkinInfo> GetHeroSkinInfoList(const HeroData& hero);  // in the table's order
int GetWearHeroSkinIndex(const std::vector<HeroSkinInfo>& skins);     // -1: none
}  // namespace HeroDataCenter
