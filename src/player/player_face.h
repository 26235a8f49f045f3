#pragma once
#include "core/common_define.h"
#include "player/membership_badge.h"
#include "player/vip_widgets.h"
#include "ui/head_icons.h"

// Whom a line of a list is about: the portrait in its frame, the name and the level. A tap on the portrait tells more of the
// player, or does what the list says.
//   player->Show({bean.roleId, bean.name, bean.headIcon, bean.headFrameId, bean.level});
class PlayerFaceCtrl : public Component {
 public:
  struct Player {
    int64_t roleKey = 0;
    std::string name;
    int32_t headIcon = 0, headFrame = 0;
    int32_t lv = 0;  // 0: it isn't told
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
