#pragma once
#include <functional>
#include <source_location>
#include <vector>

#include "engine/unique_name.h"

// A function that a lower floor calls and a higher floor provides, so that the lower one needs no include:
//   inline Hook<std::optional<int>(const BattleNormalSetVO& wave)> playsToday;            // below
//   ANSWERS(playsToday, [](auto& wave) { return BattleFieldDataCenter::PlaysLeft(wave); });   // above
// If nobody answers, the hook returns its default or an empty value. A test lists all hooks without an answer.
class HookBase {
 public:
  explicit HookBase(std::source_location at) : at(at) { All().push_back(this); }
  HookBase(const HookBase&) = delete;
  static std::vector<HookBase*>& All() {
    static std::vector<HookBase*> all;
    return all;
  }
  const std::source_location at;  // where it is declared
  bool isAnswered = false;
};

template <class Signature>
class Hook;
template <class R, class... A>
class Hook<R(A...)> : public HookBase {
 public:
  using Answer = std::function<R(A...)>;
  Hook(std::source_location at = std::source_location::current()) : HookBase(at) {}
  explicit Hook(Answer unanswered, std::source_location at = std::source_location::current())
      : HookBase(at), answer_(std::move(unanswered)) {}

  template <class F>
  requires(!std::is_same_v<std::remove_cvref_t<F>, Hook>) Hook& operator=(F&& answer) {
    answer_ = std::forward<F>(answer);
    isAnswered = bool(answer_);
    return *this;
  }
  R operator()(A... args) const {
    if (answer_) return answer_(std::forward<A>(args)...);
    if constexpr (!std::is_void_v<R>) return R();
  }
  explicit operator bool() const { return bool(answer_); }
  const Answer& answer() const { return answer_; }  // for code that replaces the answer for a while

 private:
  Answer answer_;
};

// Runs before the program begins: AT_START { Session::AtLeave().push_back(StopWaiting); }
#define AT_START AT_START_(UNIQUE_NAME(atStart_))
#define AT_START_(name)                                                      \
  static void name();                                                        \
  [[maybe_unused]] static const bool UNIQUE_NAME(started_) = (name(), true); \
  static void name()

#define ANSWERS(hook, ...) [[maybe_unused]] static const bool UNIQUE_NAME(answers_) = ((hook) = __VA_ARGS__, true)
