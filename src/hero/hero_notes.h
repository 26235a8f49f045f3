#pragma once
#include "core/common_define.h"
#include "engine/hook.h"
#include "hero/hero_data_center.h"

// What the merge of a hero list found: the open screens show it.
namespace HeroDataCenter {
void OnHeroChanged(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after);
// A hero that has just been gained is presented, unless the screen that it comes from does that itself.
void OnHeroCompouned(Ptr<HeroData> hero);
void Show3DHero(const Ptr<HeroAttributeBean>& bean);  // shows a hero that a player has shared in the chat
void OnHeroGainedInBattle(const Ptr<HeroAttributeBean>& bean, const VoidDelegate& callbackOnConfirm = {});
void TellPalace(int heroId);                          // of a new hero, who may live there
inline Hook<bool()> mayPresent{[] { return true; }};  // not while the guide shows heroes in its own way, which installs it
}  // namespace HeroDataCenter
