/*
 * Fills the five places for an awakening's materials, lets the player choose for the free ones,
 * and awakens the hero in two requests. SetMaterials hands the chosen items to the free places in
 * order; each place settles in `choosed` what it will use, and BuildAwakenConsumeList reads that
 * back, so the places must be filled before a request. The first request asks what the player gets
 * back, and the second, sent after the player agrees in the restitution panel, awakens the hero.
 */
#include "hero/hero_awaken_page.h"

#include "core/format.h"
#include "core/localization.h"
#include "core/notices.h"
#include "hero/awake_choose_panel.h"
#include "hero/hero_info_panel.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "ui/help_panel.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(HeroAwakenMaterialCtrl, Component, OnAddBtnClicked, OnRemoveBtnClicked);
// ChooseMaterials and RemoveMaterial are called by name from HeroAwakenMaterialCtrl, so a new name
// must be changed there too.
COMPONENT(HeroInfoPanelAwakenPage, Component, ChooseMaterials, RemoveMaterial, OnAwakenBtnClicked, OnHelpBtnClicked);
COMPONENT(HeroAwakeningRestitutionPanel, UIPanelCtrlBase, OnOkBtnClicked, OnCancelBtnClicked);
PANEL(HeroAwakeningRestitutionPanel, UIPanelDefine::HeroAwakeningRestitutionPanel);

void HeroAwakenMaterialCtrl::SetData(const HeroMaterial& material, const RewardSlot& choosedItem, bool isInsufficentAdvanceLv) {
  bool isAnybody = material.heroID == 0;
  choosed = choosedItem;
  // The ID of a hero's fragments is the hero's ID times 100: hero 1203 has fragments 120300.
  int fragments = material.heroID * 100;
  // For a certain hero, fragments are used before a whole hero. If neither is there, `choosed`
  // keeps what the caller passed, which SetMaterials leaves empty for such a place.
  if (!isAnybody && HeroDataCenter::FragmentsCouldAwaken(material.heroID))
    choosed = {ItemKinds::HeroDebris, fragments, 1};
  else if (!isAnybody && HeroDataCenter::GetHeroDataByHeroId(material.heroID))
    choosed = {ItemKinds::Hero, material.heroID, 1};
  auto row = HeroFragmentTemplateVODataCenter::GetTemplateVO(choosed.kind == ItemKinds::HeroDebris ? choosed.id : fragments);
  if (isAnybody && !choosed) {  // a picture stands for any hero of this quality
    constexpr int anyPurpleHeroIconId = 9009170, purple = 3, gold = 5;
    // A heroStar of 40000 gives quality 4 and so the second picture, 9009171. The clamp keeps the
    // ID within the three pictures.
    int quality = std::clamp(material.heroStar / 10000, purple, gold);
    iconCtrl->SetInfoWithJudge({.iconID = anyPurpleHeroIconId + quality - purple, .grade = quality});
  } else if (choosed)
    iconCtrl->SetInfo(choosed.id, choosed.kind, choosed.kind == ItemKinds::HeroDebris && row ? row->synthesis : 0);
  else if (row)
    iconCtrl->SetInfo(fragments, ItemKinds::HeroDebris, row->synthesis);
  else  // a form that can't be made of fragments
    iconCtrl->SetInfo(material.heroID, ItemKinds::Hero);
  // An empty free place stays bright while the step is reached, since the player can still fill
  // it; a certain hero that is lacking turns grey.
  iconCtrl->SetGrey(isInsufficentAdvanceLv || (!isAnybody && !choosed));
  deleteBtn->SetActive(isAnybody && choosed);
  addBtn->SetActive(isAnybody && !choosed);
}

