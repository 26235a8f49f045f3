#pragma once
#include <memory>

#include "engine/routine.h"

// How a request went. Every sender returns it; a routine can wait for the answer:
//   if (!co_await RecruitCGMessage::CG_Draw(slot, true)) co_return;  // refused or lost: nothing has changed
// and a panel can keep it:
//   if (buying_.IsOpen()) return;
//   buying_ = ShopCGMessage::CG_Buy(good, true);
class Asked {
 public:
  enum class State { Open, Taken, Refused, Lost };  // lost: the player left before an answer came

  Asked() = default;
  explicit Asked(std::shared_ptr<State> state) : state_(std::move(state)) {}
  bool IsOpen() const { return state_ && *state_ == State::Open; }
  bool WasTaken() const { return state_ && *state_ == State::Taken; }
  bool WasRefused() const { return state_ && *state_ == State::Refused; }

  bool await_ready() const { return !IsOpen(); }
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const {
    Waiting::Begin(routine.promise(), [asked = *this] { return !asked.IsOpen(); });
  }
  bool await_resume() const { return WasTaken(); }

 private:
  std::shared_ptr<State> state_;  // the transport's
};
