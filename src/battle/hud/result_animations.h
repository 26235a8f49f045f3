#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "ui/awards.h"
#include "ui/buttons.h"
#include "ui/particle_effects.h"
#include "ui/text_effects.h"

// The animations of the result screen. Each plays once and then calls back. Times are in seconds.

// Shows the stars one after another.
class FbJieSuanStarAnimation : public Component {
 public:
  CHILDREN(Sprite, yellowStarArray, 3);
  CHILDREN(SceneObject, splashEffectArray, 3);
  SETTING(std::vector<float>, scaleStartDelayTimeArray, {0.3f, 0.8f, 1.3f});  // delay of each star
  SETTING(float, scaleTime, 0.2f);                                            // time from a star's appearance to its splash
  void Play(int stars, VoidDelegate del);

 private:
  Routine Show(size_t star);
  std::array<Routine, 3> showing_;
  int left_ = 0;  // stars that haven't appeared yet
  VoidDelegate callBackDel_;
};
// Shows all rewards at once, after a short delay.
class FbJieSuanWinAwardGridAnimation : public Component {
 public:
  SETTING(float, activeStartDelayTime, 0.1f);
  SETTING(float, activeTime, 0.3f);
  OPTIONAL_CHILD(UIParticleEffect, appearEffect);
  void PlayAppearEffect(bool play, const AwardCtrl& cell);  // plays the effect on this reward
  void Play(VoidDelegate del = nullptr);
  bool IsPlaying() const { return showing_.Running(); }

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
// Shows cards one after another, each with a flash.
class FbJieSuanCardAnimation : public Component {
 public:
  SETTING(float, activeStartDelayTime, 0.1f);
  SETTING(float, activeTime, 0.2f);  // duration of the flash
  SETTING(float, activeEndDelayTime, 0.2f);
  OPTIONAL_CHILD(SceneObject, appearEffect);
  void Play(VoidDelegate del = nullptr);

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
// Shows up to three counters one after another. Each counts up to its number.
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
// Shows a title for some time before the rest appears.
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
// Lets a button spring up.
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
