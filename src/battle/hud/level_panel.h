#pragma once
#include "battle/hud/battle_info.h"
#include "battle/hud/boss_info.h"
#include "engine/hook.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

class MonsterAI;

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
  int picture = 0;    // the picture of the thing that is counted
  int eachEarns = 0;  // as a kill tells it
  int earnedPicture = 0;
};

// What the level is about: its boss, its time, its score.
class UIBattleLevelPanel : public Component {
 public:
  static inline Handle<UIBattleLevelPanel> instance;
  CHILD(BattleInfo, battleInfo);
  CHILD(BossInfoCtrl, bossInfo);
  CHILD(UIParticleEffect, effectBoss);  // when one comes
  CHILD(UIStarProgress, starProgress);
  CHILD(SceneObject, goLimitTime);
  CHILD(Label, labelTime);
  CHILD(SceneObject, daily_Score);
  CHILD(Label, daily_labelScore);
  CHILD(Label, labelTarget);
  CHILD(Sprite, daily_sliderScore);
  CHILD(UIImageCtrl, daily_imageScore);  // the picture of the thing that is counted
  CHILD(UIIconCtrl, daily_earned);
  CHILD(FlyBallManager, scoreFlyBallManager);
  void OnCreate() override;
  void Step() override;
  // Below it the field can be seen, everywhere or between two sides.
  float LowestFigure(float left = -std::numeric_limits<float>::max(), float right = std::numeric_limits<float>::max()) const;
  // Where words of this size can be read that belong over a place of the screen: over it, or beside it when figures stand there.
  glm::vec3 RoomForWords(glm::vec3 over, glm::vec2 size) const;
  // The score counts when its ball arrives.
  static void ShowScoreBall(glm::vec3 from, int score);
  static void ShowBoxScoreBall(glm::vec3 from, int score) { ShowScoreBall(from, score); }
  static void SetEnemykilled(glm::vec3 enemyPos, int enemyKilled);

  static inline Hook<std::optional<DailyGoal>(int score)> dailyGoal;  // installed by the feature

 private:
  void ShowBoss();
  void InitBossInfo(const MonsterAI& boss);
  void HideBossInfo();
  void KeepClearOfBoss(SceneObject& figures, std::optional<float>& rest) const;  // moves the figures below the boss's bar
  void ShowTime();
  void ShowCountDownTime(float time, float timeLimit);
  void ShowScore();
  void SetScore(int value) { score_ = value; }
  void SetNpcHp(float hpPer1);  // the health of the character whom the player protects or hunts
  Handle<MonsterAI> shownBoss_;
  bool isBossShown_ = false;
  Changed<int> seconds_;
  Changed<int> left_;
  int score_ = 0;
  std::optional<float> scoreRests_, starsRest_;  // how high, without a boss
};
