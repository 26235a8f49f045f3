/*
 * A grid cell for one club member, whose Show fills portrait, job, contribution and last login
 * from the cell's data.
 */
#pragma once
#include "club/hall/club_records.h"
#include "player/player_face.h"
#include "ui/images.h"
#include "ui/super_grid.h"

// A row in a list of members.
class ClubMemberItemCtrl : public UISuperGridCell<ClubMemberInfoBean> {
 public:
  CHILD(PlayerFaceCtrl, player);
  CHILD(Label, lblJob);
  CHILD(UIImageCtrl, iconLeader);
  CHILD(Label, lblYesterdayAttribution);
  CHILD(Label, lblLastLogin);
  void Show() override;
};
