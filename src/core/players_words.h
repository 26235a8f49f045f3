#pragma once
#include <string>
#include <string_view>

// What players write: their names, and what they say to each other.
namespace MUtils {
// A name as nobody can copy it unseen: without line breaks, invisible characters and needless spaces.
std::string PlainName(std::string_view text);
// For a text whose markup counts: nothing in it is read as such.
std::string Literal(std::string_view text);
}  // namespace MUtils
