#pragma once
#include "battle/duel/pvp_data_center.h"
#include "battle/hud/result_animations.h"
#include "battle/hud/result_panel.h"
#include "engine/hook.h"
#include "pvp/replay/pvp_start.h"
#include "ui/panel.h"

// How a duel of the season arena has changed both sides' points.
struct DuelPoints {
  struct Side {
    std::string name;
    int image = 0, frame = 0;
    int before = 0, after = 0;
  };
  Side left, right;
};
class DuelPointsCtrl : public Component {
 public:
  CHILDREN(Label, playerName, 2);
  CHILDREN(UIImageCtrl, icon, 2);
  CHILDREN(UIImageCtrl, iconFrame, 2);
  CHILDREN(Label, scoreChange, 2);
  void Show(const DuelPoints& points);
};

// The result of a duel: the rewards of a victory, or hints after a defeat. Its buttons lead back to where the duel was started.
class PVPResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, winPanel);
  CHILD(SceneObject, losePanel);
  CHILD(SceneObject, watchedPanel);  // shown after a duel of other players
  CHILD(Label, winnerLabel);
  CHILD(PvpVSInfoCtrl, players);
  CHILD(DuelPointsCtrl, points);
  // Won.
  CHILD(SceneObject, successEffect);
  CHILD(FbJieSuanStarAnimation, starAnimation);
  CHILD(SceneObject, awardRoot);
  CHILD(AwardGridCtrl, awardGrid);
  CHILD(FbJieSuanWinAwardGridAnimation, awardGridAnimation);
  CHILD(Label, lblNotGetExtraAward);
  CHILD(FbJieSuanWinBtnAnimation, continueAnimation);
  SETTING(float, showSecondBgTime, 0);   // seconds from the stars to the background of the rewards
  SETTING(float, showRewardTime, 0.3f);  // seconds from there to the rewards
  // Lost.
  CHILD(FbJieSuanLoseUIPanel, hints);

  void _OnOpen(const Args& args) override;
  void CloseClick() override {}  // can't just be closed: its buttons change the scene
  void OnBtnOKClicked();
  void OnBtnReturnToCityClicked();

 private:
  void SetData(const GC_Grab_Result_Msg& result);
  Routine ShowWin(GC_Grab_Result_Msg result);
  bool areStarsShown_ = false;
  Routine showing_;
};
