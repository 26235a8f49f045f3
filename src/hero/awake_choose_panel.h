#pragma once
#include "hero/hero_portrait.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

// The choice of free materials for an awakening.
struct AwakeChoice {
  int chooseGrade = 0;                // stars that a hero, or the hero made of the fragments, must have
  std::vector<RewardSlot> chosen;     // heroes by their form, fragments, or the card that stands in for a hero
  int chooseNeedCount = 0;            // the most that can be chosen
  std::vector<int> configHeroIDList;  // heroes that can't be chosen: the awakening one, and those that it asks for by name
  std::function<void(std::vector<RewardSlot> chosen)> changed;  // called after each change of the choice
};
void ForgetUsedUp(std::vector<RewardSlot>& chosen);  // removes those that the player no longer has

struct AwakeCandidate {
  RewardSlot thing;
  bool isCheck = false;
};
class UIAwakeChooseItemCtrl : public UISuperGridCell<AwakeCandidate> {
 public:
  CHILD(HeroPortraitCtrl, portrait);
  CHILD(UIIconCtrl, itemIcon);  // shown instead for a card
  CHILD(Label, nameLabel);
  CHILD(Label, labelProgress);  // how many fragments there are
  CHILD(SceneObject, goAcquireBtn);
  CHILD(SceneObject, isInArena);
  CHILD(SceneObject, checkToggle);
  void Show() override;
  void OnAcquireClick();
};

// The player chooses the free materials of an awakening, heroes on one page and fragments on the other. Opened with an
// AwakeChoice.
class UIAwakeChoosePanel : public UIPanelCtrlBase {
 public:
  enum Page { Heroes, Fragments };
  CHILD(UITabCtrl, tabs);
  CHILD(UISuperGrid, grid);
  TEMPLATE(UIAwakeChooseItemCtrl, cell);
  CHILD(SceneObject, emptyObj);
  CHILD(Label, numText);

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void OnTabSelected(int page);
  void OnItemClicked(UIAwakeChooseItemCtrl* item);

 private:
  void Refresh() { Fill(false); }
  void Fill(bool fromTheStart);
  std::string Refusal(const RewardSlot& thing) const;  // a text's key
  AwakeChoice data_;
};
