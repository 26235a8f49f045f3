#pragma once
#include <cstdint>
#include <utility>

// How a hero has come to his player, who tells it when he shows him in the chat.
namespace Origins {
inline constexpr int32_t StarReward = 7, SignIn = 11, GiftBag = 22, Recruited = 28, Event = 48, StarRaised = 103, Exchanged = 104;

// Heroes that are among other rewards come from there, as long as it stands.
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
