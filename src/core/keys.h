#pragma once
#include <cstdint>
#include <string>

// The keys by which client and servers know each other: settings/keys.json of the package, which the sample servers read too.
// A missing one is logged and reads as 0 or as an empty text.
namespace Keys {
int32_t Number(const std::string& name);  // "scrambler.pq"
std::string Text(const std::string& name);

inline const std::string gameCode = "4";  // by which the login centre knows this game
// Proves to a server that a request comes from this client.
std::string Sign(const std::string& text, bool upperCase = true);
}  // namespace Keys
