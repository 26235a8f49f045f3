#pragma once
#include "battle/hud/followers.h"
#include "ui/buttons.h"

class HeroAI;
class TowerCtrl;

// Buttons for the hero on the selected post: raise the hero once, take him back for a part of his price, or send a melee hero to
// another place. Other heroes who can be raised get a button over them, which selects their post.
class BattleOperation : public Component {
 public:
  CHILD(UIFollowMainCam, followCam);
  CHILD(UIButton3, heroSell);
  CHILD(Label, labelSellGold);
  CHILD(SceneObject, sellObjs);  // the gold that the player gets back
  CHILD(UIButton3, heroLevelUp);
  CHILD(Label, labelLevelUp);
  CHILD(SceneObject, heroSetGuardPos);
  CHILD(SceneObject, guardTip);
  TEMPLATE(UIFollowMainCam, levelUpTip);
  CHILD(SceneObject, LvBtnsParent);

  void OnHeroSell();
  void OnHeroLevelUp();
  void OnSetGuardPos();  // hides the buttons, so that the player can tap the new place
  void OnLevelUpTip(int post);
  void Show();                       // called when the player taps the hero's post
  void Hide() { isHidden_ = true; }  // until a post is tapped
  void Step() override;
  static bool CanBeRaisedNow(const HeroAI& hero);
  bool Covers(glm::vec2 place, glm::vec2 halfSize) const;  // whether a button or the hint overlaps this area
  bool Covers(const Widget& other) const;
  bool HidesWords(const Widget& words) const;  // whether a button, the hint, or a mark over another hero overlaps the text

 private:
  void ShowOperation(HeroAI& hero);
  void ShowGuardTip(bool isMelee);
  bool IsTaken(const HeroAI& other, glm::vec3 offset) const;
  void ShowLevelUpTips();
  bool OnLevelUp(TowerCtrl& tower);  // false: the player can't pay, or the hero was raised before
  Handle<HeroAI> shown_;
  bool isHidden_ = false;  // the buttons are hidden although the post is still selected
  float DelayCancleSelectTowerTime = 0;
  Handle<TowerCtrl> raised_;
  std::vector<Handle<UIFollowMainCam>> tips_;
};

// The menu at a post.
class TowerMenuPanel : public Component {
 public:
  static inline Handle<TowerMenuPanel> instance;
  void OnCreate() override;
  static void ShowMenu(SceneObject& towerPoint);
  static void Hide();
  void OnClickTower() { Log::Info("OnClickTower"); }
  void OnClickSell() { Log::Info("OnClickSell"); }
};
