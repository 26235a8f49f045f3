/*
 * Lets the player choose what an awakening will use up: heroes or a card on one tab, fragments on
 * the other, all of one grade. Fill lists what the player has and ticks whatever is in
 * data_.chosen. A tap goes to OnItemClicked, which takes the thing out or, if Refusal has no
 * objection, adds it, then reports through changed and refreshes. Choices are stored as kind and
 * id rather than as a particular hero, so each pair can be chosen once.
 */
#include "hero/awake_choose_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_growth.h"
#include "hero/hero_queries.h"
#include "hero/ids.h"
#include "hero/lineup/common_formation.h"
#include "player/bag_data_center.h"
#include "player/ids.h"
#include "ui/purse.h"

using NorvikLocalization::Get;

COMPONENT(UIAwakeChooseItemCtrl, UISuperGridItemCtrl, OnAcquireClick);
COMPONENT(UIAwakeChoosePanel, UIPanelCtrlBase, OnTabSelected, OnItemClicked);
PANEL(UIAwakeChoosePanel, UIPanelDefine::UIAwakeChoosePanel);

namespace {
// Some tables give fragments the grade itself, others the hero's stars.
int GradeOf(const HeroFragmentTemplateVO& fragments) {
  // Both forms lead to the same grade: 5 stays 5, and 50000 / 10000 is 5 as well.
  constexpr int oneStar = 10000;
  return fragments.star < oneStar ? fragments.star : fragments.star / oneStar;
}
// Ignores the count, as a choice is known by kind and id alone.
bool IsSame(const RewardSlot& a, const RewardSlot& b) { return a.kind == b.kind && a.id == b.id; }
// The hero itself, or the one that the fragments make; 0: a card.
int HeroOf(const RewardSlot& thing) {
  // The id of fragments holds the hero's id before its last two digits: 50123 gives 501.
  return thing.kind == ItemKinds::NormalItem ? 0 : thing.kind == ItemKinds::Hero ? thing.id : thing.id / 100;
}
// The hero that the awakening would use up. Of equal ones that is the lowest that isn't locked or away, and outside of line-ups
// if possible.
Ptr<HeroData> UsedUp(const RewardSlot& thing) {
  auto alike = thing.kind == ItemKinds::Hero ? HeroDataCenter::GetHerosByHeroId(thing.id) : HeroDataCenter::HeroList();
  auto order = [](auto& one) {
    auto& told = *one->heroServerData;
    // False sorts before true, so a free hero of level 80 outside every line-up goes before one of
    // level 1 within a line-up. The key comes last to settle ties, so repeated calls pick the same
    // hero.
    return std::tuple(!HeroDataCenter::CheckCanUpStar(*one), CommonFormation::IsInAnyFormation(told.key), told.lv, told.key);
  };
  auto first = std::ranges::min_element(alike, {}, order);
  return first == alike.end() ? nullptr : *first;
}
bool IsInArena(const RewardSlot& thing) {
  // Asks only about the hero that would be used up, so a hero type with a free copy outside all
  // line-ups isn't marked.
  auto hero = UsedUp(thing);
  using namespace CommonFormation;
  return hero && IsInDefFormationByTarget(PVPFormationTag_ArenaNewDefense, hero->heroServerData->key);
}
}  // namespace

void UIAwakeChooseItemCtrl::Show() {
  auto& thing = data.thing;
  auto row = HeroTemplateVODataCenter::GetTemplateVO(HeroOf(thing));
  auto hero = UsedUp(thing);
  portrait->Owner().SetActive(static_cast<bool>(row));
  itemIcon->Owner().SetActive(!row);
  if (hero)
    portrait->SetPortrait(*hero);
  else if (row)
    portrait->SetPortrait(row, nullptr);
  else
    itemIcon->SetInfo(thing.id, thing.kind, RoleDataCenter::GetMoneyNum(thing.kind, thing.id));
  nameLabel->SetText(row ? "" : GetCommonItemInfo(thing.kind, thing.id).myName);  // the portrait shows a hero's name
  auto fragments = thing.kind == ItemKinds::HeroDebris ? HeroDataCenter::GetHeroDebrisDataByID(thing.id) : nullptr;
  // Green if the stack can be combined, red if not: 30 of 50 that can't be combined yet reads
  // "[ff1800]30[-]/50". Other kinds than fragments show no progress.
  labelProgress->SetText(fragments ? Str(fragments->CouldCompound() ? "[5eff19]" : "[ff1800]",
                                         fragments->heroDebrisServerData.count, "[-]/", fragments->heroDebrisTmpl->synthesis)
                                   : "");
  goAcquireBtn->SetActive(fragments && !fragments->CouldCompound());
  isInArena->SetActive(IsInArena(thing));
  checkToggle->SetActive(data.isCheck);
}
void UIAwakeChooseItemCtrl::OnAcquireClick() { ShowWhereToGet(data.thing.kind, data.thing.id); }

