/*
 * Lets the player pick the heroes that a recipe uses up. A slot, ChooseHeroNeedMaterialItem, keeps
 * the material and the chosen keys; Choose gathers the keys taken elsewhere and opens
 * SelectHeroMaterialUI with them. That panel works on its own copy, data_, and hands the keys back
 * through the callback to RefreshInfo when the player confirms. Until then the slot keeps its old
 * choice.
 */
#include "hero/hero_material_chooser.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/quality.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"

using NorvikLocalization::Get;

COMPONENT(ChooseHeroNeedMaterialItem, Component, OnClick);
COMPONENT(SelectHeroMaterialItem, UISuperGridItemCtrl);
COMPONENT(SelectHeroMaterialUI, UIPanelCtrlBase, OnClickHero, OnClickSureBtn);
PANEL(SelectHeroMaterialUI, UIPanelDefine::ChooseHeroNeedMaterialItemPanel);

// Colours the number once the choice is complete: two of three gives a plain "2 / 3", three of
// three a green "3 / 3".
static std::string NumberText(const std::vector<int64_t>& chosen, int needed) {
  return Str(std::ssize(chosen) == needed ? "[4dff30]" : "", chosen.size(), " / ", needed);
}

void ChooseHeroNeedMaterialItem::SetInfo(const HeroMaterial& wanted) {
  material = wanted;
  Owner().SetActive(material.heroNum > 0);
  // A material that names a hero takes star and camp from that hero's template, whatever came with
  // the recipe. Without an id the given values stand.
  auto row = material.heroID ? HeroTemplateVODataCenter::GetTemplateVO(material.heroID, true) : nullptr;
  if (row) {
    material.heroStar = row->star;
    material.heroType = row->campType;
  }
  materialStar->SetStar(material.heroStar);
  MUtils::SetHeroCampIcon(material.heroType, materialType);
  materialType->Owner().SetActive(material.heroType > 0);
  // Empties the slot, because earlier choices were made for another material.
  RefreshInfo({});
}
void ChooseHeroNeedMaterialItem::RefreshInfo(std::vector<int64_t> keys) {
  selectedList = std::move(keys);
  numText->SetText(NumberText(selectedList, material.heroNum));
  // The picture is that of the hero chosen last, else of the hero the material names, else a
  // general one by star: 40000 gives anybody, 50000 and above anybodyOfFiveStars.
  auto last = selectedList.empty() ? nullptr : HeroDataCenter::GetHeroDataByHeroKey(selectedList.back());
  auto shown = last ? last->heroTmpl : HeroTemplateVODataCenter::GetTemplateVO(material.heroID, material.heroID > 0);
  constexpr int anybody = 9002014, anybodyOfFiveStars = 9002015, fiveStars = 50000;
  iconSprite->SetImage(shown ? shown->piture : material.heroStar < fiveStars ? anybody : anybodyOfFiveStars);
  SetGrey(!IsFull());
}
void ChooseHeroNeedMaterialItem::SetGrey(bool grey) {
  for (Sprite* part : {static_cast<Sprite*>(iconSprite.Get()), materialType.Get(), materialStar->stars.Get()}) part->grey = grey;
}

// The slot stores only keys, so each one is looked up afresh; a key without a hero counts as
// missing before its template is read.
bool ChooseHeroNeedMaterialItem::MissesOne() const {
  return std::ranges::any_of(selectedList, [this](int64_t key) {
    auto hero = HeroDataCenter::GetHeroDataByHeroKey(key);
    return !hero || !HeroDataCenter::IsMaterial(material, *hero->heroTmpl);
  });
}
void ChooseHeroNeedMaterialItem::Choose(const HeroData& main, std::span<const Handle<ChooseHeroNeedMaterialItem>> all) {
  // This slot's own choices are left out of the list, so they are still offered and can be taken
  // back.
  std::vector<int64_t> taken{main.heroServerData->key};
  for (auto& other : all)
    if (other.Get() != this) taken.insert(taken.end(), other->selectedList.begin(), other->selectedList.end());
  auto keep = Bound(this, [this](std::vector<int64_t> keys) { RefreshInfo(std::move(keys)); });
  OpenPanel(UIPanelDefine::ChooseHeroNeedMaterialItemPanel,
            SelectHeroMaterialData{material, selectedList, std::move(taken), keep, index});
}

void SelectHeroMaterialItem::Show() {
  portrait->SetPortrait(*data);
  auto& told = *data->heroServerData;
  portrait->SetPortraitLockState(told.lockHero == 1 ? HeroPortraitCtrl::Lock::Locked : HeroPortraitCtrl::Lock::None);
  exploringMark->SetActive(told.elegyAutoId > 0);
  if (selectedMark) selectedMark->SetActive(Owner().GetInParents<SelectHeroMaterialUI>()->IsChosen(told.key));
}

