/*
 * Plays the gain of stars as one coroutine: the stars appear one by one, fly together to the end
 * of the bar, and then the bar grows while its number counts up. Play starts the routine and keeps
 * it in playing_, which Stop and IsPlaying use. The bar is first set back to the old number, so
 * the caller may hand over a bar that already shows the new one.
 */
#include "pve/levelmap/star_gain.h"

#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(FbGetMoreStarAnimation, Component);

void FbGetMoreStarAnimation::Play(glm::vec3 from, FbStarBoxesCtrl& bar, int before, int after, VoidDelegate playEndCallback) {
  playing_ = Fly(from, &bar, before, after, std::move(playEndCallback));
}
void FbGetMoreStarAnimation::Stop() {
  playing_.Stop();
  for (auto& star : moveStars) star->SetActive(false);
}
Routine FbGetMoreStarAnimation::Fly(glm::vec3 from, Handle<FbStarBoxesCtrl> bar, int before, int after,
                                    VoidDelegate playEndCallback) {
  constexpr float longestFrame = 0.05f, apart = 46;
  // There are only three star objects, so a larger gain still flies three, and a loss flies none.
  auto count = static_cast<size_t>(std::clamp<int>(after - before, 0, static_cast<int>(moveStars.size())));
  auto* newBox = bar->Opens(before);
  if (newBox) newBox->HoldBack();
  bar->ShowStars(before);
  for (auto& star : moveStars) star->SetActive(false);
  for (size_t i = 0; i < count; ++i) {
    co_await Seconds(showStarInterval);
    // Centres the row on from: three stars stand at -46, 0 and 46.
    moveStars[i]->SetWorldPosition(from + glm::vec3((static_cast<float>(i) - static_cast<float>(count - 1) / 2) * apart, 0, 0));
    moveStars[i]->SetActive(true);
    UIAnimCenter::StartAnim(this, moveStars[i], CurveMethod::Scale_Appear, showStarInterval);
  }
  co_await Seconds(showStarInterval);
  auto end = bar->EndOfBar();
  std::vector<glm::vec3> starts;
  for (auto& star : moveStars) starts.push_back(star->WorldPosition());
  // A slow frame counts as 0.05 seconds at most, so that a hitch doesn't swallow the flight.
  for (float time = 0; time < moveStarTime; time += std::min(Clock::DeltaTime(), longestFrame)) {
    for (size_t i = 0; i < count; ++i)
      moveStars[i]->SetWorldPosition(glm::mix(starts[i], end, glm::smoothstep(0.f, 1.f, time / moveStarTime)));
    co_await NextFrame();
  }
  for (auto& star : moveStars) star->SetActive(false);
  // The bar grows, and counts each star as it gets there.
  float start = bar->sliderAward->value, shown = static_cast<float>(after - before);
  bar->ShowStars(after);
  // ShowStars moves the slider as well, so showing the final number for a moment tells where the
  // growth has to end.
  float to = bar->sliderAward->value;
  int counted = before;
  for (float time = 0; time < progressGrowTime; time += std::min(Clock::DeltaTime(), longestFrame)) {
    // From 2 to 5 stars, at 0.4 of the time, this is 2 + int(1.2) = 3. The last star is only
    // reached after the loop, which is why the effect plays once more there.
    int stars = before + static_cast<int>(shown * time / progressGrowTime);
    if (stars > counted) {
      counted = stars;
      bar->starGainEffect->Play();
      UIAnimCenter::StartAnim(this, &bar->lableStarNumber->Owner(), CurveMethod::Scale_Bounce, showStarInterval);
    }
    bar->ShowStars(counted);
    // Has to follow ShowStars, which would otherwise put the slider back to the place of a whole
    // number.
    bar->sliderAward->value = glm::mix(start, to, time / progressGrowTime);
    co_await NextFrame();
  }
  bar->ShowStars(after);
  bar->starGainEffect->Play();
  if (newBox) {
    newBox->Open(openBoxTime);
    co_await Seconds(openBoxTime + endDelayTime);
  }
  if (playEndCallback) playEndCallback();
}
