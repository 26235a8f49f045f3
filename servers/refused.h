#pragma once
#include <cstdint>

// Why servers say no to players who touched honestly: they have too little, or something has changed since they looked. The
// words stand in ErrorTemplateVO, with those for single features.
namespace Refused {
inline constexpr int32_t TooLittleGold = -2, TooFewDiamonds = -3, ItemMissing = -4, NoStamina = -5, AlreadyTaken = -7,
                         NoFightsLeft = -1361, NothingLeft = -1848, NotNow = 51501;
}
