/*
 * Finds the heroes with a fate that needs a given thing, and shows each as a portrait that can be
 * clicked. FatedHeroesOf notes for each hero whether the player owns it; the cell greys the
 * portrait by that flag and chooses by it where a click leads.
 */
#include "gear/fated_heroes.h"

#include "gear/ids.h"
#include "hero/fates.h"
#include "hero/ids.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/purse.h"

COMPONENT(EquipmentFatedHeroCtrl, UISuperGridItemCtrl, OnHeroPortraitCtrl);

std::vector<EuipmentsFatedHeroData> FatedHeroesOf(int thing) {
  std::vector<EuipmentsFatedHeroData> heroes;
  for (int id : HeroDataCenter::GetEquipmentsFatedHeros(thing)) {
    auto owned = HeroDataCenter::GetHeroDataByHeroId(id);
    // A hero who isn't owned gets key 0.
    heroes.push_back({id, owned ? owned->heroServerData->key : 0, owned != nullptr});
  }
  // Only ownership is compared, so within the two groups the order of GetEquipmentsFatedHeros
  // remains.
  std::ranges::stable_sort(heroes, EuipmentsFatedHeroData::CompaireFunc);
  return heroes;
}

void EquipmentFatedHeroCtrl::Show() {
  auto row = HeroTemplateVODataCenter::GetTemplateVO(data.heroID, true);
  if (row) heroIcon->SetPortrait(row, nullptr);
  heroIcon->SetGrey(!data.isOwned);
}
void EquipmentFatedHeroCtrl::OnHeroPortraitCtrl(HeroPortraitCtrl*) {
  if (data.isOwned)
    MUtils::OpenOver(&Owner(), UIPanelDefine::HeroAttributePanel, Args::Of(2, HeroDataCenter::GetHeroDataByHeroId(data.heroID)));
  else
    ShowWhereToGet(ItemKinds::Hero, data.heroID);
  // Follows both branches, so neither details panel stays open once the click has led elsewhere.
  for (auto* details : {UIPanelDefine::UIEquipDetailPanel, UIPanelDefine::OrnamentDetailPanel})
    UIPanelManagerGlobal::instance->ClosePanel(details);
}
