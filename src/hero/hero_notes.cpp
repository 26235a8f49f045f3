/*
 * Decides which screens react when a hero changes or joins the player. OnHeroChanged compares the
 * records before and after, together with marks that were left in `heroes` while a change was
 * awaited, and passes the result to the hero page, the formation panel or the awakening panel.
 * Gained heroes go to the compose panel, at once, on arrival or through a queue if a battle is
 * running. Marks are cleared as they are used, so one change is shown once.
 */
#include "hero/hero_notes.h"

#include "hero/fates.h"
#include "hero/hero_bag.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "hero/lineup/formation_panel.h"
#include "hero/recruit/ids.h"
#include "player/bag_data_center.h"
#include "player/functions.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "scene/arrival.h"
#include "scene/game_state.h"
#include "staticdata/battle/palace.h"
#include "staticdata/shared/function_ids.h"
#include "ui/ids.h"

namespace HeroDataCenter {
void OnHeroChanged(Ptr<HeroAttributeBean> before, Ptr<HeroAttributeBean> after) {
  bool isAdvanced = heroes->advancedHeroHeorKey == after->key;
  // Cleared at once, or the next change of this hero would count as an advance too.
  if (isAdvanced) heroes->advancedHeroHeorKey = 0;
  bool isDressed = heroes->equipmentChangedHeroKey == after->key;
  if (isDressed) heroes->equipmentChangedHeroKey = 0;
  // Of several equal heroes the server chooses the one that awakens, so the key may be another one.
  auto form = heroes->awakenHeroKey != 0 ? HeroTemplateVODataCenter::GetTemplateVO(before->heroId) : nullptr;
  // Awakening is recognised by the template: if hero 101 names 201 as its reincarnationhero, only
  // a change from 101 to 201 counts. Without an awaited awakening `form` is null and this is
  // false.
  bool isAwakened = form && before->heroId != after->heroId && form->reincarnationhero == after->heroId;
  // Cleared only on a match, so other heroes that change in the meantime don't end the wait.
  if (isAwakened) heroes->awakenHeroKey = 0;
  if (isAwakened) OpenPanel(UIPanelDefine::UIAwakeModelShowPanel, before, after);
  auto* page = UIHeroInfoPanel::instance.Get();
  if (page && after->lv > before->lv) {
    page->attributePage->OnHeroLevelUp(*before, *after);
    page->strengthenPage->OnHeroLevelUp(*after);
  }
  bool isStarred = GetHeroStarByHeroId(before->heroId) != GetHeroStarByHeroId(after->heroId);
  // The star is looked up by heroId, which an awakening changes as well. That case already has its
  // own panel.
  if (page && isStarred && !isAwakened) page->HeroStarUped(before, after);
  if (isDressed) ShowEquipmentChange(*before, *after, heroes->equipmentChangedHeroTDAtk);
  if (page && isAdvanced) page->OnHeroAdvanced(before, after);
}
// The formation panel is told even if no hero page is open. On the hero page the attributes follow
// in any case, the effect only plays while the equipment page is active.
void ShowEquipmentChange(const HeroAttributeBean& before, const HeroAttributeBean& after, int towerBefore) {
  if (FormationPanel::instance) FormationPanel::instance->OnEquipmentChanged(before, after, towerBefore);
  auto* page = UIHeroInfoPanel::instance.Get();
  if (!page) return;
  page->attributePage->OnEquimentChanged(before, after, towerBefore);
  if (page->equipmentPage->Owner().Active()) page->equipmentPage->PlayHeroEquipmentChangeEffect(before, after);
}

void TellPalace(int heroId) {
  if (RoleDataCenter::IsFunctionOpened(Functions::Harem) && HaremTemplateVODataCenter::CheckHasID(heroId))
    heroes->newHaremHeroId = heroId;
}
void OnHeroCompouned(Ptr<HeroData> hero) {
  auto& told = hero->heroServerData;
  // In battle only the record is queued, before any check for repeats or open panels.
  if (Main::IsInBattle()) return heroes->newHeroFromBattle.push_back(told);
  auto* panels = UIPanelManagerLocal::instance.Get();
  // With isNew at 1 a hero passes even if it counts as owned; with another value it must not be
  // owned yet.
  if ((told->isNew != 1 && RoleDataCenter::CheckHeroIsOwend(told->heroId)) || !panels || !mayPresent()) return;
  if (BagDataCenter::bag->heroGiftBag.IsOpen()) return;  // the results of the draw will show it
  for (auto* id : {UIPanelDefine::RecruitPanel, UIPanelDefine::DirectionalRecruitPanel, UIPanelDefine::LimitRecruitPanel,
                   UIPanelDefine::RecruitResultPanel, UIPanelDefine::SubstitutionRecruitPanel})
    if (auto* panel = panels->TryGetPanel(id); panel && panel->isUIActive()) return;  // these show their heroes themselves
  // This may run after the function has returned, so the hero and its id are captured by value and
  // not through the reference `told`.
  WhenArrived([hero, id = told->heroId] {
    *newGetHeroList = {id};
    OpenPanel(UIPanelDefine::UIHeroComposePanel, hero);
    TellPalace(id);
  });
}
// Another player's hero may have the key of one of the player's own. Without a key it isn't shown with that hero's gear.
void Show3DHero(const Ptr<HeroAttributeBean>& bean) {
  // A copy, so that clearing the key leaves the caller's record as it was.
  auto shown = Make<HeroAttributeBean>(*bean);
  auto own = GetHeroDataByHeroKey(bean->key);
  // Key and time must both match. If the shared hero has key 7 and time 200, and the player's own
  // hero 7 has time 100, the key becomes 0.
  if (!own || own->heroServerData->getTime != bean->getTime) shown->key = 0;
  if (auto hero = HeroData::Of(shown)) OpenPanel(UIPanelDefine::UIHeroComposePanel, hero, true);
}
void OnHeroGainedInBattle(const Ptr<HeroAttributeBean>& bean, const VoidDelegate& callbackOnConfirm) {
  if (auto hero = HeroData::Of(bean)) OpenPanel(UIPanelDefine::UIHeroComposePanel, hero, false, callbackOnConfirm);
}
}  // namespace HeroDataCenter
