#pragma once
#include "core/common_define.h"
#include "engine/hook.h"
#include "hero/hero_data_center.h"

// Show on the open screens what a new hero list has changed.
namespace HeroDataCenter {
void OnHeroChanged(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after);
// What other gear has changed. `towerBefore`: the attack in tower battles that the hero had before.
void ShowEquipmentChange(const HeroAttributeBean& before, const HeroAttributeBean& after, int towerBefore);
// Presents a hero that the player has just got, unless the open screen does that itself.
void OnHeroCompouned(Ptr<HeroData> hero);
void Show3DHero(const Ptr<HeroAttributeBean>& bean);  // shows a hero that a player has shared in the chat
void OnHeroGainedInBattle(const Ptr<HeroAttributeBean>& bean, const VoidDelegate& callbackOnConfirm = {});
void TellPalace(int heroId);                          // lets the city present a new hero who can be a guest
inline Hook<bool()> mayPresent{[] { return true; }};  // false while the guide presents heroes itself
}  // namespace HeroDataCenter
