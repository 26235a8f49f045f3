/*
 * Fades a veil sprite from its densest to clear over blurAnimaDuration and then calls the function
 * it was given.
 */
#include "guidance/dialogue/blur.h"

#include "engine/clock.h"

COMPONENT(BlurOptimizedMore, Sprite);

void BlurOptimizedMore::SetBlur(float share) {
  constexpr float densest = 0.9f;
  Owner().SetActive(share > 0);
  SetAlpha(densest * share);
}
void BlurOptimizedMore::PlayBlurAnimation(VoidDelegate ended) {
  SetBlur(1);
  isPlayBlurAnima_ = true;
  blurAnimaTimer_ = 0;
  playEndCallback_ = std::move(ended);
}
void BlurOptimizedMore::Step() {
  constexpr float most = 0.04f;
  if (!isPlayBlurAnima_) return;
  // A slow frame counts as 0.04 s at most, lest it skip the fade.
  blurAnimaTimer_ += std::min(Clock::DeltaTime(), most);
  SetBlur(std::max(1 - blurAnimaTimer_ / blurAnimaDuration, 0.f));
  if (blurAnimaTimer_ < blurAnimaDuration) return;
  isPlayBlurAnima_ = false;
  if (playEndCallback_) playEndCallback_();
}
