#pragma once
#include "hero/hero_records.h"

// Heroes that other players lend for the battle that is being entered.
namespace HeroDataCenter {
void SetHeroHelpList(std::vector<HeroHelpInfo> list = {});                          // also called for a battle without any
void SetHeroHelpListInWarhighest(const std::vector<Ptr<HeroAttributeBean>>& list);  // the server doesn't say who lends them
const std::vector<HeroHelpInfo>& GetHeroHelpList();
const HeroHelpInfo* GetHeroHelpInfoByHeroId(int heroId);  // null when nobody lends that hero
}  // namespace HeroDataCenter
