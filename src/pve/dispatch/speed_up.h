#pragma once
#include "core/common_define.h"
#include "staticdata/battle/dispatch_rooms.h"
#include "ui/item_icon.h"

// A speed-up: something that makes the heroes in a room find more. Where heroes are sent, a tap chooses it; elsewhere it is only
// shown.
class ZudadevOnHookSpeedUp : public Component {
 public:
  CHILD(UIIconCtrl, icon);
  CHILD(Label, priceLabel);
  CHILD(Label, gainLabel);
  CHILD(Label, vipLabel);  // shown instead of the offer while the player's VIP level is too low
  CHILD(SceneObject, offer);
  CHILD(SceneObject, tick);
  SETTING(int, payRow, 1);  // the row of elegyAutoPayTemplateVO

  void Show(bool isChosen);
  // Calls `chosen` if the player can pay the price, or agrees to pay with the other currency that the row allows.
  void Choose(VoidDelegate chosen);

 private:
  Row<elegyAutoPayTemplateVO> Pay() const;
  bool IsAllowed() const;
};
