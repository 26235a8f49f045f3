#pragma once
#include <string>

// Some features ask the login centre, not the game server. The start-up installs where it is, who the player is there, and where
// it sends those who want the newest client.
namespace LoginCentre {
inline std::string (*address)() = [] { return std::string(); };  // ends with /
inline std::string (*userID)() = [] { return std::string(); };
inline std::string (*downloadAddress)() = [] { return std::string(); };  // empty: it hasn't told
}  // namespace LoginCentre
