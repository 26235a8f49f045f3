#pragma once
#include "hero/bag/bag_entry.h"
#include "hero/bag/bottom_tabs.h"
#include "ui/bars.h"
#include "ui/countdown.h"
#include "ui/item_icon.h"
#include "ui/panel.h"
#include "ui/super_grid.h"

class UIBagItemDetail : public UISuperGridCell<BagEntry> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(UISliderEx, heroFragProgress);  // towards a hero or a piece
  CHILD(Label, heroFragProgressLbl);
  OPTIONAL_CHILD(Label, artifactLv);
  CHILD(SceneObject, redPointObj);  // a gift to open, something to compose or to raise
  OPTIONAL_CHILD(SceneObject, toBeSoldMark);
  void Show() override;
};

// One of those that the player wants to sell, with what it brings.
class UIBagSellItemDetail : public UISuperGridCell<BagEntry> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, level);  // of a piece of equipment
  CHILD(Label, money);
  void Show() override;
};

// More about the thing that was chosen, and what can be done with it.
class ItemDetailTab : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, nameLable);
  CHILD(Label, ownNum);
  CHILD(Label, description);
  CHILD(UICountDownTimer, timeRemain);  // time until a perishable item goes bad
  CHILD(Button, useButton);
  CHILD(Label, useLabel);
  CHILD(Button, sellButton);
  CHILD(SceneObject, detailBtnMsger);  // to the hero that fragments make
  CHILD(SceneObject, exchangeBtn);     // universal fragments become the hero's
  CHILD(SceneObject, acquireBtn);      // to where more fragments are, while there are too few

  void RefreshDetail(const BagEntry& entry);
  void onUseClick();
  void OnSellClick();
  void ShowHeroFragmentDetail();
  void OnExchangeClick();
  void OnAcquireClick();

 private:
  void TimeOver();
  BagEntry entry_;
};

// Fragments of a piece of equipment: what it will be, and how many are there.
class FragmentDetailTab : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, nameLabel);
  CHILD(Label, fragLabel);
  CHILD(Label, type);
  CHILD(Label, property1);
  CHILD(Label, property1num);
  CHILD(Label, description);
  CHILD(Label, synthesisLabel);
  CHILD(Button, button);
  CHILD(SceneObject, acquireBtn);  // to where more are, while there are too few

  void RefreshDetail(const BagEntry& fragments);
  void onSynthesisClick();
  void OnAcquireClick();

 private:
  BagEntry entry_;
};

// All that the player carries: items, hero fragments, and the equipment that nobody wears with its fragments.
class UIBagPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabs);
  CHILD(UISuperGrid, bagItemGrid);
  TEMPLATE(UIBagItemDetail, itemTemplate);
  CHILD(ItemDetailTab, leftDetailTab);
  CHILD(FragmentDetailTab, fragmentDetailTab);
  CHILD(UIBagBottomTabCtr, gradeTabs);  // of equipment, by its quality
  CHILD(SceneObject, sellTab);          // in place of the details, while the player picks what to sell
  CHILD(UISuperGrid, sellGrid);
  TEMPLATE(UIBagSellItemDetail, sellItem);
  CHILD(Label, sellTotal);
  CHILD(SceneObject, emptyObj);
  OPTIONAL_CHILD(Button, sellSeveralBtn);  // grey where nothing can be sold, and while the player picks
  OPTIONAL_CHILD(Button, sellChosenBtn);   // grey until something is picked

  void OnCreate() override;
  void _OnOpen(const Args& args) override;
  void OnRightTabClick(int index);
  void OnBottomTabClick(int equipGrade);  // 0: all
  void onBagItemClick(UIBagItemDetail* cell);
  void HideAllDetail();
  void NoSelectDetail() { HideAllDetail(); }
  void OnReadItemGoneBad();  // the dot of what the player is reading goes out
  void onSellClick();
  void OnSellConfirmClick();
  void OnSellCancelClick();

 private:
  void OnBagUpdated();
  void ShowComposed(const Args& args);
  void ShowSellList();
  bool IsToBeSold(const BagEntry& entry) const;
  bool isSellMode = false;
  std::vector<BagEntry> sellList;
  enum Page { Items, HeroFragments, Equipment, EquipFragments };
  void RefreshBagGrid();
  std::vector<BagEntry> EntriesOf(Page page) const;
  void ShowDetail(const BagEntry& entry, int index);
  Page currentTabType = Items;  // the player finds it again
};
