/*
 * Runs a frame in a fixed order and keeps the lists behind it: services, components waiting to
 * start, components that step, delayed calls and things to destroy. Game code may leave, cancel or
 * destroy while a list is being walked, so entries are first nulled or queued, and erased once the
 * walk is over. What is passed to Destroy therefore stays in the scene until SweepDestroyed.
 */
#include "engine/frame.h"

#include <vector>

#include "engine/clock.h"
#include "engine/routine.h"
#include "engine/scene_object.h"

namespace {
// A period of 0 means that the call runs once. An empty target marks a call as finished or
// cancelled until RunCalls erases it.
struct DelayedCall {
  Handle<Component> target;
  Callback<> run;
  double due;
  float period;
};
struct FrameState {
  std::vector<std::function<void()>> begin, end;
  std::vector<Handle<Component>> starting;
  std::vector<Component*> steps, lateSteps;  // a component that has left is null until the list is cleaned up
  bool gaps = false;
  std::vector<DelayedCall> calls;
  std::vector<HandleBase> destroyed;
};
FrameState& State() {
  static auto* state = new FrameState;  // components may outlive static objects
  return *state;
}

void RunCalls() {
  auto& calls = State().calls;
  // Calls can add and cancel calls. So the loop uses indexes, and runs only the calls that were there at its start.
  for (size_t i = 0, count = calls.size(); i < count && i < calls.size(); ++i) {
    if (!calls[i].target || calls[i].due > Clock::GameTime()) continue;
    // A copy, because the callback may add calls and so move the vector's elements.
    auto call = calls[i];
    // Counting from the due time keeps the rhythm. A late call catches up once per frame: due at
    // 1.0 with period 0.5, it runs at 2.2 and is then due at 1.5, so it runs again in the next
    // frame.
    if (call.period > 0)
      calls[i].due += call.period;
    else
      calls[i].target = nullptr;
    Guard(call.target->Class().name, call.run);
  }
  std::erase_if(calls, [](auto& call) { return !call.target; });
}
}  // namespace

void Frame::AtBegin(std::function<void()> run) { State().begin.push_back(std::move(run)); }
void Frame::AtEnd(std::function<void()> run) { State().end.push_back(std::move(run)); }

void Frame::Join(Component& component) {
  if (component.started_) return;
  State().starting.emplace_back(&component);
}

void Frame::Leave(Component& component) {
  if (!component.started_) return;
  auto leave = [&](auto& list, bool in) {
    if (!in) return;
    // The entry is nulled, not erased, because Step may be walking this list by index and would
    // skip a component if the rest moved up.
    if (auto at = std::find(list.begin(), list.end(), &component); at != list.end()) {
      *at = nullptr;
      State().gaps = true;
    }
  };
  leave(State().steps, component.class_->steps);
  leave(State().lateSteps, component.class_->lateSteps);
}

void Frame::Step(double realSeconds) {
  auto& state = State();
  Clock::Advance(realSeconds);
  for (auto& run : state.begin) Guard("frame begin", run);

  // The queue is taken out first, so a component that joins during an OnStart waits for the next
  // frame.
  auto starting = std::exchange(state.starting, {});
  for (auto& component : starting) {
    if (!component || component->started_) continue;
    if (!component->running_) continue;  // joins again when it is enabled
    // Set before OnStart, so a component whose OnStart throws still counts as started and isn't
    // started again.
    component->started_ = true;
    if (component->class_->steps) state.steps.push_back(component);
    if (component->class_->lateSteps) state.lateSteps.push_back(component);
    Guard(component->class_->name, [&] { component->OnStart(); });
  }
  // One try block serves many components. After an error, the loop goes on with the component behind the failed one.
  auto stepAll = [](std::vector<Component*>& list, void (Component::*step)()) {
    for (size_t i = 0, count = list.size(); i < count;) try {
        while (i < count) {
          // The index moves on before the call. Otherwise the loop would repeat a component that
          // throws forever, and the handler below couldn't find it at i - 1.
          auto* component = list[i++];
          if (component && component->running_) (component->*step)();
        }
      } catch (const std::exception& error) {
        auto* failed = list[i - 1];
        Log::Error(Str(failed ? failed->class_->name : "a component that is gone", ": ", error.what()));
      }
  };
  stepAll(state.steps, &Component::Step);
  Waiting::StepAll();
  RunCalls();
  stepAll(state.lateSteps, &Component::LateStep);
  for (auto& run : state.end) Guard("frame end", run);
  SweepDestroyed();
}

void Frame::SweepDestroyed() {
  auto& state = State();
  // OnDestroyed may destroy more, so this repeats until nothing is queued.
  while (!state.destroyed.empty()) {
    auto going = std::exchange(state.destroyed, {});
    for (auto& handle : going) {
      // A handle reads as null once its object is gone, so something queued twice, or already gone
      // with its parent, is passed over.
      if (auto* object = dynamic_cast<SceneObject*>(handle.Raw())) {
        object->SetActive(false);
        for (auto* component : object->AllBelow<Component>())
          if (component->created_) Guard(component->class_->name, [&] { component->OnDestroyed(); });
        // An object without a parent is listed among the scene's top objects.
        auto& siblings = object->parent_ ? object->parent_->children_ : Scene::tops_;
        std::erase_if(siblings, [&](auto& sibling) { return sibling.get() == object; });
      } else if (auto* component = dynamic_cast<Component*>(handle.Raw())) {
        component->SetEnabled(false);
        if (component->created_) Guard(component->class_->name, [&] { component->OnDestroyed(); });
        std::erase_if(component->Owner().components_, [&](auto& one) { return one.get() == component; });
      }
    }
  }
  // Step gets here after walking both lists, so closing the gaps no longer disturbs its indexes.
  if (state.gaps) {
    std::erase(state.steps, nullptr);
    std::erase(state.lateSteps, nullptr);
    state.gaps = false;
  }
}

void Destroy(SceneObject* object) {
  if (object) State().destroyed.emplace_back(object);
}
void Destroy(Component* component) {
  if (component) State().destroyed.emplace_back(component);
}

void Component::CallLater(Callback<> call, float seconds, float period) {
  State().calls.push_back({this, std::move(call), Clock::GameTime() + seconds, period});
}
void Component::CancelCalls() {
  // Only the target is cleared, since RunCalls may be in the middle of this list.
  for (auto& call : State().calls)
    if (call.target.Get() == this) call.target = nullptr;
}
void Component::CancelCalls(const Callback<>& which) {
  for (auto& call : State().calls)
    if (call.run == which) call.target = nullptr;
}
bool Component::IsCallPending(const Callback<>& which) const {
  return std::ranges::any_of(State().calls, [&](auto& call) { return call.target && call.run == which; });
}
