/*
 * Looks up the fates of heroes in the tables and draws them, as a list of names or as cells with
 * the heroes and things that they need. GetFateDatList marks a hero's fates as finished or not,
 * and that flag travels in FateItemData to the cells. There FateItemCtrl::Show gives the slots
 * their places, ShowStuff finds out what the player owns, and FateRequiredStuffCtrl draws it and
 * remembers it for a later click.
 */
#include "hero/fates.h"

#include "core/localization.h"
#include "core/quality.h"
#include "core/text.h"
#include "hero/hero_places.h"
#include "hero/ids.h"
#include "player/bag_data_center.h"
#include "ui/ids.h"
#include "ui/item_tips.h"
#include "ui/panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(FateListCtrl, Component);
COMPONENT(FateRequiredStuffCtrl, Component, OnClick);
COMPONENT(FateItemCtrl, UISuperGridItemCtrl);

void FateListCtrl::SetData(const std::vector<FateItemData>& fates) {
  Owner().SetActive(!fates.empty());
  for (size_t i = 0; i < fateList.size(); ++i) {
    // Labels without a fate are emptied, as is the label of a fate without a table row; fates
    // beyond the last label aren't shown.
    auto fate = i < fates.size() ? fates[i].fateTmpl : nullptr;
    fateList[i]->SetText(fate ? (fates[i].hasGot ? "[ffd870]" : "[969696]") + Get(fate->storyNameID) + "[-]" : "");
  }
}

namespace HeroDataCenter {
std::vector<FateItemData> GetFateDatList(const HeroTemplateVO& hero, const std::string& finishFateIds) {
  // Whole ids are compared, so with "12,112" fate 11 isn't finished. A fate that the tables don't
  // know stays in the list with an empty fateTmpl, which users of the list have to check.
  auto finished = MUtils::Split(finishFateIds, ",");
  std::vector<FateItemData> fates;
  for (int id : hero.storyID)
    if (id > 0)
      fates.push_back(
          {id, StoryTemplateVODataCenter::GetTemplateVO(id, true), std::ranges::count(finished, std::to_string(id)) > 0});
  return fates;
}
bool IsEquimentHasFateWithHero(int heroID, int equipmentID) {
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID);
  return hero && equipmentID > 0 && std::ranges::any_of(hero->storyID, [&](int id) {
           auto fate = StoryTemplateVODataCenter::GetTemplateVO(id);
           return fate && std::ranges::count(fate->slots, equipmentID, &StoryTemplateVO::Slot::equipID) > 0;
         });
}
void InitEquipmentFateDict() {
  // A filled map is left alone, as a second pass would enter each fate again.
  if (!equipmentFateDict.empty()) return;
  for (auto* fate : StoryTemplateVODataCenter::Rows())
    for (auto& slot : fate->slots)
      if (slot.equipID > 0) equipmentFateDict[slot.equipID].emplace_back(fate);
}
// A hero named by several fates is in the result several times, and an unknown heroID gives an
// empty list.
std::vector<int> GetHeroStoryList(int heroID) {
  std::vector<int> named;
  auto hero = HeroTemplateVODataCenter::GetTemplateVO(heroID);
  for (int id : hero ? hero->storyID : std::vector<int>())
    if (auto fate = StoryTemplateVODataCenter::GetTemplateVO(id))
      for (auto& slot : fate->slots)
        std::ranges::copy_if(slot.heroID, std::back_inserter(named), [](int hero) { return hero > 0; });
  return named;
}
std::string GetFateAttributeName(int code) {
  constexpr const char* keys[] = {"Id_General_Attack2",   "Id_General_Defense2",  "Id_General_Hp3",
                                  "Id_General_Critical2", "Id_General_Tinacity2", "Id_General_Dodge2",
                                  "Id_General_HitRate2",  "Id_General_Parry2",    "Id_General_Norvik2"};
  return code >= 1 && code <= std::ssize(keys) ? Get(keys[code - 1]) : "";
}
}  // namespace HeroDataCenter

