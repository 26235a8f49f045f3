#pragma once
#include "staticdata/commerce/vip.h"
#include "ui/images.h"

// Somebody's VIP level. A store that reviews the game sees none.
class UIVIPCtrl : public Component {
 public:
  OPTIONAL_CHILD(UIImageCtrl, bgImage);
  CHILD(Label, vipLabel);
  SETTING(bool, hideV0, false);
  void SetVIP(int v);
};

// How much more of something the next higher VIP level allows. A tap leads to where levels are had.
class VipPrivilegeTipCtrl : public Component {
 public:
  CHILD(Label, tipTextLabel);
  SETTING(std::string, tipTextTemplateID, "Vip_Tip_More");  // of the level and the number
  SETTING(EmVipPriVilege, vipPrivilege, EmVipPriVilege::None);
  void SetCtrl();
  void OnClick();
};
