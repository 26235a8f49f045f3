#pragma once
#include "core/language_fonts.h"

// What is written over the field has the font that the screen of the fight gives for the player's language.
inline std::vector<std::string> fontsOfFight;
inline std::string FontOfFight() { return FontOfLanguage(fontsOfFight); }
