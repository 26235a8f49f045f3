#pragma once
#include <string>

namespace Host {
void CopyText(const std::string& text);  // for the player to paste elsewhere
}
