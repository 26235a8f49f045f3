#include "club/war/war_stars.h"

#include "club/war/club_war.h"
#include "hero/hero_portrait.h"

COMPONENT(ClubWarStarCtrl, Component);

void ClubWarStarCtrl::SetStar(int star, int firstNew) {
  constexpr Color old{1, 0.5f, 0.45f};
  for (int i = 0; i < std::ssize(starSpriteArray); ++i) {
    auto& sprite = *starSpriteArray[static_cast<size_t>(i)];
    sprite.grey = i >= star;
    sprite.color = i < std::min(star, firstNew) ? old : Color{};
  }
}

void ShowDefender(HeroPortraitCtrl& card, const ClubFightCityHeroInfo* hero) {
  auto row = hero ? HeroTemplateVODataCenter::GetTemplateVO(hero->heroId) : nullptr;
  card.Owner().SetActive(row.operator bool());
  if (!row) return;
  card.SetPortrait(row, {}, HeroPortraitCtrl::unknown, hero->stepLv, hero->lv);
  card.heroStar->SetStar(hero->star);
  card.SetGrey(hero->status == ClubFightCityHeroInfo::Down);
}
