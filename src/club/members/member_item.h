#pragma once
#include "club/hall/club_records.h"
#include "player/player_face.h"
#include "ui/images.h"
#include "ui/super_grid.h"

// A member in a list of them.
class ClubMemberItemCtrl : public UISuperGridCell<ClubMemberInfoBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, lblJob);
  CHILD(UIImageCtrl, iconLeader);
  CHILD(Label, lblYesterdayAttribution);
  CHILD(Label, lblLastLogin);
  void Show() override;
};