void FateRequiredStuffCtrl::SetData(int kind, int id, bool hasGot, bool isWorn, bool isNew) {
  stuffType = kind;
  stuffId = id;
  hasGotStuff = hasGot;
  iconCtrl->SetInfo(id, kind);
  // A thing that is owned but not worn has a grey icon and a plain name; the name turns grey only
  // for what the player lacks.
  iconCtrl->SetGrey(!hasGot || !isWorn);
  nameLabel->SetText((hasGot ? "" : "[969696]") + GetCommonItemInfo(kind, id).myName);
  newMark->SetActive(isNew);
}
void FateRequiredStuffCtrl::OnClick() {
  if (!hasGotStuff)
    ShowWhereToGet(stuffType, stuffId);
  else if (stuffType == ItemKinds::Hero)
    MUtils::OpenOver(&Owner(), UIPanelDefine::HeroAttributePanel, Args::Of(1, stuffId));
  else
    MUtils::ShowItemPoptips(stuffType, stuffId, &Owner());
}

namespace {
// The first id stands for the whole list: one that starts with 0 counts as naming no hero.
bool Names(const std::vector<int>& heroes) { return !heroes.empty() && heroes[0] > 0; }
bool Wears(const HeroData& hero, int thing) {
  auto isIt = [&](auto& piece) { return piece && piece->equipBagInfo.equipId == thing; };
  return std::ranges::any_of(BagDataCenter::GetEquipsOnHero(hero.heroServerData->key), isIt) ||
         std::ranges::any_of(EquipSlotCtrl::Others(),
                             [&](auto& place) { return place.second.WornBy(hero).info.itemID == thing; });
}
}  // namespace

// Shows one of these heroes, or the thing that one of them has to wear.
void FateItemCtrl::ShowStuff(size_t place, const std::vector<int>& heroes, int thing) {
  if (place >= fateStuffArray.size() || (thing <= 0 && !Names(heroes))) return;
  auto& stuff = *fateStuffArray[place];
  stuff.Owner().SetActive(true);
  HeroDataCenter::HeroList owned;
  for (int id : heroes)
    if (auto hero = HeroDataCenter::GetHeroDataByHeroId(id)) owned.push_back(hero);
  if (thing <= 0) {
    // Of several owned heroes the last one listed is shown: with 11, 12 and 13 listed and 11 and
    // 12 owned, that is 12. If none is owned it is the first id, 11, in grey unless the fate is
    // news.
    auto hero = owned.empty() ? nullptr : owned.back();
    return stuff.SetData(ItemKinds::Hero, hero ? hero->heroTmpl->heroID : heroes[0], hero || data.isNews, true,
                         hero && std::ranges::count(*HeroDataCenter::newGetHeroList, hero->heroTmpl->heroID) > 0);
  }
  auto kind = EquipTemplateVODataCenter::CheckHasID(thing) ? ItemKinds::EquipmentAndDebris : ItemKinds::ornaments;
  bool isWorn = std::ranges::any_of(owned, [&](auto& hero) { return Wears(*hero, thing); });
  stuff.SetData(kind, thing, isWorn || RoleDataCenter::GetMoneyNum(kind, thing) > 0, isWorn || data.hasGot, false);
}

// Some fates need several heroes. Others need a hero to wear things: a single thing is shown after the hero, several without the
// hero.
void FateItemCtrl::Show() {
  auto& fate = data.fateTmpl;
  bg->grey = !data.hasGot;
  titleText->SetText((data.hasGot ? "[ffd870]" : "[969696]") + (fate ? Get(fate->storyNameID) : "error") + "[-]");
  descText->SetText(fate ? Get(fate->storyTipsID) : "");
  // ShowStuff only switches places on, so they all have to be off first, also when there is no
  // fate to draw.
  for (auto& stuff : fateStuffArray) stuff->Owner().SetActive(false);
  if (!fate) return;
  auto& slots = fate->slots;
  auto& wearer = slots[0].heroID;
  size_t place = 0;
  if (slots[0].equipID > 0 && slots[1].equipID > 0) {
    for (auto& slot : slots)
      if (slot.equipID > 0) ShowStuff(place++, wearer, slot.equipID);
  } else {
    // With hero 7 and thing 301 in slot 0, the hero takes place 0 and the thing place 1, so the
    // loop goes on from 2. Without a thing in slot 0 each slot keeps its own index as its place.
    bool isWorn = slots[0].equipID > 0;
    if (isWorn) {
      ShowStuff(0, wearer, 0);
      ShowStuff(1, wearer, slots[0].equipID);
    }
    for (place = isWorn ? 2 : 0; place < slots.size(); ++place) ShowStuff(place, slots[place].heroID, slots[place].equipID);
  }
}
