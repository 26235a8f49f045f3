#pragma once
#include "engine/hook.h"

// Answers a question of the game in another way for as long as it stands: Instead login(noticeActions::returnToLogin, [] { ...
// });
template <class R, class... A>
class Instead {
 public:
  Instead(Hook<R(A...)>& hook, std::type_identity_t<std::function<R(A...)>> answer) : hook_(hook), before_(hook.answer()) {
    hook = std::move(answer);
  }
  ~Instead() { hook_ = before_; }
  Instead(const Instead&) = delete;

 private:
  Hook<R(A...)>& hook_;
  std::function<R(A...)> before_;
};
