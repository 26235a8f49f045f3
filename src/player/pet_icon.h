#pragma once
#include "player/role_records.h"
#include "ui/images.h"

// The icon of a player's pet. Templates can leave parts out. A tap shows details.
class BeastIconCtrl : public Component {
 public:
  CHILD(UIImageCtrl, iconImage);
  OPTIONAL_CHILD(Sprite, iconBg);
  OPTIONAL_CHILD(Sprite, iconAdvance);
  OPTIONAL_CHILD(Sprite, iconMark);
  OPTIONAL_CHILD(Label, beastName);
  SETTING(std::string, functionName, "");  // an operation that a tap calls instead
  void SetIcon(const RolePet& pet);        // the player may have no pet
  void OnClick();

 private:
  RolePet pet_;
};
