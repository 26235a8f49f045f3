#pragma once
#include <deque>

#include "battle/hud/followers.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"
#include "ui/particle_effects.h"

// The hit points of a fighter. Points that were just lost stay visible for a moment.
class PvPHpSlider : public Component {
 public:
  CHILD(Sprite, progress);
  CHILD(Sprite, shadow);
  OPTIONAL_CHILD(Label, hpNumber);
  OPTIONAL_CHILD(SceneObject, limitBar);  // marks how far the hit points can still rise
  void InitHp(int64_t maxHp, int64_t curHp);
  void SetHp(int64_t maxHp, int64_t curHp);
  void InitHpByPercent(float share);  // shows a boss's hit points in percent
  void ShowLimitBar(float percent, bool positive);
  void Step() override;

 private:
  void SetPercent(float share);
  float wait_ = 0;  // seconds until the shadow shrinks
};

// Mana as points: they light up one by one and go out together. Later changes wait until the present one is shown.
class PvpMpPoint : public Component {
 public:
  static constexpr int SHOW_POINT = 50;  // mana for each point
  CHILDREN(Sprite, points, 4);
  TEMPLATE(UIParticleEffect, prefabBlow);  // played over a point that goes out
  void InitValue(int curMp);
  void SetValue(int curMp) { wanted_.push_back(PointsOf(curMp)); }
  int Shown() const { return shown_; }
  void LateStep() override;

 private:
  int PointsOf(int mp) const { return std::clamp(mp / SHOW_POINT, 0, static_cast<int>(points.size())); }
  void Light(int point, bool on);
  std::vector<Handle<UIParticleEffect>> blows_;
  int shown_ = 0;
  std::deque<int> wanted_;
  float timer_ = 0;
};

// A part of the mana bar below, which lights up or goes out a little after its neighbour: first a burst, then its light changes.
class PvpMpSlider_effectrl : public Component {
 public:
  CHILD(Sprite, glow);
  OPTIONAL_CHILD(UIParticleEffect, GetEffect);
  OPTIONAL_CHILD(UIParticleEffect, LostEffect);
  SETTING(float, GetEffectDelay, 0);  // additional seconds before the effect
  SETTING(float, HaveEffectDelay, 0);
  SETTING(float, LostEffectDelay, 0);
  void PlayGetEffect(float delay) { Begin(true, GetEffectDelay + delay); }
  void PlayLostEffect(float delay) { Begin(false, LostEffectDelay + delay); }
  void InitEffects();

 private:
  void Begin(bool isGained, float delay);
  Routine Play(bool isGained, float delay);
  Routine playing_;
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
  void ResetSlider() { MPSlider->Init(); }  // empties the bar for another hero
  void InitSlider(int64_t maxHp, int64_t curHp) { HPSlider->InitHp(maxHp, curHp); }
  void ShowSlider(SceneObject& hero, int64_t curHp, int64_t maxHp, int curMp, int maxMp, float offsetY);
  void HideSlider();
};
