#pragma once
#include "battle/hud/battle_info.h"
#include "battle/hud/boss_info.h"
#include "battle/hud/followers.h"

class MonsterAI;
class PathEntranceMark;

// The stars that the time which is left is worth.
class UIStarProgress : public Component {
 public:
  CHILD(Sprite, sprProgress);
  CHILDREN(Sprite, sprStar, 3);
  void SetProgress(float left);
};

// What the level is about: its boss, its time, its score.
class UIBattleLevelPanel : public Component {
 public:
  static inline Handle<UIBattleLevelPanel> instance;
  CHILD(BattleInfo, battleInfo);
  CHILD(BossInfoCtrl, bossInfo);
  CHILD(UIStarProgress, starProgress);
  CHILD(SceneObject, goLimitTime);
  CHILD(Label, labelTime);
  CHILD(SceneObject, daily_Score);
  CHILD(Label, daily_labelScore);
  CHILD(Label, labelTarget);
  CHILD(Sprite, daily_sliderScore);
  void OnCreate() override { instance = this; }
  void Step() override;

 private:
  void ShowBoss();
  void ShowTime();
  void ShowScore();
  Handle<MonsterAI> shownBoss_;
  Changed<int> seconds_;
  Changed<int> score_;
};

// Where the next monsters come from, and how long until then. A tap calls them at once, for what the time is worth.
class UIMonsterSpawnCtrl : public Component {
 public:
  CHILD(UIPointToMainCam, pointToCam);
  CHILD(Sprite, sprSpwanEnemyCD);
  void SetEntrance(PathEntranceMark& mark);
  void ShowSpawnCD(float left) { sprSpwanEnemyCD->fillAmount = left; }
  void OnClick();
};

// Where an end point is, and how many hearts are left.
class UIEndPointSpawnCtrl : public Component {
 public:
  CHILD(UIPointToMainCam, pointToCam);
  CHILD(Label, hpText);
};

// Marks on the battlefield.
class UIBattleDynamicPanel : public Component {
 public:
  TEMPLATE(UIMonsterSpawnCtrl, spawn);
  CHILD(SceneObject, spawnList);
  TEMPLATE(UIEndPointSpawnCtrl, endPoint);
  void Step() override;

 private:
  void ShowEntrances();
  void ShowEndPoints();
  std::vector<Handle<UIEndPointSpawnCtrl>> endPoints_;
  std::vector<Handle<UIMonsterSpawnCtrl>> spawns_;
};
