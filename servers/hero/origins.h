#pragma once
#include <cstdint>
#include <utility>

// How the player has got a hero. The client mentions it when he shows the hero in the chat.
namespace Origins {
inline constexpr int32_t StarReward = 7, SignIn = 11, GiftBag = 22, Recruited = 28, Event = 48, StarRaised = 103, Exchanged = 104;

// While this object exists, new heroes get this origin.
class Of {
 public:
  explicit Of(int32_t origin) : before_(std::exchange(present, origin)) {}
  ~Of() { present = before_; }
  Of(const Of&) = delete;
  static inline thread_local int32_t present = 0;

 private:
  int32_t before_;
};
}  // namespace Origins
