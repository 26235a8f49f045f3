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

// The end of a duel: what it has won, or how to grow stronger. Both lead back to where it was fought for.
class PVPResultPanel : public UIPanelCtrlBase {
 public:
  CHILD(SceneObject, winPanel);
  CHILD(SceneObject, losePanel);
  CHILD(SceneObject, watchedPanel);  // a duel of others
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
  SETTING(float, showSecondBgTime, 0);   // seconds from the stars to the place for what was won,
  SETTING(float, showRewardTime, 0.3f);  // and from there to the rewards
  // Lost.
  CHILD(FbJieSuanLoseUIPanel, hints);

  void _OnOpen(const Args& args) override;
  void CloseClick() override {}  // every way out changes the scene
  void OnBtnOKClicked();
  void OnBtnReturnToCityClicked();

 private:
  void SetData(const GC_Grab_Result_Msg& result);
  Routine ShowWin(GC_Grab_Result_Msg result);
  bool areStarsShown_ = false;
  Routine showing_;
};
