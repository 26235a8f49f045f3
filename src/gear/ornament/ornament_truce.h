#pragma once
#include "ui/price.h"

// A box over a page. It shrinks away when it is closed.
class ShrinkingBox : public Component {
 public:
  CHILD(SceneObject, animTrans);  // the part of the window that shrinks when it closes
  void Open();
  void ClosePanel();
  void CloseObj();  // closes at once
};

// Uses or buys an item for a truce, during which nobody can snatch the player's chips.
class UIOrnamentBuyMianZhanPanel : public ShrinkingBox {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, lblName);
  CHILD(Label, lblOwnNumber);
  CHILD(Label, lblDes);
  CHILD(PriceCtrl, lblPrice);

  void OpenAndSetData(int item);
  void ShowItemInfo();  // after the bag has changed
  void OnBtnUseClicked();
  void OnBtnBuyClicked();

 private:
  int itemId_ = 0;
  int64_t usedFrom_ = 0;  // how many items there were when one was used; 0: none was used
};

// Shows the two kinds of truce.
class UIOrnamentMianZhanPanel : public ShrinkingBox {
 public:
  CHILD(UIIconCtrl, iconMZ8);
  CHILD(UIIconCtrl, iconMZ1);
  CHILD(Label, lblMZ8);
  CHILD(Label, lblMZ1);
  CHILD(UIOrnamentBuyMianZhanPanel, buyMZPanel);

  void OpenAndSetData();
  void ShowItemInfo();
  void OnBtnMZ8Clicked();
  void OnBtnMZ1Clicked();
};
