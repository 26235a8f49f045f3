#pragma once
#include <cstdint>

// How a hero has come to his player, who tells it when he shows him in the chat.
namespace Origins {
inline constexpr int32_t GiftBag = 22, Recruited = 28, StarRaised = 103, Exchanged = 104;
}
