#pragma once
#include <cstdint>

namespace MUtils {
// Whether the player can pay; who can't is shown where to get it.
bool CheckUserDiamondAndShowNotice(int32_t cost);
bool CheckUserCoinAndShowNotice(int32_t cost);
}  // namespace MUtils