void UIAwakeChoosePanel::OnCreate() { tabs->SetTabs({{Get("Heroes")}, {Get("Bag_tab_HeroFragment")}}); }
void UIAwakeChoosePanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  HeroDataCenter::OnPanelOpened();
  data_ = args.Get<AwakeChoice>(0);
  grid->SetCallBackFunction(this, &UIAwakeChoosePanel::OnItemClicked);
  // Has to come after data_ is set, because selecting a tab leads to Fill, which reads the grade
  // and the choices from it.
  tabs->SelectTab(Heroes);
  for (auto news : {EmDataType::HERO_DATA_LIST, EmDataType::HERO_DEBRIS_DATA_LIST, EmDataType::ITEM_IN_SLOT})
    Follow(news, &UIAwakeChoosePanel::Refresh, false);
}
void UIAwakeChoosePanel::OnTabSelected(int) { Fill(true); }

// Fragments stay chosen as long as they could still awaken their hero, other things as long as the
// player owns at least one.
void ForgetUsedUp(std::vector<RewardSlot>& chosen) {
  std::erase_if(chosen, [](auto& one) {
    return one.kind == ItemKinds::HeroDebris ? !HeroDataCenter::FragmentsCouldAwaken(HeroOf(one))
                                             : RoleDataCenter::GetMoneyNum(one.kind, one.id) < 1;
  });
}
void UIAwakeChoosePanel::Fill(bool fromTheStart) {
  // Runs first, so that the ticks and the number below leave out what is gone.
  ForgetUsedUp(data_.chosen);
  std::vector<AwakeCandidate> items;
  // Lists equal things once: three copies of a hero make a single entry.
  auto add = [&](EItemType kind, int id) {
    RewardSlot thing{kind, id, 1};
    bool isHere = std::ranges::any_of(items, [&](auto& one) { return IsSame(one.thing, thing); });
    if (!isHere) items.push_back({thing, std::ranges::any_of(data_.chosen, [&](auto& one) { return IsSame(one, thing); })});
  };
  if (tabs->curSelect == Heroes) {
    for (auto& hero : HeroDataCenter::GetAllHero())
      if (hero->heroTmpl->star / 10000 == data_.chooseGrade) add(ItemKinds::Hero, hero->heroTmpl->heroID);
    // Puts heroes of the arena's defence behind the others. The card is added after the sort and
    // so stays at the end.
    std::ranges::stable_sort(items, {}, [](auto& one) { return IsInArena(one.thing); });
    // The card is looked up by stars, not by grade: grade 5 asks for 50000.
    int card = HeroDataCenter::GetGeneralCard(data_.chooseGrade * 10000);
    if (card > 0 && BagDataCenter::GetItemNumByID(card) > 0) add(ItemKinds::NormalItem, card);
  } else {
    HeroDataCenter::SortHeroDebrisList();
    // Stacks without a table row are skipped, as their grade can't be known.
    for (auto& stack : HeroDataCenter::GetHeroDebrisData())
      if (stack->heroDebrisTmpl && GradeOf(*stack->heroDebrisTmpl) == data_.chooseGrade)
        add(ItemKinds::HeroDebris, stack->heroDebrisServerData.heroFragmentId);
  }
  grid->SetInfoList(items, cell, false, fromTheStart);
  emptyObj->SetActive(items.empty());
  numText->SetText(Str(data_.chosen.size(), " / ", data_.chooseNeedCount));
}

// Returns the text key of the first objection, or an empty string if the thing may be chosen. The
// full list is checked last, so an objection to the thing itself is told first.
std::string UIAwakeChoosePanel::Refusal(const RewardSlot& thing) const {
  int heroId = HeroOf(thing);
  bool isFragments = thing.kind == ItemKinds::HeroDebris;
  if (isFragments) {
    auto stack = HeroDataCenter::GetHeroDebrisDataByID(thing.id);
    if (!stack || !stack->CouldCompound()) return "hero_Awakening_DebrisNotEnough";
    if (stack->heroDebrisTmpl->canresolve == 1) return "hero_Awakening_HeroCannotResolve";
  }
  // Fragments are refused while the hero they would make is itself among the choices.
  bool isTwice = isFragments && std::ranges::any_of(data_.chosen, [&](auto& one) {
                   return IsSame(one, {ItemKinds::Hero, heroId, 1});
                 });
  // A card has the hero id 0 and passes this check.
  if (heroId > 0 && (isTwice || std::ranges::count(data_.configHeroIDList, heroId) > 0)) return "hero_Awakening_ConfigHeroHave";
  if (auto hero = UsedUp(thing); hero && hero->heroTmpl->canresolve == 1) return "hero_Awakening_HeroCannotResolve";
  return std::ssize(data_.chosen) >= data_.chooseNeedCount ? "hero_Awakening_ChooseFullTip" : "";
}
void UIAwakeChoosePanel::OnItemClicked(UIAwakeChooseItemCtrl* item) {
  auto thing = item->data.thing;
  // A chosen thing is taken out without asking Refusal, so a full list can still be changed.
  if (std::erase_if(data_.chosen, [&](auto& one) { return IsSame(one, thing); }) == 0) {
    if (auto refusal = Refusal(thing); !refusal.empty()) return Tip(refusal);
    data_.chosen.push_back(thing);
  }
  if (data_.changed) data_.changed(data_.chosen);
  Refresh();
}
