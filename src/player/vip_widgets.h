#pragma once
#include "staticdata/commerce/vip.h"
#include "ui/images.h"

// Shows a player's VIP level. Hidden while a store reviews the game.
class UIVIPCtrl : public Component {
 public:
  OPTIONAL_CHILD(UIImageCtrl, bgImage);
  CHILD(Label, vipLabel);
  SETTING(bool, hideV0, false);
  void SetVIP(int v);
};

// Tells how much more the next higher VIP level allows. A tap leads to the shop that raises the level.
class VipPrivilegeTipCtrl : public Component {
 public:
  CHILD(Label, tipTextLabel);
  SETTING(std::string, tipTextTemplateID, "Vip_Tip_More");  // with places for the level and the number
  SETTING(EmVipPriVilege, vipPrivilege, EmVipPriVilege::None);
  void SetCtrl();
  void OnClick();
};
