#pragma once
#include "player/player_face.h"
#include "pvp/highest/ids.h"
#include "pvp/highest/war_highest.h"
#include "ui/panel.h"

std::string OpenTips(int levelId);  // tells on which day a level opens

// The screen over the lobby: the level in front, and the player's rank and scores.
class WarhighestPveUIpanel : public UIPanelCtrlBase {
 public:
  static inline Handle<WarhighestPveUIpanel> instance;
  CHILD(PlayerFaceCtrl, roleInfoCtrl);
  CHILD(Label, rankNumLable);
  CHILD(SceneObject, levelObj);  // hidden if the week has no such level
  CHILD(Label, levelNameLabel);
  CHILD(Label, levelOpenTipsLabel);
  CHILD(Label, curLevelScore);
  CHILD(Label, totalScore);

  void _OnOpen(const Args& args) override;
  void CloseClick() override;
  void SetCurLevelInfo(const WarhighestBean* level);
  void OnBtnViewRankPanelClicked() { OpenPanel(UIPanelDefine::WarHighestRankingPanel); }
  void OnHelpClick();

 private:
  void ShowMine();
  void ShowLevels();
};
