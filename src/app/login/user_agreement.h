#pragma once
#include <functional>

namespace UserAgreement {
// The game starts, but first asks for the consent of who has taken it back.
void Begin(std::function<void()> start);
inline std::function<void()> accepted;  // what waits for the player's consent
}  // namespace UserAgreement
