#pragma once
#include <string>
#include <vector>

// Of a template's list of fonts, "Korean=Noto Sans CJK KR", that of the player's language; the first one serves all others.
std::string FontOfLanguage(const std::vector<std::string>& languageFonts);
