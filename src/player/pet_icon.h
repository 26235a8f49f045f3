#pragma once
#include "player/role_records.h"
#include "ui/images.h"

// The picture of somebody's pet, as much of it as the template has room for. A tap tells more.
class BeastIconCtrl : public Component {
 public:
  CHILD(UIImageCtrl, iconImage);
  OPTIONAL_CHILD(Sprite, iconBg);
  OPTIONAL_CHILD(Sprite, iconAdvance);
  OPTIONAL_CHILD(Sprite, iconMark);
  OPTIONAL_CHILD(Label, beastName);
  SETTING(std::string, functionName, "");  // the operation that a tap calls instead, found as a button's
  void SetIcon(const RolePet& pet);        // he may have none
  void OnClick();

 private:
  RolePet pet_;
};
