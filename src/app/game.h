#pragma once
#include <string>

// Creates what exists from the program's start to its end, and begins the way to the login.
namespace Game {
// `settings`: the file that names the center server.
void Start(const std::string& settings);
}  // namespace Game
