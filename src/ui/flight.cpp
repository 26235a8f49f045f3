/*
 * Flies an object to a place with a coroutine that moves it once a frame. Both ways to play go
 * through Begin, which ends a running flight and notes the object's home, and then start Fly,
 * which brings the object home again before it reports the end. SendCopies builds a panel of its
 * own for each copy and destroys it in playEnd.
 */
#include "ui/flight.h"

#include "engine/clock.h"
#include "engine/random.h"
#include "ui/panel.h"

COMPONENT(MoveToTargetAnimation, Component, Play);

void MoveToTargetAnimation::Begin() {
  Owner().SetActive(true);
  // This comes before home_ is read, or a spot in mid-air would become the object's home.
  if (IsPlaying()) ReturnHome();
  flight_.Stop();
  home_ = moveObject->WorldPosition();
}
void MoveToTargetAnimation::ReturnHome() {
  moveObject->SetWorldPosition(home_);
  moveObject->scale = glm::vec3(1);
  moveObject->SetActive(true);
}
void MoveToTargetAnimation::Play(VoidDelegate playEnd) {
  Begin();
  // The target is asked anew in each frame, so the flight follows it when it moves and ends early
  // when it is gone.
  auto toTarget = [target = target] { return target ? std::optional(target->WorldPosition()) : std::nullopt; };
  flight_ = Fly(home_, toTarget, std::move(playEnd));
}
void MoveToTargetAnimation::Play(glm::vec3 start, glm::vec3 end, VoidDelegate playEnd) {
  Begin();
  flight_ = Fly(
      start, [end] { return end; }, std::move(playEnd));
}
Routine MoveToTargetAnimation::Fly(glm::vec3 from, Place to, VoidDelegate playEnd) {
  constexpr float longestFrame = 0.04f;
  // The path bends a little up and aside.
  glm::vec3 aside(Random::Seen().Fraction(-120, 120), Random::Seen().Fraction(40, 140), 0);
  // A frame of half a second counts as 0.04, so a stutter doesn't swallow the flight.
  for (float time = 0; time < duration && to(); time += std::min(Clock::UnscaledDeltaTime(), longestFrame)) {
    float done = time / duration;
    auto straight = glm::mix(from, *to(), posCurve.At(done));
    // The bend is 0 at both ends and full halfway; at a quarter of the time it is 0.75.
    moveObject->SetWorldPosition(straight + aside * (4 * done * (1 - done)));
    moveObject->scale = glm::vec3(scaleCurve.At(done));
    moveObject->SetActive(activeCurve.At(done) > 0.5f);
    co_await NextFrame();
  }
  ReturnHome();
  Owner().SetActive(false);
  // This comes last because playEnd may destroy this very object.
  if (playEnd) playEnd();
}

void MoveToTargetAnimation::SendCopies(const SceneObject& picture, glm::vec3 from, SceneObject* to, int count) {
  if (!to || !UIPanelManagerGlobal::instance) return;
  constexpr int overPanels = 700;
  for (int i = 0; i < count; ++i) {
    auto* sky = SceneObject::Create("flying", &UIPanelManagerGlobal::instance->Owner(), true);
    sky->Add<Panel>()->depth = overPanels;
    auto* flight = sky->Add<MoveToTargetAnimation>();
    auto* copy = picture.Clone(sky);
    copy->SetWorldPosition(from);
    copy->SetActive(true);
    flight->moveObject = copy;
    flight->target = to;
    flight->duration = 0.6f + 0.1f * static_cast<float>(i);
    flight->Play([sky] { Destroy(sky); });
  }
}
