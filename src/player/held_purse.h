#pragma once
#include <optional>

#include "core/per_player.h"
#include "engine/hook.h"
#include "player/role_records.h"

// While a game still shows what it brings, the purse that the server tells waits for it.
namespace RoleDataCenter {
struct HeldPurse {
  bool isHeld = false;
  std::optional<RoleResBean> told;
};
extern PerPlayer<HeldPurse> heldPurse;
inline void HoldPurse() { heldPurse->isHeld = true; }
bool ReleasePurse();  // whether the server has told one

inline Hook<bool()> isHappyGoIsActive;  // whether a board is played that lets new diamonds shine itself
}  // namespace RoleDataCenter
