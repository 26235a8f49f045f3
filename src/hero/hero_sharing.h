#pragma once
#include <cstdint>
#include <string>

namespace SystemDataCenter {
// Opens the chat with the name of one of the player's heroes; the next line links to it. With showSource it tells where the hero
// comes from. While the chat isn't open to the player, a tip says when it will be.
void ShareHero(int64_t heroKey, bool showSource);
void ShareHeroInCity(int64_t heroKey, bool showSource);  // the same, after all screens have closed
bool CanShare();                                         // the chat is open to the player, or no table closes it
std::string WhenChatOpens();                             // the text for a player whose chat is still closed
}  // namespace SystemDataCenter
