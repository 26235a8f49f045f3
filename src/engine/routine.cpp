/*
 * Runs coroutines that wait by storing a condition. Each promise lists itself in All when its
 * routine starts and leaves a null there when it ends. An awaited object hands its condition to
 * Waiting::Begin; StepAll tests the conditions and resumes the routines whose wait is over. A
 * Routine holds only an id, so it may outlive the coroutine it stands for.
 */
#include "engine/routine.h"

#include "engine/clock.h"
#include "engine/scene_object.h"

namespace {
// The running routines in the order of their start. One that has ended is null until the present loop is over.
std::vector<Routine::promise_type*>& All() {
  static auto* all = new std::vector<Routine::promise_type*>;
  return *all;
}
// Starts at 1, so a default Routine with id 0 matches none.
int64_t nextId = 1;
constexpr int64_t ending = -1;  // the id of a routine that was stopped while it ran; it is destroyed at its next wait
Routine::promise_type* Find(int64_t id) {
  for (auto* routine : All())
    if (routine && routine->id == id) return routine;
  return nullptr;
}
auto HandleOf(Routine::promise_type& routine) { return std::coroutine_handle<Routine::promise_type>::from_promise(routine); }
}  // namespace

Routine::promise_type::promise_type(Component* owner) : owner(owner), id(nextId++) { All().push_back(this); }
// Nulled, not erased, because StepAll and StopAll may be walking the list by index.
Routine::promise_type::~promise_type() { std::replace(All().begin(), All().end(), this, static_cast<promise_type*>(nullptr)); }
Routine Routine::promise_type::get_return_object() {
  Routine routine;
  routine.id_ = id;
  return routine;
}
void Routine::promise_type::unhandled_exception() {
  Guard(owner ? std::string_view(owner->Class().name) : "routine", [] { throw; });
}

bool Routine::Running() const { return Find(id_); }
void Routine::Stop() {
  auto* routine = Find(id_);
  if (!routine) return;
  // The condition is set while the routine waits. A coroutine can't be destroyed while its code
  // runs, so a running one is only marked.
  if (routine->over)
    HandleOf(*routine).destroy();
  else
    routine->id = ending;
}

namespace Waiting {
void Begin(Routine::promise_type& routine, std::function<bool()> over) { routine.over = std::move(over); }
void StepAll() {
  // Routines started during this loop lie beyond count and are first tested at the next call.
  for (size_t i = 0, count = All().size(); i < count; ++i) {
    auto* routine = All()[i];
    if (routine && routine->id == ending) {
      HandleOf(*routine).destroy();
      continue;
    }
    // The owner is checked before over() is called, so the time of Seconds stands still during a
    // pause.
    if (!routine || !routine->over || (routine->owner && !routine->owner->Running()) || !routine->over()) continue;
    // Cleared before resuming, so that Stop takes the routine for a running one.
    routine->over = nullptr;
    HandleOf(*routine).resume();
  }
  std::erase(All(), nullptr);
}
void StopAll(const Component& owner) {
  for (size_t i = 0; i < All().size(); ++i)
    if (auto* routine = All()[i]; routine && routine->owner == &owner) HandleOf(*routine).destroy();
}
}  // namespace Waiting

void Seconds::await_suspend(std::coroutine_handle<Routine::promise_type> routine) const {
  // With frames of 0.25, Seconds(0.6) leaves 0.35, 0.1 and -0.15, so it ends at the third test.
  Waiting::Begin(routine.promise(), [left = seconds]() mutable { return (left -= Clock::DeltaTime()) <= 0; });
}
void RealSeconds::await_suspend(std::coroutine_handle<Routine::promise_type> routine) const {
  Waiting::Begin(routine.promise(), [left = seconds]() mutable { return (left -= Clock::UnscaledDeltaTime()) <= 0; });
}
void NextFrame::await_suspend(std::coroutine_handle<Routine::promise_type> routine) const {
  Waiting::Begin(routine.promise(), [] { return true; });
}
void Until::await_suspend(std::coroutine_handle<Routine::promise_type> routine) const { Waiting::Begin(routine.promise(), over); }
