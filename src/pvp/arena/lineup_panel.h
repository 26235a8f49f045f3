#pragma once
#include "hero/hero_list_panel.h"
#include "hero/lineup/lineup_slot.h"
#include "ui/panel.h"

// Arranges the main line-up: heroes are put into its slots and taken out, and nothing counts before it is saved. Another line-up
// can be arranged by a class that says what saving means.
class ArenaLineUpPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, lineUp);
  TEMPLATE(ArenaUpHeroItemCtrl, upHeroItem);
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(HeroListItemCtrl, heroItem);
  CHILD(Label, totalCount);  // free slots and all that are open

  void _OnOpen(const Args& args) override;
  void CloseClick() override;
  void OnHeroItemClicked(HeroListItemCtrl* item);
  void OnHeroUpItemClicked(ArenaUpHeroItemCtrl* slot);
  void OnAutomaticSelectBtnClicked();
  void OnRemoveAllBtnClicked();
  void OnSaveBtnClicked() { SaveFormation(); }

 protected:
  virtual void SaveFormation();
  virtual bool IsFormationChanged() const { return wanted_ != saved_; }
  std::vector<int64_t> wanted_, saved_;  // heroes' keys, slot by slot, also of those that aren't open yet; 0: nobody

 private:
  std::span<int64_t> Open() { return std::span(wanted_).first(static_cast<size_t>(open_)); }
  void ReadSaved();
  void TakeNews();
  void OnExhangeHeroPos(int dragged, int target);
  void Refresh(bool fromTop = false);
  int open_ = 0;                     // so many slots, the first ones
  HeroDataCenter::HeroList heroes_;  // the strongest first
  std::vector<Handle<ArenaUpHeroItemCtrl>> slots_;
};
