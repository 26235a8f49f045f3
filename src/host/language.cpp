/*
 * Finds the device's language from a name set by the program or else from LANG, and turns names
 * into server numbers. Both lookups read one table, whose order matters to LanguageCode alone.
 */
#include "host/language.h"

#include <cstdlib>

namespace {
struct Language {
  std::string_view name, tag;  // as in the environment's LANG: zh_TW.UTF-8
};
// The position is the number: English is 10, ChineseTraditional 41. Inserting or moving a row
// would renumber those after it.
constexpr Language languages[] = {
    {"Afrikaans", "af"},
    {"Arabic", "ar"},
    {"Basque", "eu"},
    {"Belarusian", "be"},
    {"Bulgarian", "bg"},
    {"Catalan", "ca"},
    {"Chinese", ""},
    {"Czech", "cs"},
    {"Danish", "da"},
    {"Dutch", "nl"},
    {"English", "en"},
    {"Estonian", "et"},
    {"Faroese", "fo"},
    {"Finnish", "fi"},
    {"French", "fr"},
    {"German", "de"},
    {"Greek", "el"},
    {"Hebrew", "he"},
    {"Hungarian", "hu"},
    {"Icelandic", "is"},
    {"Indonesian", "id"},
    {"Italian", "it"},
    {"Japanese", "ja"},
    {"Korean", "ko"},
    {"Latvian", "lv"},
    {"Lithuanian", "lt"},
    {"Norwegian", "nb"},
    {"Polish", "pl"},
    {"Portuguese", "pt"},
    {"Romanian", "ro"},
    {"Russian", "ru"},
    {"SerboCroatian", "sr"},
    {"Slovak", "sk"},
    {"Slovenian", "sl"},
    {"Spanish", "es"},
    {"Swedish", "sv"},
    {"Thai", "th"},
    {"Turkish", "tr"},
    {"Ukrainian", "uk"},
    {"Vietnamese", "vi"},
    {"ChineseSimplified", "zh"},
    {"ChineseTraditional", "zh_TW"},
    {"Unknown", ""},
    // More tags for languages from above. They don't count in the numbers that servers know.
    {"ChineseTraditional", "zh_HK"},
    {"ChineseTraditional", "zh_MO"},
};
// Overrides LANG; setting it to an empty name brings LANG back.
std::string chosen;
}  // namespace

std::string Host::SystemLanguage() {
  if (!chosen.empty()) return chosen;
  auto* environment = std::getenv("LANG");
  std::string_view device = environment ? environment : "";
  std::string_view best = "Unknown";
  size_t matched = 0;
  // The longest matching tag wins, in whatever order the rows stand: zh_TW.UTF-8 first matches
  // "zh", then "zh_TW" replaces it, while zh_CN stays with "zh". Empty tags never exceed
  // `matched`.
  for (auto& [name, tag] : languages)
    if (tag.size() > matched && device.starts_with(tag)) {
      best = name;
      matched = tag.size();
    }
  return std::string(best);
}
void Host::SetSystemLanguage(std::string name) { chosen = std::move(name); }

int Host::LanguageCode(std::string_view name) {
  // The first row with the name counts, so the repeated ChineseTraditional rows still give 41.
  auto* at = std::find_if(std::begin(languages), std::end(languages), [&](auto& one) { return one.name == name; });
  return at == std::end(languages) ? -1 : static_cast<int>(at - languages);
}
