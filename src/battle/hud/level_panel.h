#pragma once
#include "battle/hud/battle_info.h"
#include "battle/hud/boss_info.h"
#include "battle/hud/followers.h"
#include "engine/hook.h"
#include "ui/item_icon.h"

class MonsterAI;
class PathEntranceMark;

// The stars that the time which is left is worth.
class UIStarProgress : public Component {
 public:
  CHILD(Sprite, sprProgress);
  CHILDREN(Sprite, sprStar, 3);
  void SetProgress(float left);
};

// What a daily fight asks for, and what its score has earned so far.
struct DailyGoal {
  std::string target;
  int kind = 0;
  int id = 0;
  int64_t earned = 0;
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
  CHILD(UIIconCtrl, daily_earned);
  CHILD(FlyBallManager, scoreFlyBallManager);
  void OnCreate() override;
  void Step() override;
  static void ShowScoreBall(glm::vec3 from, int score);  // the score counts when it arrives
  static void ShowKill(glm::vec3 at);

  static inline Hook<std::optional<DailyGoal>(int score)> dailyGoal;  // installed by the feature

 private:
  void ShowBoss();
  void ShowTime();
  void ShowScore();
  Handle<MonsterAI> shownBoss_;
  Changed<int> seconds_;
  Changed<int> left_;
  int score_ = 0;
};

// Where the next monsters come from, and how long until then. A tap calls them at once, for what the time is worth.
class UIMonsterSpawnCtrl : public Component {
 public:
  CHILD(SceneObject, transBreath);
  CHILD(UIPointToMainCam, pointToCam);
  CHILD(Sprite, sprSpwanEnemyCD);
  void SetEntrance(PathEntranceMark& mark);
  void ShowSpawnCD(float left) { sprSpwanEnemyCD->fillAmount = left; }
  void OnEnabled() override;
  void OnClick();
};

// Where an end point is, and how many hearts are left.
class UIEndPointSpawnCtrl : public Component {
 public:
  CHILD(SceneObject, transBreath);
  CHILD(UIPointToMainCam, pointToCam);
  CHILD(Label, hpText);
  void OnEnabled() override;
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
