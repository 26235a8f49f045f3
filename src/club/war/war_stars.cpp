/*
 * Colours a city's stars and fills a defending hero's portrait, which is hidden if his id has no
 * row.
 */
#include "club/war/war_stars.h"

COMPONENT(ClubWarStarCtrl, Component);

void ClubWarStarCtrl::SetStar(int star, int firstNew) {
  constexpr Color old{1, 0.5f, 0.45f};
  for (int i = 0; i < std::ssize(starSpriteArray); ++i) {
    auto& sprite = *starSpriteArray[static_cast<size_t>(i)];
    sprite.grey = i >= star;
    // With star 2 and firstNew 1, sprite 0 gets the old colour, sprite 1 the default one, and
    // sprite 2 is grey.
    sprite.color = i < std::min(star, firstNew) ? old : Color{};
  }
}

COMPONENT(ClubWarCityHeroCtrl, UISuperGridItemCtrl);
void ClubWarCityHeroCtrl::Show() {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(data.heroId, true);
  heroCtrl->Owner().SetActive(static_cast<bool>(row));
  if (!row) return;
  heroCtrl->SetPortrait(row, {}, HeroPortraitCtrl::unknown, showsGrowth ? data.stepLv : 0, data.lv);
  if (heroCtrl->heroStar) heroCtrl->heroStar->SetStar(showsGrowth ? data.star : 0);
  heroCtrl->SetGrey(data.status == ClubFightCityHeroInfo::Down);
}
