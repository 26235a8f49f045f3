#pragma once
#include "engine/hook.h"

// What happens when the player answers certain notices.
namespace noticeActions {
inline Hook<void()> returnToLogin;  // keeps the account, tells the server nothing
inline Hook<void()> quitClub;       // the player is in no club any more
inline Hook<void()> fetchOrnamentChips;
}  // namespace noticeActions
