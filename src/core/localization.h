#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "core/format.h"
#include "engine/hook.h"

// The player's language and its texts. The game's texts are in the file English.txt; the few that the start needs before anything
// is downloaded are in English_GameUpdate.txt. Both hold a line a text, "key = text", with \n for a line break and // before a
// comment.
namespace NorvikLocalization {
inline std::string curLanguage;  // by the name that Host::LanguageCode knows; empty until it is first needed
inline std::string defaultLanguagesNames = "English";

std::string Get(std::string_view key);  // the key itself when it has no text
template <class First, class... Rest>
std::string Get(std::string_view key, const First& first, const Rest&... rest) {  // with its places filled
  return MUtils::Format(Get(key), first, rest...);
}
std::string GetGULK(std::string_view key);  // the same of the start's texts
template <class First, class... Rest>
std::string GetGULK(std::string_view key, const First& first, const Rest&... rest) {
  return MUtils::Format(GetGULK(key), first, rest...);
}

// Changes the language and tells every view by OnLocalize. True when it already is the present one. When its texts can't be had,
// the old language stays.
bool SetLanguage(const std::string& newLanguage);
// `tell` is called each time that a language's texts have come into effect, for what has to know the language.
void AtChange(std::function<void()> tell);

// The start loads and applies step by step.
void LoadLanguageAsset(const std::function<void(bool success)>& callBack);
void Init();
void ReloadGameUpdateLanguage();  // goes over to the default language when the device's has none
std::string GetCurLanguage();     // the one to begin with: what was chosen here before, else the device's
std::string GetGameUpdateLanguageFileName();
void InitGameUpdateLanguage(std::string_view langAssets);  // the start's texts from now on, as such a file holds them

// Where a language file lies; whoever downloads newer ones installs this.
inline Hook<std::string(const std::string& name)> findFile;
}  // namespace NorvikLocalization
