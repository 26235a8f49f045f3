#pragma once
#include <string>

// Names for narrow places, on two lines.
namespace SystemDataCenter {
std::string ClubAboveName(const std::string& nickname, const std::string& clubFlag);  // "[ABC]" above "Bob"
std::string ServerAboveName(const std::string& nickname);                             // of joined servers: "s12." above "Bob"
}  // namespace SystemDataCenter
