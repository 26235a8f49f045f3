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
  CHILD(UISliderEx, heroFragProgress);  // how many of the needed fragments there are
  CHILD(Label, heroFragProgressLbl);
  OPTIONAL_CHILD(Label, artifactLv);
  CHILD(SceneObject, redPointObj);  // a gift to open, something to compose or to raise
  OPTIONAL_CHILD(SceneObject, toBeSoldMark);
  void Show() override;
};

// A thing that the player has chosen to sell, with its price.
class UIBagSellItemDetail : public UISuperGridCell<BagEntry> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, level);  // of a piece of equipment
  CHILD(Label, money);
  void Show() override;
};

// Details of the chosen thing, with buttons to use or sell it.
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
  CHILD(SceneObject, detailBtnMsger);  // shows the hero that the fragments make
  CHILD(SceneObject, exchangeBtn);     // turns universal fragments into the hero's
  CHILD(SceneObject, acquireBtn);      // says where to get more fragments, while there are too few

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

// Details of fragments of equipment: the piece that they make, and how many there are.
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
  CHILD(SceneObject, acquireBtn);  // says where to get more, while there are too few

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
  CHILD(UIBagBottomTabCtr, gradeTabs);  // filters equipment by quality
  CHILD(SceneObject, sellTab);          // shown instead of the details while the player chooses what to sell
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
  Page currentTabType = Items;  // stays the same for the next opening
};
