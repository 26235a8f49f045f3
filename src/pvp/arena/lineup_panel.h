#pragma once
#include "hero/hero_list_panel.h"
#include "hero/lineup/lineup_slot.h"
#include "ui/panel.h"

// Arranges the main line-up: heroes are put into its slots and taken out. Nothing is valid before it is saved. Derived classes
// arrange other line-ups by saving them in their own way.
class ArenaLineUpPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, lineUp);
  TEMPLATE(ArenaUpHeroItemCtrl, upHeroItem);
  CHILD(UISuperGrid, heroListGrid);
  TEMPLATE(HeroListItemCtrl, heroItem);
  CHILD(Label, totalCount);  // the number of free slots and of all open ones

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
  std::vector<int64_t> wanted_, saved_;  // keys of the heroes by slot, also for slots that aren't open yet; 0: nobody

 private:
  std::span<int64_t> Open() { return std::span(wanted_).first(static_cast<size_t>(open_)); }
  void ReadSaved();
  void TakeNews();
  void OnExhangeHeroPos(int dragged, int target);
  void Refresh(bool fromTop = false);
  int open_ = 0;                     // the number of open slots, which are the first ones
  HeroDataCenter::HeroList heroes_;  // the strongest first
  std::vector<Handle<ArenaUpHeroItemCtrl>> slots_;
};
