#pragma once
#include <optional>

#include "core/per_player.h"
#include "engine/hook.h"
#include "player/role_records.h"

// While a game's animation hasn't shown yet what it has won, changes of the player's money are kept back.
namespace RoleDataCenter {
struct HeldPurse {
  bool isHeld = false;
  std::optional<RoleResBean> told;
};
extern PerPlayer<HeldPurse> heldPurse;
inline void HoldPurse() { heldPurse->isHeld = true; }
bool ReleasePurse();  // shows the money again; true if the server has changed it meanwhile

inline Hook<bool()> isHappyGoIsActive;  // whether a board game is open that shows won diamonds itself
}  // namespace RoleDataCenter
