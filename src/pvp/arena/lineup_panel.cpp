/*
 * Lets the player fill the slots of a line-up from his heroes and saves the result. wanted_ is
 * what the screen shows and saved_ what counts as stored; their difference decides whether news
 * from the server may replace the player's choice and whether there is anything to save. Edits
 * change wanted_ and then call Refresh, which redraws the slots and the list from it. Exchanging
 * two heroes and closing the panel save at once, while other edits wait for the button or for
 * closing.
 */
#include "pvp/arena/lineup_panel.h"

#include "core/localization.h"
#include "core/notices.h"
#include "hero/lineup/ids.h"
#include "hero/lineup/my_formation.h"
#include "player/role_data_center.h"
#include "pve/ids.h"
#include "pvp/arena/arena_data_center.h"
#include "staticdata/shared/role.h"
#include "staticdata/static_data_center.h"
#include "ui/list_items.h"

COMPONENT(ArenaLineUpPanel, UIPanelCtrlBase, OnHeroItemClicked, OnHeroUpItemClicked, OnAutomaticSelectBtnClicked,
          OnRemoveAllBtnClicked, OnSaveBtnClicked);
PANEL(ArenaLineUpPanel, UIPanelDefine::ArenaLineUpPanel);

using NorvikLocalization::Get;

void ArenaLineUpPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  auto level = PlayerExpTemplateVODataCenter::GetTemplateVO(RoleDataCenter::Info().lv);
  int all = StaticDataCenter::GetConstVO()->battle.maxFormationSize;
  // Without a row for the player's level no slot is open, and a row can't open more than the
  // maximum.
  open_ = std::min(level ? level->pvpPlayer : 0, all);
  ProvideItems(slots_, *lineUp, upHeroItem, all);
  for (int index = 1; index <= all; ++index) {
    // Slots are numbered from 1, the vector from 0. Closed slots get an item too and are marked by
    // index > open_.
    auto& slot = *slots_[static_cast<size_t>(index - 1)];
    slot.Owner().SetActive(true);
    slot.Init(index, index > open_, Bound(this, &ArenaLineUpPanel::OnExhangeHeroPos));
    slot.Select(false);
  }
  if (auto* grid = lineUp->Get<Grid>()) grid->dirty = true;

  // The slots must exist by now, because ReadSaved takes the size of saved_ from them.
  ReadSaved();
  wanted_ = saved_;
  heroes_ = HeroDataCenter::GetAllHero();
  HeroDataCenter::Sort(heroes_, HeroListSortType::SortByPower);
  heroListGrid->SetCallBackFunction(this, &ArenaLineUpPanel::OnHeroItemClicked);
  Refresh(true);
  Follow(EmDataType::ARENA_DATA, &ArenaLineUpPanel::TakeNews, false);
  // Asked for last, when the panel already follows the event that brings the answer to TakeNews.
  ArenaDataCenter::RequestArenaEmbattle(true);
}
// Takes over the line-up that the server tells, unless the player has changed his own meanwhile.
void ArenaLineUpPanel::TakeNews() {
  // Must be compared before ReadSaved replaces saved_; afterwards any news would look like a
  // change by the player.
  bool isArranged = IsFormationChanged();
  ReadSaved();
  if (!isArranged) wanted_ = saved_;
  Refresh();
}
void ArenaLineUpPanel::ReadSaved() {
  // Starts with all slots empty, so those that the server doesn't mention stay 0. Positions
  // outside 1 to the number of slots are logged and skipped.
  saved_.assign(slots_.size(), 0);
  for (auto& entry : ArenaDataCenter::GetMyFormation())
    if (entry.index >= 1 && entry.index <= std::ssize(saved_))
      saved_[static_cast<size_t>(entry.index - 1)] = entry.heroKey;
    else
      Log::Error(Str("Invalide positon: ", entry.index));
}
void ArenaLineUpPanel::CloseClick() {
  SaveFormation();
  UIPanelCtrlBase::CloseClick();
}
void ArenaLineUpPanel::Refresh(bool fromTop) {
  for (size_t i = 0; i < Open().size(); ++i) slots_[i]->SetData(HeroDataCenter::GetHeroDataByHeroKey(wanted_[i]));
  totalCount->SetText(Str(std::ranges::count(Open(), 0), "/", open_));
  auto others = heroes_;
  // Searches the whole of wanted_, so heroes kept in slots that aren't open are missing from the
  // list too.
  std::erase_if(others, [&](auto& hero) { return std::ranges::count(wanted_, hero->heroServerData->key) > 0; });
  heroListGrid->SetInfoList(others, heroItem, false, fromTop);
}

