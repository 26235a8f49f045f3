#pragma once
#include "battle/hud/followers.h"
#include "ui/buttons.h"

class HeroAI;
class TowerCtrl;

// What can be done with the hero on the selected post: raise it once, or take it back for a part of what it cost. One who fights
// hand to hand can be sent to another place with a tap on the ground. Over the other posts a button tells who can be raised, and
// selects them.
class BattleOperation : public Component {
 public:
  CHILD(UIFollowMainCam, followCam);
  CHILD(UIButton3, heroSell);
  CHILD(Label, labelSellGold);
  CHILD(SceneObject, sellObjs);  // the gold that taking the hero back brings
  CHILD(UIButton3, heroLevelUp);
  CHILD(Label, labelLevelUp);
  CHILD(SceneObject, heroSetGuardPos);
  CHILD(SceneObject, guardTip);
  TEMPLATE(UIFollowMainCam, levelUpTip);
  CHILD(SceneObject, LvBtnsParent);

  void OnHeroSell();
  void OnHeroLevelUp();
  void OnSetGuardPos();  // leaves the view free, so that the place can be chosen
  void OnLevelUpTip(int post);
  void Show();                       // called when the hero's post was touched
  void Hide() { isHidden_ = true; }  // until a post is touched
  void Step() override;
  static bool CanBeRaisedNow(const HeroAI& hero);
  bool Covers(glm::vec2 place, glm::vec2 halfSize) const;  // with a button or the hint over them
  bool Covers(const Widget& other) const;
  bool HidesWords(const Widget& words) const;  // whether a button, the hint, or a mark over a hero who can be raised hides them

 private:
  void ShowOperation(HeroAI& hero);
  void ShowGuardTip(bool isMelee);
  bool IsTaken(const HeroAI& other, glm::vec3 offset) const;
  void ShowLevelUpTips();
  bool OnLevelUp(TowerCtrl& tower);  // false when it can't be paid, or was done before
  Handle<HeroAI> shown_;
  bool isHidden_ = false;  // though its post is selected still
  float DelayCancleSelectTowerTime = 0;
  Handle<TowerCtrl> raised_;
  std::vector<Handle<UIFollowMainCam>> tips_;
};

// A menu at a post.
class TowerMenuPanel : public Component {
 public:
  static inline Handle<TowerMenuPanel> instance;
  void OnCreate() override;
  static void ShowMenu(SceneObject& towerPoint);
  static void Hide();
  void OnClickTower() { Log::Info("OnClickTower"); }
  void OnClickSell() { Log::Info("OnClickSell"); }
};
