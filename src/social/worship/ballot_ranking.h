#pragma once
#include "social/worship/impress_messages.h"
#include "staticdata/commerce/mini_games.h"
#include "ui/super_grid.h"

// Today's ranking of drawn sticks, and its prizes.

struct BallotRankBeanItemData {
  int rankRewardID = 0;  // the prize's grade
  BallotRankBean data;
};
class ImpressBallotRankItem : public UISuperGridCell<BallotRankBeanItemData> {
 public:
  CHILD(Label, rankLabel);
  CHILD(Label, lblRoleName);
  CHILD(Label, lblBallotCode);
  CHILDREN(SceneObject, RankingBG, 4);  // backgrounds for the first four grades
  void Show() override;
};
class ImpressBallotRewardItem : public UISuperGridCell<Row<LuckDrawTemplateVO>> {
 public:
  CHILD(Label, lblRank);
  CHILD(Label, lblQianNumber);
  void Show() override;
};

// A list at the side of a screen. Its arrow slides it out of view and back.
class ImpressRankListHideEffect : public Component {
 public:
  SETTING(float, hideSpeed, 150);  // units a second
  SETTING(float, listWidth, 100);  // how far it slides
  SETTING(bool, isLeft, false);    // the side where it is
  CHILD(SceneObject, impressRankAndRewardList);
  CHILD(SceneObject, hideMarkLeft);  // the arrow for the next direction
  CHILD(SceneObject, hideMarkRight);
  void OnStart() override;
  void Step() override;
  void OnBtnClicked();
  bool isHide = false;

 private:
  float home_ = 0;  // where the list stands while it is seen
};

// The ranking: a short list at the side, and a page with the whole ranking and the prizes.
class ImpressBallotTodayRankPanel : public Component {
 public:
  CHILD(UISuperGrid, gridLeaders);
  TEMPLATE(ImpressBallotRankItem, leader);
  CHILD(SceneObject, BallotRankPanel);
  CHILD(UISuperGrid, gridCQRanks);
  TEMPLATE(ImpressBallotRankItem, rank);
  CHILD(UISuperGrid, gridRewards);
  TEMPLATE(ImpressBallotRewardItem, reward);
  void ShowBallotRankRewards();
  void ShowBallotRanks(const std::vector<BallotRankBean>& entries, int isBest);
  void OpenBallotRankPanel();
  void CloseBallotRankPanel() { BallotRankPanel->SetActive(false); }
};
