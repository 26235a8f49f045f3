#pragma once
#include <optional>

// Whether a value that is looked at each frame is another than the last time: for what is costly to show.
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
