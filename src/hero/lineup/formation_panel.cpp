/*
 * Shows the player's arena line-up as a row of slots, with the sheet of the hero in the selected
 * slot. The line-up itself lives in ArenaDataCenter; Refresh copies it into the slots and is
 * called after nearly any change. UpHero and OnExhangeHeroPos change that list at once, send the
 * change to the server and ask for the list again if it is refused. A second panel lists the
 * heroes to choose from and hands the chosen one to UpHero through FormationPanel::instance, which
 * is set just while the line-up panel is open.
 */
#include "hero/lineup/formation_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "core/text.h"
#include "hero/hero_growth.h"
#include "hero/hero_list_panel.h"
#include "hero/hero_messages.h"
#include "hero/ids.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/lineup_messages.h"
#include "hero/lineup/my_formation.h"
#include "player/ids.h"
#include "player/role_data_center.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/ids.h"
#include "ui/list_items.h"
#include "ui/red_points.h"

using NorvikLocalization::Get;

COMPONENT(FightPowerChangeAnimation, Component);
COMPONENT(FormationPanelHeroAttributeCtrl, HeroSheetCtrl, OnCardClicked, OnHeroSkinClicked, OnFateListClicked, OnDetailsClicked);
COMPONENT(FormationPanel, UIPanelCtrlBase, OnHeroUpItemClicked, OnChooseHeroBtnClicked, OnCloseBtnClicked,
          OnShowLineUpCtrlDragBtnClicked, OnCloseLineUpCtrlDragBtnClicked);
PANEL(FormationPanel, UIPanelDefine::FormationPanel);

// The change of power.

void FightPowerChangeAnimation::Play(int64_t num) {
  // Ends a change that is still being shown, so a new one never runs beside it.
  Stop();
  if (num == 0) return;
  number_ = num > 0 ? numberAddLabel.Get() : numberReduceLabel.Get();
  moveToTarget->Owner().SetActive(true);
  number_->Owner().SetActive(true);
  // The label is put to 0 and that run is ended, so the new number doesn't start from what an
  // earlier one left there.
  number_->SetNum(0);
  number_->SetNumEnd();
  number_->SetNum(num);
  // Starts last, because Fly waits for the number that was set just before.
  flying_ = Fly();
}
// The routine ends first, so it can't go on with labels that are hidden below. The position is
// reset because a flight may have been broken off halfway.
void FightPowerChangeAnimation::Stop() {
  flying_.Stop();
  moveToTarget->moveObject->position = {};
  numberAddLabel->Owner().SetActive(false);
  numberReduceLabel->Owner().SetActive(false);
}
// Goes on frame by frame: the number runs to its end, then it flies to its target, then it is
// hidden.
Routine FightPowerChangeAnimation::Fly() {
  while (number_->isPlaying()) co_await NextFrame();
  moveToTarget->Play();
  while (moveToTarget->IsPlaying()) co_await NextFrame();
  number_->Owner().SetActive(false);
}

// The hero.

void FormationPanelHeroAttributeCtrl::SetData(Ptr<HeroData> hero) {
  // Must come before the assignment, since it compares with the hero shown until now. Changes of
  // one hero's attributes would otherwise go on over the sheet of another.
  if (hero != herodata) attributeChangeAnima->Stop();
  herodata = hero;
  heroInfoGroup->SetActive(hero != nullptr);
  addHeroTip->SetActive(!hero);
  if (!hero) return;
  auto& told = *hero->heroServerData;
  Show(told, false);
  bigPortraitCtrl->SetLevel(0);  // labelLevel shows the level
  // The hero's level against the player's, such as 35/40.
  labelLevel->SetText(Str(told.lv, "/", RoleDataCenter::Info().lv));
  detailedAttributes->SetData(told, false);
  equipSlotInHero->SetData(hero);
  btnSkin->SetActive(hero->heroTmpl->skinOpen == 1);
  fates->SetData(HeroDataCenter::GetFateDatList(*hero));
}
void FormationPanelHeroAttributeCtrl::OnEquimentChanged(const HeroAttributeBean& before, const HeroAttributeBean& after,
                                                        int towerBefore) {
  // Compares keys, because the two attribute sets carry a key and may belong to a hero who isn't
  // shown.
  if (herodata && herodata->heroServerData->key == after.key) attributeChangeAnima->Play(before, after, true, towerBefore);
}
void FormationPanelHeroAttributeCtrl::OnCardClicked() {
  if (herodata) OpenPanel(UIPanelDefine::HeroInfoPanel, 0, herodata->heroServerData->key);
}
void FormationPanelHeroAttributeCtrl::OnHeroSkinClicked() {
  if (herodata) OpenPanel(UIPanelDefine::HeroSkinChangePanel, herodata);
}
void FormationPanelHeroAttributeCtrl::OnFateListClicked() {
  if (herodata) OpenPanel(UIPanelDefine::UIFateTriggerPanel, herodata);
}

