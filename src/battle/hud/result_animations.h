#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/particle_effects.h"
#include "ui/text_effects.h"

// How results come in: each plays once and then calls back. Times are seconds.

// The stars that were won, one after another.
class FbJieSuanStarAnimation : public Component {
 public:
  CHILDREN(Sprite, yellowStarArray, 3);
  CHILDREN(SceneObject, splashEffectArray, 3);
  SETTING(std::vector<float>, scaleStartDelayTimeArray, {0.3f, 0.8f, 1.3f});  // until each is seen
  SETTING(float, scaleTime, 0.2f);                                            // from there to its splash
  void Play(int stars, VoidDelegate del);

 private:
  Routine Show(size_t star);
  std::array<Routine, 3> showing_;
  int left_ = 0;  // how many stars are still to come
  VoidDelegate callBackDel_;
};
// Rewards, all at once after a breath.
class FbJieSuanWinAwardGridAnimation : public Component {
 public:
  SETTING(float, activeStartDelayTime, 0.1f);
  SETTING(float, activeTime, 0.3f);
  OPTIONAL_CHILD(UIParticleEffect, appearEffect);
  void PlayAppearEffect(bool play, const AwardCtrl& cell);  // plays the effect on that reward
  void Play(VoidDelegate del = nullptr);
  bool IsPlaying() const { return showing_.Running(); }

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
// Cards, one after another, each with a flash.
class FbJieSuanCardAnimation : public Component {
 public:
  SETTING(float, activeStartDelayTime, 0.1f);
  SETTING(float, activeTime, 0.2f);  // of the flash
  SETTING(float, activeEndDelayTime, 0.2f);
  OPTIONAL_CHILD(SceneObject, appearEffect);
  void Play(VoidDelegate del = nullptr);

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
// Up to three counters that come in one by one and run up to their numbers.
class FbJieSuanWinAwardArrayAnimation : public Component {
 public:
  CHILDREN(SceneObject, moveObjArray, 3);
  CHILDREN(NumberEffect, numberEffect, 3);
  SETTING(float, positionTime, 0.2f);
  SETTING(float, playNumberTime, 0.5f);
  SETTING(float, positionEndDelayTime, 0.1f);
  void Play(VoidDelegate del, int num, bool isAward);
  void ShowDirect();
  void OnCreate() override;

 private:
  Routine Show(VoidDelegate del, int num, bool isAward);
  Routine showing_;
  bool isDirect_ = false;
};
// A title that is looked at for a moment before the rest comes.
class FbJieSuanWinTitleAnimation : public Component {
 public:
  SETTING(float, playTime, 1);
  void Play(VoidDelegate del = nullptr);

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
class FbJieSuanLostTitleAnimation : public FbJieSuanWinTitleAnimation {};
class FbJieSuanStarItem : public Component {
 public:
  CHILD(SceneObject, objShineStar);
  CHILD(SceneObject, objGrayStar);
  void SetShine(bool shines);
  bool IsShine() const { return isShine_; }

 private:
  bool isShine_ = false;
};
// A button that springs up.
class FbJieSuanWinBtnAnimation : public Component {
 public:
  SETTING(float, startDelay, 0);
  SETTING(float, scaleTime, 0.2f);
  SETTING(float, scaleEndDelayTime, 0.2f);
  SETTING(float, startScale, 0.1f);
  SETTING(float, endScale, 1);
  void Play(VoidDelegate del = nullptr);

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
