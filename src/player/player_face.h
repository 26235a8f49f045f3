#pragma once
#include "core/common_define.h"
#include "player/membership_badge.h"
#include "player/vip_widgets.h"
#include "ui/head_icons.h"

// A player in a line of a list: portrait with frame, name and level. A tap on the portrait shows the player, unless the list sets
// another action.
//   player->Show({bean.roleId, bean.name, bean.headIcon, bean.headFrameId, bean.level});
class PlayerFaceCtrl : public Component {
 public:
  struct Player {
    int64_t roleKey = 0;
    std::string name;
    int32_t headIcon = 0, headFrame = 0;
    int32_t lv = 0;  // 0: unknown
    int32_t vip = 0;
    HallMember member;
    VoidDelegate tapped;
  };
  CHILD(UIImageCtrl, headImage);
  CHILD(UIImageCtrl, headImageFrame);
  CHILD(Label, nameLabel);
  CHILD(Label, lvLbl);
  OPTIONAL_CHILD(UIVIPCtrl, vipCtrl);
  OPTIONAL_CHILD(HeadIconFrameCtrl, headFrameCtrl);

  void Show(const Player& player);
  void OnClickIcon();

 private:
  int64_t roleKey_ = 0;
  VoidDelegate tapped_;
};
