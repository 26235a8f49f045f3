#pragma once
#include "battle/hud/battle_info.h"
#include "battle/hud/boss_info.h"
#include "engine/hook.h"
#include "ui/item_icon.h"
#include "ui/particle_effects.h"

class MonsterAI;

// Shows how many stars the remaining time is worth.
class UIStarProgress : public Component {
 public:
  CHILD(Sprite, sprProgress);
  CHILDREN(Sprite, sprStar, 3);
  void SetProgress(float left);
};

// The goal of a daily fight, and the rewards earned so far.
struct DailyGoal {
  std::string target;
  int kind = 0;
  int id = 0;
  int64_t earned = 0;
  int picture = 0;    // picture of what is counted
  int eachEarns = 0;  // the amount shown for each kill
  int earnedPicture = 0;
};

// Shows the goals of the level: the boss, the time and the score.
class UIBattleLevelPanel : public Component {
 public:
  static inline Handle<UIBattleLevelPanel> instance;
  CHILD(BattleInfo, battleInfo);
  CHILD(BossInfoCtrl, bossInfo);
  CHILD(UIParticleEffect, effectBoss);  // plays when a boss appears
  CHILD(UIStarProgress, starProgress);
  CHILD(SceneObject, goLimitTime);
  CHILD(Label, labelTime);
  CHILD(SceneObject, daily_Score);
  CHILD(Label, daily_labelScore);
  CHILD(Label, labelTarget);
  CHILD(Sprite, daily_sliderScore);
  CHILD(UIImageCtrl, daily_imageScore);  // picture of what is counted
  CHILD(UIIconCtrl, daily_earned);
  CHILD(FlyBallManager, scoreFlyBallManager);
  void OnCreate() override;
  void Step() override;
  // The lower edge of the counters: of all, or of those between `left` and `right`.
  float LowestFigure(float left = -std::numeric_limits<float>::max(), float right = std::numeric_limits<float>::max()) const;
  // A readable place for a text of this size that belongs to `over`: above it, or beside it if there are counters.
  glm::vec3 RoomForWords(glm::vec3 over, glm::vec2 size) const;
  // The score is added when the ball arrives.
  static void ShowScoreBall(glm::vec3 from, int score);
  static void ShowBoxScoreBall(glm::vec3 from, int score) { ShowScoreBall(from, score); }
  static void SetEnemykilled(glm::vec3 enemyPos, int enemyKilled);

  static inline Hook<std::optional<DailyGoal>(int score)> dailyGoal;  // the daily fights set it

 private:
  void ShowBoss();
  void InitBossInfo(const MonsterAI& boss);
  void HideBossInfo();
  void KeepClearOfBoss(SceneObject& figures, std::optional<float>& rest) const;  // moves the counters below the boss's health bar
  void ShowTime();
  void ShowCountDownTime(float time, float timeLimit);
  void ShowScore();
  void SetScore(int value) { score_ = value; }
  void SetNpcHp(float hpPer1);  // the health of the fighter whom the player protects or hunts
  Handle<MonsterAI> shownBoss_;
  bool isBossShown_ = false;
  Changed<int> seconds_;
  Changed<int> left_;
  int score_ = 0;
  std::optional<float> scoreRests_, starsRest_;  // their normal heights, without a boss
};
