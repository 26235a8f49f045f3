#pragma once
#include <deque>

#include "battle/hud/followers.h"
#include "engine/ui/widgets.h"

// The hit points of who fights. What was lost just now is still seen for a moment.
class PvPHpSlider : public Component {
 public:
  CHILD(Sprite, progress);
  CHILD(Sprite, shadow);
  OPTIONAL_CHILD(Label, hpNumber);
  OPTIONAL_CHILD(SceneObject, limitBar);  // marks how far they may still rise
  void InitHp(int64_t maxHp, int64_t curHp);
  void SetHp(int64_t maxHp, int64_t curHp);
  void InitHpByPercent(float share);  // of a boss whose number nobody needs to know
  void ShowLimitBar(float percent, bool positive);
  void Step() override;

 private:
  void SetPercent(float share);
  float wait_ = 0;  // until the shadow shrinks
};

// Mana as points: they light up one by one and go out together. What comes meanwhile waits its turn.
class PvpMpPoint : public Component {
 public:
  static constexpr int SHOW_POINT = 50;  // mana for each
  CHILDREN(Sprite, points, 4);
  void InitValue(int curMp);
  void SetValue(int curMp) { wanted_.push_back(PointsOf(curMp)); }
  int Shown() const { return shown_; }
  void LateStep() override;

 private:
  int PointsOf(int mp) const { return std::clamp(mp / SHOW_POINT, 0, static_cast<int>(points.size())); }
  void Light(int point, bool on);
  int shown_ = 0;
  std::deque<int> wanted_;
  float timer_ = 0;
};

// A part of the mana bar below, which comes and goes a little after its neighbours.
class PvpMpSlider_effectrl : public Component {
 public:
  CHILD(Sprite, glow);
  void Play(bool on, float delay) {
    isOn_ = on;
    delay_ = delay;
    isDue_ = true;
  }
  void InitEffects();
  void Step() override;

 private:
  bool isOn_ = false, isDue_ = false;
  float delay_ = 0;
};
class PvpMpSlider : public Component {
 public:
  CHILDREN(PvpMpSlider_effectrl, effectCtrls, 4);
  void Init();
  void SetPercent(float share);
  int curryShowCount = 0;  // parts that are lit
};

// Hit points and mana over a hero.
class HpAndMpSlider_PVP : public UIFollowMainCam {
 public:
  CHILD(PvPHpSlider, HPSlider);
  CHILD(PvpMpSlider, MPSlider);
  Handle<SceneObject> owner;
};
