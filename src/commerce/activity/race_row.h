#pragma once
#include "player/rank_row.h"
#include "ui/awards.h"

// A place in a race, with what it will win.
class UIRaceRankItem : public UIRankItemDetail {
 public:
  SETTING(int, race, 0);  // the activity's type
  CHILD(AwardGridCtrl, rankRewards);
  void Show() override;
};
