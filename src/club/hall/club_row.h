#pragma once
#include "club/hall/club_name.h"
#include "club/hall/club_records.h"
#include "ui/super_grid.h"

// A row in a list of clubs that the player can join.
class ClubAddItemCtrl : public UISuperGridCell<ClubInfoBean> {
 public:
  CHILD(ClubNameCtrl, plate);
  CHILD(Label, lblCondition);
  CHILD(Label, lblApply);
  void Show() override;
  void OnApplyOrJoinBtnClicked();
};
