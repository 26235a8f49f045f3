#pragma once
#include <cstdint>
#include <string>

// A text for the time since a player was last seen, in the largest fitting unit. A month is the longest. Empty for less than a
// minute.
std::string TellAbsence(int64_t milliseconds);
