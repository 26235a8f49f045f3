#pragma once

namespace ReturnUtil {
// The device's back key leaves the topmost page, screen or pop-up, as its close button does. False where there is nothing to
// leave: the player stands in the city or before the login.
bool AndroidReturnLogic();
}  // namespace ReturnUtil
