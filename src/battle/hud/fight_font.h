#pragma once
#include "core/language_fonts.h"

// The fonts for texts over the battlefield. The fight's panel sets them for the player's language.
inline std::vector<std::string> fontsOfFight;
inline std::string FontOfFight() { return FontOfLanguage(fontsOfFight); }
