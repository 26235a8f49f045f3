/*
 * Draws a hero cell that several panels share: Show fills it when its data changes, and Step fades
 * between name and power.
 */
#include "club/instance/lent_hero_item.h"

#include "core/text.h"
#include "engine/clock.h"
#include "player/role_data_center.h"

COMPONENT(ClubFbHeroItem, UISuperGridItemCtrl);

void ClubFbHeroItem::Show() {
  // Null: an empty slot, or a hero whose data hasn't arrived yet.
  auto row = data ? HeroTemplateVODataCenter::GetTemplateVO(data->heroDetailed->heroId) : nullptr;
  for (auto* shown : {&heroPortrait->Owner(), plate.Get(), &ownerName->Owner(), &power->Owner()})
    shown->SetActive(static_cast<bool>(row));
  emptyMark->SetActive(!row);
  // The role key alone isn't enough: entries with a negative castleId get no mark.
  mySelfMark->SetActive(data && data->castleId >= 0 && data->rolekey == RoleDataCenter::Info().roleKey);
  if (!row) return;
  heroPortrait->SetPortrait(row, data->heroDetailed.get());
  ownerName->markup = false;
  ownerName->SetText(data->roleName);
  power->SetText(MUtils::FormatNumber(data->heroDetailed->fightPower));
}
// The shared clock gives a place in a cycle of four seconds. At 2.25 the second half is 0.25 old,
// so the power has alpha 0.5 and the name 0.
void ClubFbHeroItem::Step() {
  constexpr float lasts = 2, fades = 0.5f;
  auto time = static_cast<float>(std::fmod(Clock::RealTime(), 2 * lasts));
  bool isFirst = time < lasts;
  if (!isFirst) time -= lasts;
  float alpha = std::clamp(std::min(time, lasts - time) / fades, 0.f, 1.f);
  ownerName->SetAlpha(isFirst ? alpha : 0);
  power->SetAlpha(isFirst ? 0 : alpha);
}
