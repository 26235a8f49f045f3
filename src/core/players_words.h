#pragma once
#include <string>
#include <string_view>

// What players write: their names, and what they say to each other.
namespace MUtils {
// Takes line breaks, invisible characters and needless spaces out of a name, so that nobody can have one that looks the same.
std::string PlainName(std::string_view text);
// Escapes a text of players that is put into one with markup: it is shown as it was typed.
std::string Literal(std::string_view text);
}  // namespace MUtils