// The line-up.

void FormationPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  instance = this;
  openForClubWar = args.size() > 1 && args.Get<bool>(1);
  // If the table has no row for the player's level, maxHeroCount keeps its earlier value.
  if (auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().lv)) maxHeroCount = level->pvpPlayer;
  // Slots count from 1. With 3 open slots a wish for slot 5 selects 3. The inner max keeps the
  // upper bound at 1 or more, as std::clamp needs a range that isn't reversed.
  selected = std::clamp(args.empty() ? 1 : args.Get<int>(0), 1, std::max(maxHeroCount, 1));
  // With no hero remembered, the first Refresh takes the power as it is and shows no change.
  shownHero = 0;
  // Needs maxHeroCount, and makes the slots that Refresh fills.
  MakeSlots();
  fightPowerChangeAnima->Stop();
  Refresh();
  Follow(EmDataType::HERO_DATA_LIST, &FormationPanel::Refresh);
  Follow(EmDataType::ARENA_DATA, &FormationPanel::Refresh, false);
  Follow(EmDataType::EQUIP_IN_SLOT, &FormationPanel::Refresh);
  Follow(EmDataType::ORNAMENT_IN_SLOT, &FormationPanel::Refresh);
  Follow(EmDataType::ArtifactData, &FormationPanel::Refresh);
  Follow(EmDataType::PLAYERINFO, &FormationPanel::RefreshRedPoints);
  Follow(EmDataType::HeroSlotState, &FormationPanel::OnHeroSlotStateUpdate, false);
  // Asked after the Follow calls above, so that the panel is already listening when the answers
  // come.
  HeronewCGMessage::CG_Open_Hero_Index(true);
  ArenaDataCenter::RequestArenaEmbattle(true);
}
void FormationPanel::_OnResume() { Refresh(); }
void FormationPanel::_OnClose() {
  // Cleared so that ChooseHeroToFormationPanel doesn't call a panel that has closed.
  instance = nullptr;
  UIPanelCtrlBase::_OnClose();
}

void FormationPanel::MakeSlots() {
  int count = StaticDataCenter::GetConstVO()->battle.maxFormationSize;
  // Builds both rows from the same template. Just the row for dragging gets a delegate, so heroes
  // change places there and not in the normal row.
  auto make = [&](auto& slots, SceneObject& row, const ArenaUpHeroItemCtrl::ExhangeHeroPosDelegate& exchange) {
    ProvideItems(slots, row, upHeroItem, count);
    for (int index = 1; index <= count; ++index) {
      auto& slot = *slots[static_cast<size_t>(index - 1)];
      slot.Owner().SetActive(true);
      slot.Owner().name = std::to_string(index);
      slot.showUnlockLv = index == maxHeroCount + 1;  // only for the next slot that opens
      // With a count of 6 and maxHeroCount 3, slots 1 to 3 are open, 4 to 6 are locked, and 4 also
      // shows its level.
      slot.Init(index, index > maxHeroCount, exchange);
      slot.FollowRedPoints();
    }
    if (auto* grid = row.Get<Grid>()) grid->dirty = true;
  };
  make(arenaUpHeroItemList, *lineUp, nullptr);
  make(slotsToDrag_, *lineUpToDrag, Bound(this, &FormationPanel::OnExhangeHeroPos));
  lineUpCtrlDrag->SetActive(false);
}
// Refresh fills one of the two rows at a time, so it has to run after the switch to bring the
// other one up to date.
void FormationPanel::Rearrange(bool begins) {
  lineUpCtrlDrag->SetActive(begins);
  lineUp->SetActive(!begins);
  Refresh();
}
// Takes an index from 1 on, and gives null outside the row. The callers check for that.
ArenaUpHeroItemCtrl* FormationPanel::Slot(int index) const {
  auto& slots = IsRearranging() ? slotsToDrag_ : arenaUpHeroItemList;
  return index < 1 || index > std::ssize(slots) ? nullptr : slots[static_cast<size_t>(index - 1)].Get();
}