void ArenaLineUpPanel::OnHeroItemClicked(HeroListItemCtrl* item) {
  auto free = std::ranges::find(Open(), 0);
  if (free == Open().end()) return;
  *free = item->data->heroServerData->key;
  // Read before Refresh, which fills the list anew and may move the item or give it to another
  // hero.
  auto from = item->Owner().WorldPosition();
  Refresh();
  slots_[static_cast<size_t>(free - Open().begin())]->FlyIn(from);
}
void ArenaLineUpPanel::OnHeroUpItemClicked(ArenaUpHeroItemCtrl* slot) {
  wanted_.at(static_cast<size_t>(slot->thisIndex - 1)) = 0;
  Refresh();
}
void ArenaLineUpPanel::OnExhangeHeroPos(int dragged, int target) {
  bool areOpen = std::min(dragged, target) >= 1 && std::max(dragged, target) <= open_;
  // Both slots must be open and the target occupied; dropping a hero on an empty slot changes
  // nothing.
  if (!areOpen || !slots_[static_cast<size_t>(target - 1)]->thisHeroData) return;
  std::swap(wanted_[static_cast<size_t>(dragged - 1)], wanted_[static_cast<size_t>(target - 1)]);
  Refresh();
  SaveFormation();
}
void ArenaLineUpPanel::OnAutomaticSelectBtnClicked() {
  // Clears the closed slots as well, so that no hero can end up in two places.
  std::ranges::fill(wanted_, 0);
  for (size_t i = 0; i < std::min(Open().size(), heroes_.size()); ++i) wanted_[i] = heroes_[i]->heroServerData->key;
  Refresh();
}
void ArenaLineUpPanel::OnRemoveAllBtnClicked() {
  std::ranges::fill(wanted_, 0);
  Refresh();
}

// Saves the line-up, with the heroes in the first slots.
void ArenaLineUpPanel::SaveFormation() {
  if (!IsFormationChanged()) return;
  if (std::ranges::count(Open(), 0) == open_) return Tip("Id_Arena_FormationCannotBeEmpty");
  // Closes gaps without changing the order: 0, 5, 0, 7 becomes 5, 7, 0, 0.
  std::ranges::stable_partition(wanted_, [](int64_t key) { return key != 0; });
  // Counted as saved at once, so closing right after the button doesn't send the same line-up
  // twice.
  auto before = std::exchange(saved_, wanted_);
  ArenaDataCenter::MyFormation mine;
  // Heroes that can't be found are skipped. The index follows the size of the result, so it still
  // runs from 1 without gaps.
  for (int64_t key : wanted_)
    if (auto hero = HeroDataCenter::GetHeroDataByHeroKey(key))
      mine.push_back({.heroKey = key, .index = static_cast<int32_t>(mine.size()) + 1, .heroId = hero->heroTmpl->heroID});
  auto saving = LineupCGMessage::CG_Arena_Embattle_Hero(mine, true);
  saving.IfTaken([] { Tip("Id_General_SaveSucceed"); });
  // After a refusal saved_ goes back to the known formation while wanted_ stays, so the player's
  // choice counts as changed and can be saved again.
  saving.IfRefused(Bound(this, [this] { ReadSaved(); }));
  Refresh();
}
