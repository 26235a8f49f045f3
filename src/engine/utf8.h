#pragma once
#include <string>
#include <string_view>

// Takes one character off a text that isn't empty; a damaged one reads as U+FFFD.
char32_t NextLetter(std::string_view& text);
void AppendLetter(std::string& text, char32_t letter);
