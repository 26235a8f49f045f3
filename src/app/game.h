#pragma once
#include <string>

// The whole game: what stands from the start to the end, and the way from the start to the login.
namespace Game {
// `settings` says which center server to ask.
void Start(const std::string& settings);
}  // namespace Game
