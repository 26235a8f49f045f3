#pragma once
#include "gear/equip_views.h"
#include "ui/item_icon.h"
#include "ui/super_grid.h"

// A piece in the list of equipment, with the ways to raise it.
class EquipListItemCtrl : public UISuperGridCell<Ptr<EquipDataInfo>> {
 public:
  CHILD(UIIconCtrl, iconctrl);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblStarLev);
  CHILDREN(EquipAttributeCtrl, lblProperty, 2);
  CHILD(Label, lblEquipHeroDes);
  CHILD(SceneObject, objRefineBtn);
  void Show() override;
  void OnBtnStrengthClicked();
  void OnBtnRefineClicked();
};

// Fragments that make a piece.
class EquipFragmentListItemCtrl : public UISuperGridCell<Ptr<FragmentDataInfo>> {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, nameLabel);
  CHILD(Label, progressLabel);
  CHILD(UIIconCtrl, awardCtrl);  // the piece that they make
  CHILD(SceneObject, objComposeBtn);
  CHILD(SceneObject, objCanNotComposeBtn);
  CHILD(SceneObject, redPoint);
  void Show() override;
  void OnComposeClick();
  void OnGoTraceClick();
};
