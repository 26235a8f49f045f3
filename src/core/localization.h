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
inline std::string curLanguage;  // a name that Host::LanguageCode knows; empty until it is first needed
inline std::string defaultLanguagesNames = "English";

std::string Get(std::string_view key);  // the key itself when it has no text
template <class First, class... Rest>
std::string Get(std::string_view key, const First& first, const Rest&... rest) {  // fills the text's places with the values
  return MUtils::Format(Get(key), first, rest...);
}
std::string GetGULK(std::string_view key);  // the same for the texts of the start
template <class First, class... Rest>
std::string GetGULK(std::string_view key, const First& first, const Rest&... rest) {
  return MUtils::Format(GetGULK(key), first, rest...);
}

// Changes the language and calls OnLocalize on every view. Returns true if it already is the present language. If its texts
// can't be loaded, the old language stays.
bool SetLanguage(const std::string& newLanguage);
// `tell` is called each time a language's texts have taken effect, for code that depends on the language.
void AtChange(std::function<void()> tell);

// The start changes the language in two steps: it loads the texts, then applies them.
void LoadLanguageAsset(const std::function<void(bool success)>& callBack);
void Init();
void ReloadGameUpdateLanguage();  // goes over to the default language when the device's has none
std::string GetCurLanguage();     // the language to begin with: what was chosen here before, else the device's
std::string GetGameUpdateLanguageFileName();
void InitGameUpdateLanguage(std::string_view langAssets);  // replaces the start's texts; langAssets: the content of such a file

// Tells where a language file lies. The feature that downloads newer files installs it.
inline Hook<std::string(const std::string& name)> findFile;
}  // namespace NorvikLocalization
