#pragma once
#include <functional>

namespace UserAgreement {
// Calls `start`, but first asks for consent again if the player has withdrawn it.
void Begin(std::function<void()> start);
inline std::function<void()> accepted;  // called when the player accepts
}  // namespace UserAgreement
