#pragma once
#include <string>

// Some features ask the login centre, not the game server. The start-up installs where it is, and who the player is there.
namespace LoginCentre {
inline std::string (*address)() = [] { return std::string(); };  // ends with /
inline std::string (*userID)() = [] { return std::string(); };
}  // namespace LoginCentre
