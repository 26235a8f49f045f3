#pragma once
#include "core/common_define.h"
#include "engine/routine.h"
#include "ui/awards.h"
#include "ui/buttons.h"

// How results come in: each plays once and then calls back.

// The stars that were won, one after another.
class FbJieSuanStarAnimation : public Component {
 public:
  CHILDREN(Sprite, yellowStarArray, 3);
  CHILDREN(SceneObject, splashEffectArray, 3);
  void Play(int stars, VoidDelegate del);

 private:
  Routine Show(int stars, VoidDelegate del);
  Routine showing_;
};
// Rewards, all at once after a breath.
class FbJieSuanWinAwardGridAnimation : public Component {
 public:
  void Play(VoidDelegate del = nullptr);
  bool IsPlaying() const { return showing_.Running(); }

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
// A button that springs up.
class FbJieSuanWinBtnAnimation : public Component {
 public:
  SETTING(float, startDelay, 0);
  void Play(VoidDelegate del = nullptr);

 private:
  Routine Show(VoidDelegate del);
  Routine showing_;
};
