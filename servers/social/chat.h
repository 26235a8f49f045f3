#pragma once
#include <cstdint>
#include <string>

// Lines of the player who asks, to all.
void PostRedPacket(int64_t key);
void PostWords(const std::string& words);
