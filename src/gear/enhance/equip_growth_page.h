#pragma once
#include "gear/equip_views.h"
#include "ui/item_icon.h"

// What the pages that raise a piece of equipment share: the piece, and leafing through all that can be raised there.
class EquipGrowthPage : public Component {
 public:
  CHILD(SceneObject, btnPre);
  CHILD(SceneObject, btnNext);
  CHILD(UIIconCtrl, icon);
  CHILD(Label, lblName);
  CHILD(Label, lblLevel);
  CHILD(Label, lblStarLev);  // the stage of its refining

  void Open(Ptr<EquipDataInfo> piece);  // without one the first
  void Refresh();                       // after anything has changed
  void OnPreEquipBtnClicked() { Leaf(-1); }
  void OnNextEquipBtnClicked() { Leaf(1); }
  int64_t Key() const { return equipDataInfo ? equipDataInfo->equipBagInfo.key : 0; }

 protected:
  virtual BagDataCenter::EquipList Pieces() const = 0;
  virtual void ShowPiece() = 0;  // there may be none
  virtual void Opened() {}
  Ptr<EquipDataInfo> equipDataInfo;

 private:
  void Leaf(int by);
};
