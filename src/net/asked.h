#pragma once
#include <cstdint>
#include <functional>

#include "engine/routine.h"

// How a request went. Every sender returns it; a routine can wait for the answer:
//   if (bool drew = co_await RecruitCGMessage::CG_Draw(slot); !drew) co_return;  // refused or lost: nothing has changed
// and a panel can keep it:
//   if (buying_.IsOpen()) return;
//   buying_ = ShopCGMessage::CG_Buy(good);
class Asked {
 public:
  enum class State : uint8_t { None, Open, Taken, Refused, Lost };  // lost: the player left before a readable answer came

  bool IsOpen() const { return Now() == State::Open; }
  bool WasTaken() const { return Now() == State::Taken; }
  bool WasRefused() const { return Now() == State::Refused; }
  // True while the answer to this request is read. The handler of a message that also comes unasked, or answers several
  // requests, asks this to know whether the message is the awaited one.
  bool IsBeingAnswered() const { return number_ > 0 && number_ == answered_; }

  bool await_ready() const { return !IsOpen(); }
  void await_suspend(std::coroutine_handle<Routine::promise_type> routine) const {
    Waiting::Begin(routine.promise(), [asked = *this] { return !asked.IsOpen(); });
  }
  bool await_resume() const { return WasTaken(); }

  // What is asked next, once this has been answered. A refusal mostly means that things have changed since the player looked:
  //   ShopCGMessage::CG_Buy(good).Then([] { ShopCGMessage::CG_Show_Goods(); });
  void Then(std::function<void()> ask) const;
  void IfTaken(std::function<void()> ask) const;
  void IfRefused(std::function<void()> ask) const;

  // Called by the transport.
  static Asked Begin();
  void Answer() const { answered_ = number_; }  // its answer is read from now on, until End
  void End(State how) const;

 private:
  State Now() const;
  static Routine Follow(Asked asked, std::function<void(bool wasTaken)> next);
  int64_t number_ = 0;  // among all requests
  static inline int64_t answered_ = 0;
};
