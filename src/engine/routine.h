#pragma once
#include <coroutine>
#include <functional>

#include "engine/component.h"

// A timed sequence: a member function of a component that waits between its steps and ends with the component.
//   Routine UIRecruitPanel::Reveal(int count) {
//     for (int i = 0; i < count; ++i) { ShowCard(i); co_await Seconds(0.6f); }
//   }
// It runs at once up to its first wait. While its object is inactive it pauses.
// A static function can be a routine, too. It has no owner and goes on when the scene changes.
// A Routine that is kept in a variable is stopped when another one is assigned to the variable.
class Routine {
 public:
  struct promise_type;
  Routine() = default;
  Routine(const Routine&) = default;
  Routine& operator=(const Routine& next) {
    if (next.id_ != id_) Stop();
    id_ = next.id_;
    return *this;
  }
  void Stop();
  bool Running() const;

 private:
  int64_t id_ = 0;
};

namespace Waiting {
struct Until {
  std::function<bool()> over;  // checked in each frame, from the next frame on
};
void Begin(Routine::promise_type& routine, std::function<bool()> over);
void StepAll();  // called by the frame loop
void StopAll(const Component& owner);
}  // namespace Waiting

struct Routine::promise_type {
  Component* owner;  // null: the routine has no owner
  int64_t id;
  std::function<bool()> over;

  template <class T, class... A>
  promise_type(T& first, A&&...) : promise_type(OwnerIn(&first)) {}
  explicit promise_type(Component* owner = nullptr);
  ~promise_type();
  Routine get_return_object();
  std::suspend_never initial_suspend() { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();

 private:
  static Component* OwnerIn(Component* first) { return first; }
  static Component* OwnerIn(const void*) { return nullptr; }
};

template <class... A>
struct std::coroutine_traits<Routine, A...> {
  static_assert((!std::is_reference_v<A> && ...), "a routine outlives its call: take parameters by value");
  using promise_type = Routine::promise_type;
};
template <class C, class... A>
struct std::coroutine_traits<Routine, C&, A...> : std::coroutine_traits<Routine, A...> {
  static_assert(std::is_base_of_v<Component, C>, "a routine is a component's member or a static function");
};

struct WaitBase {
  bool await_ready() const { return false; }
  void await_resume() const {}
};
struct Seconds : WaitBase {  // of game time
  explicit Seconds(float seconds) : seconds(seconds) {}
  float seconds;
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const;
};
struct RealSeconds : WaitBase {
  explicit RealSeconds(float seconds) : seconds(seconds) {}
  float seconds;
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const;
};
struct NextFrame : WaitBase {
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const;
};
struct Until : WaitBase {
  explicit Until(std::function<bool()> over) : over(std::move(over)) {}
  std::function<bool()> over;
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const;
};
