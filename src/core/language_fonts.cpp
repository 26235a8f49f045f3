/*
 * Splits each entry at its first equals sign and compares the language with the current one.
 */
#include "core/language_fonts.h"

#include "core/localization.h"

namespace {
struct MultiLanguageFont {
  std::string language, font;
};
// Without a sign the whole entry is the language and its font is empty.
MultiLanguageFont Read(const std::string& written) {
  auto sign = written.find('=');
  return {written.substr(0, sign), sign == written.npos ? "" : written.substr(sign + 1)};
}
}  // namespace

std::string FontOfLanguage(const std::vector<std::string>& languageFonts) {
  // An empty list gives an empty font. If a language is listed twice, its last entry wins.
  std::string font = languageFonts.empty() ? "" : Read(languageFonts.front()).font;
  for (auto& written : languageFonts)
    if (auto one = Read(written); one.language == NorvikLocalization::curLanguage) font = one.font;
  return font;
}
