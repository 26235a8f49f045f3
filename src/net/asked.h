#pragma once
#include <cstdint>

#include "engine/routine.h"

// How a request went. Every sender returns it; a routine can wait for the answer:
//   if (bool drew = co_await RecruitCGMessage::CG_Draw(slot); !drew) co_return;  // refused or lost: nothing has changed
// and a panel can keep it:
//   if (buying_.IsOpen()) return;
//   buying_ = ShopCGMessage::CG_Buy(good);
class Asked {
 public:
  enum class State : uint8_t { None, Open, Taken, Refused, Lost };  // lost: the player left before an answer came

  bool IsOpen() const { return Now() == State::Open; }
  bool WasTaken() const { return Now() == State::Taken; }
  bool WasRefused() const { return Now() == State::Refused; }

  bool await_ready() const { return !IsOpen(); }
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const {
    Waiting::Begin(routine.promise(), [asked = *this] { return !asked.IsOpen(); });
  }
  bool await_resume() const { return WasTaken(); }

  // For the transport.
  static Asked Begin();
  void End(State how) const;

 private:
  State Now() const;
  int64_t number_ = 0;  // among all requests
};
