#pragma once
#include <string>

#include "engine/hook.h"

// The login centre is a web server that some features ask instead of the game server. These functions are set at start-up.
namespace LoginCentre {
inline Hook<std::string()> address;  // ends with /
inline Hook<std::string()> userID;
inline Hook<std::string()> downloadAddress;  // where players get the newest client; empty: unknown
}  // namespace LoginCentre
