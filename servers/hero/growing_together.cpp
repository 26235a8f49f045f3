#include "servers/game.h"
#include "servers/gear/gains.h"
#include "staticdata/static_data_center.h"

// The player's eight heroes with the highest levels share a bonus, which depends on the lowest level among them.

AT_START {
  heroGains.push_back([](const HeroAttributeBean& hero, HeroWorth& worth) {
    std::vector<const HeroAttributeBean*> highest;
    for (auto& one : Me().Get<OwnedHeroes>().heroes) highest.push_back(&one);
    std::ranges::stable_sort(highest, std::greater(),
                             [](auto* one) { return std::tuple(one->lv, one->fightPower, one->getTime); });
    constexpr size_t eight = 8;
    highest.resize(std::min(highest.size(), eight));
    bool isOneOfThem = std::ranges::count(highest, hero.key, &HeroAttributeBean::key) > 0;
    if (!isOneOfThem || highest[0]->lv < StaticDataCenter::GetConstVO()->hero.levelConfine_FunctionOpenLevel) return;
    auto reached = LevelPropertyTemplateVODataCenter::GetTemplateVO(highest.back()->lv);
    if (!reached) return;
    for (auto& bonus : reached->bonus)
      // The client adds this attribute itself.
      if (bonus.attribute != HeroAttributes::TDAttack) Add(worth, bonus.attribute, bonus.value);
  });
}

CHANGED(OwnedHeroes& heroes) { TellWhoGained(heroes); }