// Sorts by level. The order of heroes with the same level is the one that this algorithm produces.
static void SortByLevel(HeroDataCenter::HeroList& heroes, bool highestFirst, ptrdiff_t low, ptrdiff_t high) {
  // Also ends the call for an empty list, which comes with high = -1, before heroes[low] is read.
  if (low >= high) return;
  // Negating the level lets the same ascending loop sort downwards: levels 10, 30, 20 have ranks
  // -10, -30, -20 and come out as 30, 20, 10.
  auto rank = [&](ptrdiff_t at) {
    int level = heroes[static_cast<size_t>(at)]->heroServerData->lv;
    return highestFirst ? -level : level;
  };
  auto move = [&](ptrdiff_t from, ptrdiff_t to) { heroes[static_cast<size_t>(to)] = heroes[static_cast<size_t>(from)]; };
  // The copy leaves a free place at low. The search from the right has to run first to fill it;
  // each move then frees the place that the other side fills, until the pivot goes in where i and
  // j meet.
  auto pivot = heroes[static_cast<size_t>(low)];
  int middle = rank(low);
  ptrdiff_t i = low, j = high;
  while (i < j) {
    while (i < j && rank(j) >= middle) --j;
    move(j, i);
    while (i < j && rank(i) <= middle) ++i;
    move(i, j);
  }
  heroes[static_cast<size_t>(i)] = pivot;
  SortByLevel(heroes, highestFirst, low, i - 1);
  SortByLevel(heroes, highestFirst, i + 1, high);
}

void SelectHeroMaterialUI::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  data_ = args.Get<SelectHeroMaterialData>(0);
  heroGrid->SetCallBackFunction(this, &SelectHeroMaterialUI::OnClickHero);
  Fill(true);
  Follow(EmDataType::HERO_DATA_LIST, &SelectHeroMaterialUI::Refresh, false);  // from an empty list the player can go recruiting
}
void SelectHeroMaterialUI::Fill(bool fromTheStart) {
  auto heroes = HeroDataCenter::GetHerosFor(data_.material, data_.filterHeroKey);
  // Has to come before the grid and the number are shown, as both read selectedHeroKey.
  std::erase_if(data_.selectedHeroKey, [&](int64_t key) {  // a hero who is gone couldn't be taken out of the choice
    return std::ranges::none_of(heroes, [key](auto& hero) { return hero->heroServerData->key == key; });
  });
  SortByLevel(heroes, data_.itemIndex == 0, 0, std::ssize(heroes) - 1);
  heroGrid->SetInfoList(heroes, heroCell, false, fromTheStart);
  emptyObj->SetActive(heroes.empty());
  ShowNumber();
}
bool SelectHeroMaterialUI::IsChosen(int64_t key) const {
  return std::find(data_.selectedHeroKey.begin(), data_.selectedHeroKey.end(), key) != data_.selectedHeroKey.end();
}
void SelectHeroMaterialUI::ShowNumber() { numText->SetText(NumberText(data_.selectedHeroKey, data_.material.heroNum)); }

void SelectHeroMaterialUI::OnClickHero(SelectHeroMaterialItem* item) {
  auto& hero = *item->data;
  auto key = hero.heroServerData->key;
  // Taking a hero back is tried first, so it works even if the hero has meanwhile gone on a quest
  // or into the mineral defense. The tests below only hold up new choices, and with the number
  // complete a further hero is ignored without a tip.
  if (IsChosen(key)) {
    std::erase(data_.selectedHeroKey, key);
  } else if (hero.heroServerData->tavernQuestId > 0) {
    return Tip("TavernQuestWeldTips");
  } else if (CommonFormation::IsInMineralDefense(key)) {
    return Tip("MineralDefenseWeldTips");
  } else if (std::ssize(data_.selectedHeroKey) < data_.material.heroNum) {
    data_.selectedHeroKey.push_back(key);
  }
  ShowNumber();
  // The marks are set in Show through IsChosen, as SetSelectedState does nothing, so the visible
  // cells have to be drawn again.
  heroGrid->RefreshShowingItem();
}
// The number isn't checked: with fewer heroes than needed the keys are still handed over, and the
// slot stays grey.
void SelectHeroMaterialUI::OnClickSureBtn() {
  auto done = data_;  // the callback may open this panel again
  CloseClick();
  if (done.action) done.action(done.selectedHeroKey);
}
