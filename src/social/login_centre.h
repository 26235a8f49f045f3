#pragma once
#include <string>

#include "engine/hook.h"

// Some features ask the login centre, not the game server. The start-up installs where it is, who the player is there, and where
// it sends those who want the newest client.
namespace LoginCentre {
inline Hook<std::string()> address;  // ends with /
inline Hook<std::string()> userID;
inline Hook<std::string()> downloadAddress;  // empty: it hasn't told
}  // namespace LoginCentre
