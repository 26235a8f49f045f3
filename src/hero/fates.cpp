#include "hero/fates.h"

#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/ids.h"
#include "player/bag_data_center.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(FateRequiredStuffCtrl, Component, OnClick);
COMPONENT(FateItemCtrl, UISuperGridItemCtrl);

namespace HeroDataCenter {
std::vector<FateItemData> GetFateDatList(const HeroTemplateVO& hero, const std::string& finishFateIds) {
  auto finished = MUtils::Split(finishFateIds, ",");
  std::vector<FateItemData> fates;
  for (int id : hero.storyID)
    if (id > 0)
      fates.push_back(
          {id, StoryTemplateVODataCenter::GetTemplateVO(id, true), std::ranges::count(finished, std::to_string(id)) > 0});
  return fates;
}
void ShowFates(const std::vector<FateItemData>& fates, std::span<const Handle<Label>> names) {
  for (size_t i = 0; i < names.size(); ++i) {
    auto fate = i < fates.size() ? fates[i].fateTmpl : nullptr;
    names[i]->SetText(fate ? (fates[i].hasGot ? "[ffd870]" : "[969696]") + Get(fate->storyNameID) + "[-]" : "");
  }
}
bool IsEquimentHasFateWithHero(int heroID, int equipmentID) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID);
  return hero && equipmentID > 0 && std::ranges::any_of(hero->storyID, [&](int id) {
           auto fate = StoryTemplateVODataCenter::GetTemplateVO(id);
           return fate && std::ranges::count(fate->slots, equipmentID, &StoryTemplateVO::Slot::equipID) > 0;
         });
}
}  // namespace HeroDataCenter

void FateRequiredStuffCtrl::SetData(int kind, int id, bool hasGot, bool isNew) {
  stuffType = kind, stuffId = id, hasGotStuff = hasGot;
  iconCtrl->SetInfo(id, kind);
  iconCtrl->SetGrey(!hasGot);
  nameLabel->SetText((hasGot ? "" : "[969696]") + GetCommonItemInfo(kind, id).myName);
  newMark->SetActive(isNew);
}
void FateRequiredStuffCtrl::OnClick() {
  if (!hasGotStuff)
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::MaterialOriginPanel, Args::Of(stuffId, stuffType));
  else if (stuffType == ItemKinds::Hero)
    UIPanelManagerLocal::instance->OpenPanel(UIPanelDefine::heroStaticSHowPanel, Args::Of(stuffId));
  else
    MUtils::ShowItemPoptips(stuffType, stuffId, &Owner());
}

// A slot asks for one of several heroes; for a thing, one of them has to wear it.
void FateItemCtrl::Show() {
  auto& fate = data.fateTmpl;
  bg->grey = !data.hasGot;
  titleText->SetText((data.hasGot ? "[ffd870]" : "[969696]") + (fate ? Get(fate->storyNameID) : "error") + "[-]");
  descText->SetText(fate ? Get(fate->storyTipsID) : "");
  for (auto& stuff : fateStuffArray) stuff->Owner().SetActive(false);
  if (!fate) return;
  size_t place = 0;
  auto show = [&](int kind, int id, bool hasGot, bool isNew = false) {
    if (place >= fateStuffArray.size()) return;
    auto& stuff = *fateStuffArray[place++];
    stuff.Owner().SetActive(true);
    stuff.SetData(kind, id, hasGot || data.hasGot, isNew);
  };
  std::vector<int> heroes;
  for (auto& slot : fate->slots) {
    bool namesHeroes = !slot.heroID.empty() && slot.heroID[0] > 0;
    if (namesHeroes) {
      heroes = slot.heroID;
      auto owned = std::ranges::find_if(heroes, [](int id) { return HeroDataCenter::GetHeroDataByHeroId(id) != nullptr; });
      auto hero = owned == heroes.end() ? nullptr : HeroDataCenter::GetHeroDataByHeroId(*owned);
      show(ItemKinds::Hero, hero ? *owned : heroes[0], hero != nullptr, hero && hero->heroServerData->isNew == 1);
    }
    if (slot.equipID <= 0) continue;
    bool isEquip = EquipTemplateVODataCenter::CheckHasID(slot.equipID);
    bool isWorn = std::ranges::any_of(heroes, [&](int id) {
      auto hero = HeroDataCenter::GetHeroDataByHeroId(id);
      return hero && std::ranges::any_of(BagDataCenter::GetEquipsOnHero(hero->heroServerData->key),
                                         [&](auto& piece) { return piece && piece->equipBagInfo.equipId == slot.equipID; });
    });
    show(isEquip ? ItemKinds::EquipmentAndDebris : ItemKinds::ornaments, slot.equipID, isWorn);
  }
}
