#pragma once
#include <string>

// The device's protected store, for what must never lie in a plain file, such as a password. It is encrypted, and only the
// player's own account on this machine can read it. A damaged or foreign store is empty.
namespace Host {
std::string Secret(const std::string& name);                         // empty when there is none
void SetSecret(const std::string& name, const std::string& secret);  // an empty secret deletes the entry
}  // namespace Host
