#pragma once
#include <cstdint>

// Codes for refusing requests of honest players: they have too little of something, or something has changed since they looked.
// The texts stand in ErrorTemplateVO. Some features have further codes.
namespace Refused {
inline constexpr int32_t TooLittleGold = -2, TooFewDiamonds = -3, ItemMissing = -4, NoStamina = -5, AlreadyTaken = -7,
                         NoFightsLeft = -1361, NothingLeft = -1848, NotNow = 51501;
}
