#pragma once
#include "hero/bag/bag_entry.h"
#include "ui/countdown.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"
#include "ui/tabs.h"

class UIBagItemDetail : public UISuperGridCell<BagEntry> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(ProgressBar, heroFragProgress);  // towards a hero
  CHILD(Label, heroFragProgressLbl);
  CHILD(SceneObject, redPointObj);  // a gift to open, a hero to compose
  void Show() override;
};

// More about the thing that was chosen, and what can be done with it.
class ItemDetailTab : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, nameLable);
  CHILD(Label, ownNum);
  CHILD(Label, description);
  CHILD(UICountDownTimer, timeRemain);  // of what goes bad
  CHILD(Button, useButton);
  CHILD(Label, useLabel);
  CHILD(Button, sellButton);
  CHILD(SceneObject, detailBtnMsger);  // to the hero that fragments make

  void RefreshDetail(const BagEntry& entry);
  void onUseClick();
  void OnSellClick();
  void ShowHeroFragmentDetail();

 private:
  void TimeOver();
  BagEntry entry_;
};

// The player's items and hero fragments.
class UIBagPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabs);
  CHILD(UISuperGrid, bagItemGrid);
  TEMPLATE(UIBagItemDetail, itemTemplate);
  CHILD(ItemDetailTab, leftDetailTab);
  CHILD(SceneObject, emptyObj);

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void OnRightTabClick(int index);
  void onBagItemClick(UIBagItemDetail* cell);
  void HideAllDetail();

 private:
  enum Page { Items, HeroFragments };
  void refreshItemGrid();
  void RefreshFragGrid();
  void refreshGrid(const std::vector<BagEntry>& entries);
  int currentTabType = Items;  // the player finds it again
};
