#pragma once
#include "core/common_define.h"
#include "engine/ui/widgets.h"

// Looks as if the eye couldn't see clearly yet, and then clears. It is a plain veil over the scene, not a real blur.
class BlurOptimizedMore : public Sprite {
 public:
  SETTING(float, blurAnimaDuration, 1);  // seconds
  void SetBlur(float share);             // share: 1 covers the scene fully, 0 leaves it clear
  void PlayBlurAnimation(VoidDelegate ended);
  void Step() override;

 private:
  bool isPlayBlurAnima_ = false;
  float blurAnimaTimer_ = 0;
  VoidDelegate playEndCallback_;
};
