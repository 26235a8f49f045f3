#pragma once
#include "core/common_define.h"
#include "staticdata/battle/dispatch_rooms.h"
#include "ui/item_icon.h"

// Something that makes the heroes in a room find more. Its button ticks it where heroes are sent; elsewhere it only shows what
// there is.
class ZudadevOnHookSpeedUp : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, priceLabel);
  CHILD(Label, gainLabel);
  CHILD(Label, vipLabel);  // instead, while the player's level is too low
  CHILD(SceneObject, offer);
  CHILD(SceneObject, tick);
  SETTING(int, payRow, 1);  // of elegyAutoPayTemplateVO

  void Show(bool isChosen);
  // Calls once the player has what it takes, or wants to pay with something else.
  void Choose(VoidDelegate chosen);

 private:
  Row<elegyAutoPayTemplateVO> Pay() const;
  bool IsAllowed() const;
};
