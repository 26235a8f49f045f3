#pragma once
#include "gear/beast_souls/beast_soul_data_center.h"
#include "ui/item_icon.h"

// A beast soul and what it adds.
class BeastSoulIconCtrl : public Component {
 public:
  CHILD(UIIconCtrl, iconCtrl);
  CHILD(Label, attributeLabel);
  void SetInfo(int soulID);  // 0: shows nothing
};

// A place of the pet for a beast soul. A tap opens the choice of souls for this place.
class GodBeastEquipSoulCtrl : public BeastSoulIconCtrl {
 public:
  CHILD(SceneObject, unequipMark);
  CHILD(SceneObject, betterMark);  // the player has a better soul for this place
  SETTING(int, position, 1);
  void SetData();
  void OnClick();
};
