/*
 * Fills a player's card from one ArenaInfo and lets a grid draw a cell for each hero in it.
 * Nothing is requested here, so the card shows just what the record holds.
 */
#include "hero/opponents/lineup_card.h"

#include "core/localization.h"
#include "player/membership_badge.h"

COMPONENT(ArenaHeroItemCtrl, UISuperGridItemCtrl);
COMPONENT(LineUpCardCtrl, Component);

void ArenaHeroItemCtrl::Show() {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(data.heroId, true);
  // Without a template row the cell keeps what it showed before.
  if (!row) return;
  heroPortrait->SetPortrait(row, data.skinList, data.fightPower, 0, data.lv);
  if (heroPortrait->heroStar) heroPortrait->heroStar->SetStar(data.traitLv);
}

void LineUpCardCtrl::Show(const ArenaInfo& player) {
  // The power shown is the sum over the listed heroes, not the player's own fightPower field.
  int64_t power = 0;
  for (auto& hero : player.arenaHeroList) power += hero.fightPower;
  // Both names come from the player's record, so they are drawn literally.
  nameLabel->markup = clubLabel->markup = false;
  nameLabel->SetText(player.name);
  UIBlueDiamondCtrl::ShowBefore(*nameLabel, MemberOf(player));
  vipCtrl->SetVIP(player.vipLevel);
  lvLabel->SetText(Str("LV.", player.lv));
  powerLabel->SetText(power);
  clubLabel->SetText(player.clubName.empty() ? NorvikLocalization::Get("role_no_club") : player.clubName);
  headImage->SetImage(player.image);
  beastIcon->SetIcon(player.godBeast);
  beastIcon->Owner().Get<Touchable>()->SetEnabled(false);  // there is nothing more to show of it
  heroListGrid->SetInfoList(player.arenaHeroList, heroCell);
}
