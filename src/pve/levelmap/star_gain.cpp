#include "pve/levelmap/star_gain.h"

#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(FbGetMoreStarAnimation, Component);

void FbGetMoreStarAnimation::Play(glm::vec3 from, FbStarBoxesCtrl& bar, int before, int after) {
  playing_.Stop();
  playing_ = Fly(from, &bar, before, after);
}
Routine FbGetMoreStarAnimation::Fly(glm::vec3 from, Handle<FbStarBoxesCtrl> bar, int before, int after) {
  constexpr float interval = 0.2f, flight = 1, longestFrame = 0.05f, apart = 46;
  auto count = static_cast<size_t>(std::clamp<int>(after - before, 0, static_cast<int>(moveStars.size())));
  bar->ShowStars(before);
  for (auto& star : moveStars) star->SetActive(false);
  for (size_t i = 0; i < count; ++i) {
    co_await Seconds(interval);
    moveStars[i]->SetWorldPosition(from + glm::vec3((static_cast<float>(i) - static_cast<float>(count - 1) / 2) * apart, 0, 0));
    moveStars[i]->SetActive(true);
    UIAnimCenter::StartAnim(this, moveStars[i], CurveMethod::Scale_Appear, interval);
  }
  co_await Seconds(interval);
  std::vector<glm::vec3> starts;
  for (auto& star : moveStars) starts.push_back(star->WorldPosition());
  for (float time = 0; time < flight; time += std::min(Clock::DeltaTime(), longestFrame)) {
    for (size_t i = 0; i < count; ++i)
      moveStars[i]->SetWorldPosition(
          glm::mix(starts[i], bar->sliderAward->Owner().WorldPosition(), glm::smoothstep(0.f, 1.f, time / flight)));
    co_await NextFrame();
  }
  for (auto& star : moveStars) star->SetActive(false);
  for (int stars = before; stars < after;) {
    bar->ShowStars(++stars);
    UIAnimCenter::StartAnim(this, &bar->lableStarNumber->Owner(), CurveMethod::Scale_Bounce, interval);
    co_await Seconds(interval);
  }
}
