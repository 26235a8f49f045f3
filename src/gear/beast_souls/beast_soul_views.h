#pragma once
#include "gear/beast_souls/beast_soul_data_center.h"
#include "ui/item_icon.h"

// A beast soul and what it adds.
class BeastSoulIconCtrl : public Component {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, attributeLabel);
  void SetInfo(int soulID);  // nothing for 0
};

// A place of the pet for one. A tap offers what could be there.
class GodBeastEquipSoulCtrl : public BeastSoulIconCtrl {
 public:
  CHILD(SceneObject, unequipMark);
  CHILD(SceneObject, betterMark);  // something better waits
  SETTING(int, position, 1);
  void SetData();
  void OnClick();
};
