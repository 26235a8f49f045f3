#pragma once
#include <cstdint>

namespace SystemDataCenter {
// Opens the chat with the name of an owned hero, to which the next line links; if wanted also how the hero was found.
void ShareHero(int64_t heroKey, bool showSource);
}  // namespace SystemDataCenter
