#pragma once
#include <string>
#include <vector>

// Picks the font of the player's language from a template's list ("Korean=Noto Sans CJK KR"); the first serves all other
// languages.
std::string FontOfLanguage(const std::vector<std::string>& languageFonts);
