/*
 * Plays timed steps in a coroutine held by a component that Begin adds to the object and reuses
 * there.
 */
#include "ui/tweens.h"

#include "engine/clock.h"
#include "engine/routine.h"

namespace {
class TweenSequence : public Component {
 public:
  void Play(std::vector<TweenData> steps) { playing_ = PlayAll(std::move(steps)); }

 private:
  Routine PlayAll(std::vector<TweenData> steps) {
    for (auto& step : steps) {
      if (step.func) step.func();
      // Read as the step begins, so it goes on from where the step before left the object.
      auto from = step.go ? step.go->position : glm::vec3(0);
      auto turned = step.go ? step.go->rotation : glm::quat(1, 0, 0, 0);
      for (float time = 0; time < step.duration;) {
        co_await NextFrame();
        time += Clock::UnscaledDeltaTime();
        // Capped so that a long last frame ends exactly at the goal.
        float part = std::min(time / step.duration, 1.f);
        if (step.go && step.desPos) step.go->position = glm::mix(from, *step.desPos, part);
        if (step.go && step.rot) step.go->rotation = glm::slerp(turned, *step.rot, part);
      }
    }
  }
  Routine playing_;
};
COMPONENT(TweenSequence, Component);
}  // namespace

void TweenArray::Begin(SceneObject* object, std::vector<TweenData> steps) {
  if (object) object->GetOrAdd<TweenSequence>()->Play(std::move(steps));
}
void TweenFunction::Begin(SceneObject* object, float duration, VoidDelegate func) {
  if (duration <= 0) return func();
  // A step calls its func when it begins, so an empty timed step goes first.
  TweenArray::Begin(object, {{.duration = duration}, {.func = std::move(func)}});
}