void FormationPanel::Refresh() {
  int free = 0;
  for (int index = 1; index <= maxHeroCount; ++index) {
    auto* slot = Slot(index);
    if (!slot) break;
    auto& all = ArenaDataCenter::GetMyFormation();
    // Entries are found by their index and not by their position, because an empty slot has no
    // entry. A missing entry and an unknown hero both give an empty slot.
    auto entry = std::ranges::find(all, index, &ArenaEmbattleInfo::index);
    auto hero = entry == all.end() ? nullptr : HeroDataCenter::GetHeroDataByHeroKey(entry->heroKey);
    slot->SetData(hero);
    slot->Select(index == selected);
    free += !hero;
  }
  // The free slots out of the open ones: with 3 open and 1 empty it reads 1/3.
  totalCount->SetText(Str(free, "/", maxHeroCount));
  auto* slot = Slot(selected);
  // Reads the hero that the loop above has just put into the selected slot.
  heroAttributeCtrl->SetData(slot ? slot->thisHeroData : nullptr);
  RefreshRedPoints();
  // Comes after SetData, because it takes the hero from heroAttributeCtrl.
  PlayFightPowerAnima();
}
void FormationPanel::RefreshRedPoints() {
  auto* slot = Slot(selected);
  // If red points are switched off, the hero counts as missing, which hides both points.
  auto hero = slot && RedPointManager::IsShowRedPoint() ? slot->thisHeroData : nullptr;
  feedUpBtnRedPoint->SetActive(hero && HeroDataCenter::CouldGrow(*hero));
  equipBtnRedPoint->SetActive(hero && HeroDataCenter::ChechHeroEquipMentRedPoint(hero->heroServerData->key));
}
// Shows a change of power, but only if the same hero is still shown.
void FormationPanel::PlayFightPowerAnima() {
  auto hero = heroAttributeCtrl->GetHeroData();
  int64_t key = hero ? hero->heroServerData->key : 0, power = hero ? hero->heroServerData->fightPower : 0;
  int64_t before = std::exchange(shownHero, key);
  if (key != before) fightPowerChangeAnima->Stop();
  // The same hero going from 1200 to 1350 shows 150. With another hero, or none, the new power is
  // just remembered for the next time.
  if (key != 0 && key == before && power != curFightPower) fightPowerChangeAnima->Play(power - curFightPower);
  curFightPower = power;
}

void FormationPanel::OnHeroUpItemClicked(ArenaUpHeroItemCtrl* slot) {
  selected = slot->thisIndex;
  Refresh();
}
void FormationPanel::OnChooseHeroBtnClicked() { OpenPanel(UIPanelDefine::ChooseHeroToFormationPanel); }

void FormationPanel::UpHero(const HeroData& hero) {
  auto& all = ArenaDataCenter::GetMyFormation();
  // Removes the hero who had the slot, so that an index doesn't occur twice. For an empty slot
  // nothing is removed.
  std::erase_if(all, [&](auto& entry) { return entry.index == selected; });
  all.push_back({.heroKey = hero.heroServerData->key, .index = selected, .heroId = hero.heroTmpl->heroID});
  std::ranges::sort(all, {}, &ArenaEmbattleInfo::index);
  // The list has been changed already without waiting for the server, so a refusal must fetch the
  // real one.
  HeronewCGMessage::CG_Change_Hero(selected, hero.heroServerData->key).IfRefused(ArenaDataCenter::AskForMyFormation);
  // Has to happen before Refresh. Replacing a hero of 900 by one of 1000 then shows 100, while
  // filling an empty slot shows nothing.
  if (shownHero != 0) shownHero = hero.heroServerData->key;  // then the difference to the hero before is shown
  ArenaDataCenter::OnMyFormationUpdated();
  Refresh();
}
void FormationPanel::OnServerReceivedChangeHero() {
  Refresh();
  if (auto* slot = Slot(selected)) slot->PlayEffectUp();
}
// Two heroes change places.
void FormationPanel::OnExhangeHeroPos(int dragged, int target) {
  auto *from = Slot(dragged), *onto = Slot(target);
  // Both slots must hold a hero; a drop on an empty or locked one changes nothing.
  if (!from || !onto || !from->thisHeroData || !onto->thisHeroData) return;
  auto& all = ArenaDataCenter::GetMyFormation();
  // Picks the new index in a single step, so no entry is moved back again. For 1 and 3, the entry
  // at 1 gets 3, the one at 3 gets 1, and 2 stays.
  for (auto& entry : all) entry.index = entry.index == dragged ? target : entry.index == target ? dragged : entry.index;
  std::ranges::sort(all, {}, &ArenaEmbattleInfo::index);
  // The message takes the target first, the other way round than this method.
  HeronewCGMessage::CG_Exchange_Hero_Index(target, dragged).IfRefused(ArenaDataCenter::AskForMyFormation);
  ArenaDataCenter::OnMyFormationUpdated();
  Refresh();
}
void FormationPanel::OnHeroSlotStateUpdate(const Args& args) {
  auto opened = args.Get<Ptr<GC_Open_Hero_Index_Msg>>(0);
  // Without a message the loop runs over an empty list.
  for (int index : opened ? opened->indexs : std::vector<int32_t>())
    if (auto* slot = Slot(index)) slot->PlayEffectSlot();
}

