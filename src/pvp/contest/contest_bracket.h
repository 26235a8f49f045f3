#pragma once
#include "pvp/bracket.h"
#include "pvp/contest/contest.h"
#include "ui/countdown.h"

class CompetitionRoleCtrl : public BracketPlaceCtrl {
 public:
  void SetData(const ContestRoleInfo* role, Result result);
  void ClickInfo() override;

 private:
  ContestRoleInfo role_;
};

// The knockout of the best eight. The places stand in pairs, the quarter-finals. `lines` lead from the places to the middle of
// each pair, `ways` from there to the semi-finals, `finalLines` to the champion. Each fight has a mark that plays its replay.
class CompetionTop8Ctrl : public Component {
 public:
  CHILDREN(CompetitionRoleCtrl, places, 8);
  CHILDREN(SceneObject, lines, 8);
  CHILDREN(SceneObject, ways, 4);
  CHILDREN(SceneObject, finalLines, 2);
  CHILDREN(SceneObject, marks, 7);
  CHILD(CompetitionRoleCtrl, championRoleCtrl);
  CHILD(Label, lblTitle);
  CHILD(Label, lblTitle2);
  CHILD(UICountDownTimer, lblTime);

  void SetData(const std::vector<ContestBattleInfo>& fights, bool isReview);
  void ClickView(int group);

 private:
  const ContestBattleInfo* Fight(int group) const;
  void ShowPair(int group);
  std::vector<ContestBattleInfo> fights_;
};
