#pragma once
#include "battle/hud/followers.h"
#include "ui/buttons.h"

class HeroAI;
class TowerCtrl;

// What can be done with the hero on the selected post: raise it once, or take it back for a part of what it cost. One who fights
// hand to hand can be sent to another place with a tap on the ground. Over the other posts a button tells who can be raised.
class BattleOperation : public Component {
 public:
  CHILD(UIFollowMainCam, followCam);
  CHILD(UIButton3, heroSell);
  CHILD(Label, labelSellGold);
  CHILD(UIButton3, heroLevelUp);
  CHILD(Label, labelLevelUp);
  CHILD(SceneObject, guardTip);
  TEMPLATE(UIFollowMainCam, levelUpTip);
  CHILD(SceneObject, LvBtnsParent);

  void OnHeroSell();
  void OnHeroLevelUp();
  void OnLevelUpTip(SceneObject* button);
  void Step() override;

 private:
  void LevelUp(TowerCtrl& tower);
  Handle<HeroAI> shown_;
  std::vector<Handle<UIFollowMainCam>> tips_;
};
