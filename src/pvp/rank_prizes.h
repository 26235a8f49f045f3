#pragma once
#include "player/rank_row.h"
#include "ui/awards.h"
#include "ui/medal.h"
#include "ui/panel.h"
#include "ui/tabs.h"

// The prizes for a range of places.
struct RankPrize {
  int first = 0, last = 0;
  Rewards prizes;
  int medal = 0;  // 1 to 3; 0: none
};
class RankPrizeItem : public UISuperGridCell<RankPrize> {
 public:
  CHILD(Label, rankLabel);
  CHILD(RankMedal, medal);
  CHILD(Label, medalLabel);  // the number on the medal of a single place
  CHILD(AwardGridCtrl, awardGrid);
  void Show() override;
};

// A mode's ranking, and the prizes on a second tab. Its looks are the style "ranking and prizes".
class RankPrizesPanel : public UIPanelCtrlBase {
 public:
  CHILD(UITabCtrl, tabCtrl);
  CHILD(SceneObject, rankPage);
  CHILD(UISuperGrid, rankGrid);
  TEMPLATE(UIRankItemDetail, rankItem);
  CHILD(Label, myRankLabel);
  CHILD(Label, myScoreLabel);
  CHILD(SceneObject, prizePage);
  CHILD(UISuperGrid, prizeGrid);
  TEMPLATE(RankPrizeItem, prizeItem);

  void _OnOpen(const Args& args) override;
  void OnTabSelected(int index) {
    if (index == 0) Ask();
  }

 protected:
  virtual void Ask() {}  // asks for the ranking each time when its tab is opened
  virtual std::vector<RankPrize> Prizes() { return {}; }
  void ShowMine(int rank, int64_t score);
};
