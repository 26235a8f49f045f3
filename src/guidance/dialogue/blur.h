#pragma once
#include "core/common_define.h"
#include "engine/ui/widgets.h"

// Dims what lies below it as if the eye couldn't make it out yet, and clears again. A veil stands in for the lens.
class BlurOptimizedMore : public Sprite {
 public:
  SETTING(float, blurAnimaDuration, 1);  // seconds
  void SetBlur(float share);             // 1: wholly blurred
  void PlayBlurAnimation(VoidDelegate ended);
  void Step() override;

 private:
  bool isPlayBlurAnima_ = false;
  float blurAnimaTimer_ = 0;
  VoidDelegate playEndCallback_;
};
