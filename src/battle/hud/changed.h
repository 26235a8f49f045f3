#pragma once
#include <optional>

// Tells whether a value has changed since the last call. For values that are checked each frame but are slow to show:
//   if (hearts_.Is(battleRun.heart)) labelHp->SetText(...);
template <class T>
class Changed {
 public:
  bool Is(const T& now) {
    if (last_ == now) return false;
    last_ = now;
    return true;
  }
  void Forget() { last_.reset(); }

 private:
  std::optional<T> last_;
};
