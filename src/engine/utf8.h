#pragma once
#include <string>
#include <string_view>

// Removes the first character from a text that isn't empty, and returns it. A damaged character becomes U+FFFD.
char32_t NextLetter(std::string_view& text);
void AppendLetter(std::string& text, char32_t letter);