void HeroInfoPanelAwakenPage::SetData(const Ptr<HeroData>& hero) {
  auto row = HeroDataCenter::GetAwakening(*hero->heroTmpl);
  // A refresh of the same hero keeps the choice. Another row, as after an awakening, may ask for
  // other materials, so the old choice is dropped.
  if (heroData != hero || row_ != row) choosedItemList.clear();
  heroData = hero;
  row_ = row;
  if (!row) return;
  qualityDescLabel->SetText(Get(row->prompt[0]));
  skillDescLabel->SetText(Get(row->prompt[2]));
  bool isGrown = hero->heroServerData->stepLv >= row->stage;
  // The empty text is also the mark that the step is reached: TellsStepTip tests the label, not
  // the hero.
  insufficientAdvanceLvTip->SetText(isGrown ? "" : Get("HeroAwaken_Order_number", row->stage));
  // Must come before SetMaterials, which hands out whatever the list still holds.
  ForgetUsedUp(choosedItemList);
  SetMaterials();
}
void HeroInfoPanelAwakenPage::SetMaterials() {
  // Counts through the chosen items, not the places. With places 0 and 1 for certain heroes and
  // two items chosen, these go to places 2 and 3, and place 4 stays empty.
  size_t free = 0;
  bool isInsufficentAdvanceLv = heroData->heroServerData->stepLv < row_->stage;
  for (size_t i = 0; i < materialArray.size(); ++i) {
    auto material = HeroDataCenter::GetAwakenMaterial(*row_, i);
    bool isChosen = material.heroID == 0 && free < choosedItemList.size();
    materialArray[i]->SetData(material, isChosen ? choosedItemList[free++] : RewardSlot(), isInsufficentAdvanceLv);
  }
}
std::vector<int> HeroInfoPanelAwakenPage::GetSpecialHeroList() const {
  // The hero itself comes first, and ChooseMaterials allows for this extra entry when it counts
  // the free places.
  std::vector<int> named{heroData->heroTmpl->heroID};
  for (size_t i = 0; i < materialArray.size(); ++i)
    if (int id = HeroDataCenter::GetAwakenMaterial(*row_, i).heroID) named.push_back(id);
  return named;
}
bool HeroInfoPanelAwakenPage::TellsStepTip() const {
  if (insufficientAdvanceLvTip->text.empty()) return false;
  UIPopTipsManager::PopText(insufficientAdvanceLvTip->text);
  return true;
}
void HeroInfoPanelAwakenPage::ChooseMaterials() {
  if (!row_ || TellsStepTip()) return;
  auto named = GetSpecialHeroList();
  // The 1 makes up for the hero itself in the list: with two certain heroes it holds three, and 5
  // - 3 + 1 leaves 3 free. With five, the cast turns the wrapped difference into -1, and the
  // result is 0.
  int free = static_cast<int>(materialArray.size() - named.size()) + 1;
  int grade = 0;
  // One grade goes to the panel for all free places; if theirs differ, the last one counts.
  for (size_t i = 0; i < materialArray.size(); ++i)
    if (auto material = HeroDataCenter::GetAwakenMaterial(*row_, i); material.heroID == 0) grade = material.heroStar / 10000;
  auto done = Bound(this, [this](std::vector<RewardSlot> chosen) {
    // The page may have been given a hero without an awakening while the panel was open.
    if (!row_) return;
    choosedItemList = std::move(chosen);
    SetMaterials();
  });
  OpenPanel(UIPanelDefine::UIAwakeChoosePanel, AwakeChoice{grade, choosedItemList, free, named, done});
}
void HeroInfoPanelAwakenPage::RemoveMaterial(RewardSlot material) {
  if (TellsStepTip()) return;
  std::erase_if(choosedItemList, [&](auto& one) { return one.kind == material.kind && one.id == material.id; });
  SetMaterials();
}
std::vector<AwakenConsumeBase> HeroInfoPanelAwakenPage::BuildAwakenConsumeList() const {
  enum { Hero = 1, Fragments = 2, Item = 3 };
  std::vector<AwakenConsumeBase> list;
  // Empty places are left out, so a list shorter than the five places tells OnAwakenBtnClicked
  // that a material is lacking.
  for (auto& material : materialArray)
    if (auto& used = material->choosed)
      list.push_back({.ConsumptionType = used.kind == ItemKinds::Hero         ? Hero
                                         : used.kind == ItemKinds::NormalItem ? Item
                                                                              : Fragments,
                      .Id = used.id});
  return list;
}
// Why no hero of the chosen kind can be used up: each is locked or away. Empty if one can.
std::string HeroInfoPanelAwakenPage::GetWhyHeld(const RewardSlot& used) const {
  if (used.kind != ItemKinds::Hero) return "";
  // Stands if the hero being awakened is the only one of its kind, since the loop passes over it.
  std::string why = "HeroAwaken_InsufficientMaterial";
  for (auto& one : HeroDataCenter::GetHerosByHeroId(used.id)) {
    if (one == heroData) continue;
    // One usable hero is enough: with the first locked and the second free, the reason ends up
    // empty. If none is free, the last one's reason is told.
    why = one->heroServerData->lockHero ? "HeroSystem_HeroLocked" : HeroDataCenter::GetWhyAway(*one);
    if (why.empty()) break;
  }
  return why;
}
void HeroInfoPanelAwakenPage::OnAwakenBtnClicked() {
  if (!row_ || TellsStepTip()) return;
  auto materials = BuildAwakenConsumeList();
  if (materials.size() < materialArray.size()) return Tip("HeroAwaken_InsufficientMaterial");
  for (auto& material : materialArray)
    if (auto why = GetWhyHeld(material->choosed); !why.empty()) return Tip(why);
  // The 0 only asks for what comes back; OnHeroAwakeningRestitutionPanelOk sends 1 to awaken the
  // hero.
  HeronewCGMessage::CG_Awaken_Hero(heroData->heroTmpl->heroID, 0, materials, true);
}
void HeroInfoPanelAwakenPage::OnHeroAwakeningRestitutionPanelOk() {
  // Set before the request goes out, so that it is in place when the answer comes. A refusal
  // clears it again.
  HeroDataCenter::heroes->awakenHeroKey = heroData->heroServerData->key;
  HeronewCGMessage::CG_Awaken_Hero(heroData->heroTmpl->heroID, 1, BuildAwakenConsumeList(), true).IfRefused([] {
    HeroDataCenter::heroes->awakenHeroKey = 0;
  });
}
void HeroInfoPanelAwakenPage::OnHelpBtnClicked() { UIHelpPanel::Show(Get("HeroAwaken_help")); }

void HeroAwakeningRestitutionPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto* page = UIHeroInfoPanel::instance.Get();
  // The rewards come as an argument but the hero doesn't, so it is taken from the hero panel.
  // Without that panel or hero the title stays empty.
  auto hero = page ? HeroDataCenter::GetHeroDataByHeroKey(page->GetCurHeroKey()) : nullptr;
  titleLabel->SetText(hero ? Get("HeroAwaken_AwakenRestitutionConfirm", Get(hero->heroTmpl->nameType)) : "");
  auto back = args.Get<std::vector<Ptr<RewardData>>>(0);
  itemGrid->ShowAwards(back);
  emptyObj->SetActive(back.empty());
}
void HeroAwakeningRestitutionPanel::OnOkBtnClicked() {
  CloseClick();
  // The page builds the list of materials and sends the request. If the hero panel is gone by now,
  // nothing is sent.
  if (auto* page = UIHeroInfoPanel::instance.Get()) page->awakenPage->OnHeroAwakeningRestitutionPanelOk();
}