void FormationPanel::CloseClick() {
  if (!openForClubWar) return UIPanelCtrlBase::CloseClick();
  // Names the base class on purpose: calling this class's own CloseClick would open the notice
  // again.
  auto close = Bound(this, [this] { UIPanelCtrlBase::CloseClick(); });
  MUtils::ShowNotice(
      Get("ClubWar_SaveFormationTip"),
      [close] {
        // Both answers close the panel, but just this one registers first.
        registerForClubWar();
        close();
      },
      close, Get("ClubWar_Ok"), Get("ClubWar_Cancel"));
}

class LineupHeroItem : public HeroListItemCtrl {
 public:
  CHILD(SceneObject, strongHero);  // the hero should be in the line-up
  void Show() override {
    HeroListItemCtrl::Show();
    strongHero->SetActive(ArenaDataCenter::IsStrongOutside(*data));
  }
};
COMPONENT(LineupHeroItem, HeroListItemCtrl);

// Lists the heroes that aren't in the line-up, the strongest first, to choose one for the selected slot. A tap opens a hero's
// page, a button takes the hero.
class ChooseHeroToFormationPanel : public UIPanelCtrlBase {
 public:
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(LineupHeroItem, heroListItemTemplate);
  CHILD(SceneObject, emptyObj);

  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    heroListGrid->SetCallBackFunction(this, &ChooseHeroToFormationPanel::OnHeroListItemClicked);
    Follow(EmDataType::HERO_DATA_LIST, &ChooseHeroToFormationPanel::RefreshHeroList);
    RefreshHeroList();
  }
  void _OnClose() override {
    // The line-up panel may have closed earlier, so instance can be null here.
    if (FormationPanel::instance) FormationPanel::instance->OnChooseHeroPanelClosed();
    UIPanelCtrlBase::_OnClose();
  }
  void OnHeroListItemClicked(HeroListItemCtrl* item) {
    OpenPanel(UIPanelDefine::HeroInfoPanel, 0, item->data->heroServerData->key);
  }
  void OnHeroChosen(HeroListItemCtrl* item) {
    // Holds the hero on its own, because the item belongs to the list that is closed next.
    auto hero = item->data;
    CloseClick();
    if (FormationPanel::instance) FormationPanel::instance->UpHero(*hero);
  }

 private:
  void RefreshHeroList() {
    auto heroes = HeroDataCenter::GetAllHero();
    // A null result means that the hero isn't in the line-up, so those with an entry are dropped.
    std::erase_if(heroes, [](auto& hero) { return ArenaDataCenter::IsHeroInFormation(hero->heroServerData->key) != nullptr; });
    HeroDataCenter::Sort(heroes, HeroListSortType::SortByPower);
    heroListGrid->SetInfoList(heroes, heroListItemTemplate, false, true);
    emptyObj->SetActive(heroes.empty());
  }
};
COMPONENT(ChooseHeroToFormationPanel, UIPanelCtrlBase, OnHeroListItemClicked, OnHeroChosen);
PANEL(ChooseHeroToFormationPanel, UIPanelDefine::ChooseHeroToFormationPanel);
