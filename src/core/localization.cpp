#include "core/localization.h"

#include "core/td_debug.h"
#include "core/text.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "engine/ui/widgets.h"
#include "host/language.h"

namespace {
constexpr const char* languageKey = "SivaroMutiLanguageNameTag";

constinit struct {
  std::optional<KeyTexts> game, start;  // none until they are loaded
  std::optional<KeyTexts> read;         // not applied yet
  std::vector<std::function<void()>> atChange;
} state;

std::optional<KeyTexts> Read(const std::string& name) {
  auto path =
      NorvikLocalization::findFile ? NorvikLocalization::findFile(name + ".txt") : Files::Package() + "/texts/" + name + ".txt";
  auto file = Files::Read(path);
  if (!file) return Log::Warning(Str("there is no language file ", path)), std::nullopt;
  return MUtils::ReadKeyTexts(*file);
}

void ChooseLanguage() {
  auto& language = NorvikLocalization::curLanguage;
  if (!language.empty()) return;
  language = Preferences::GetString(languageKey);
  if (language.empty()) language = Host::SystemLanguage();
  if (language == "Chinese") language = "ChineseTraditional";
  if (language == "Unknown") language = NorvikLocalization::defaultLanguagesNames;
  Log::Info("systemlanguage " + language);
}

const std::string* Find(const std::optional<KeyTexts>& texts, std::string_view key) {
  if (!texts) return nullptr;
  auto at = texts->find(key);
  return at == texts->end() ? nullptr : &at->second;
}
}  // namespace

namespace NorvikLocalization {
std::string Get(std::string_view key) {
  auto* text = Find(state.game, key);
  if (text && TDDebug::Settings().writeMutilanguageFile) TDDebug::WriteLine(Str(key, " = ", *text));
  return text ? *text : std::string(key);
}
std::string GetGULK(std::string_view key) {
  auto* text = Find(state.start, key);
  if (!text) Log::Error(Str(key, " is not found in dict"));
  return text ? *text : std::string(key);
}

bool SetLanguage(const std::string& newLanguage) {
  if (newLanguage == curLanguage) return true;
  auto before = std::exchange(curLanguage, newLanguage);
  LoadLanguageAsset([&](bool success) {
    if (!success) return void(curLanguage = before);
    ReloadGameUpdateLanguage();
    curLanguage = newLanguage;  // the start's texts may be missing in it
    Init();
  });
  return false;
}
void AtChange(std::function<void()> tell) { state.atChange.push_back(std::move(tell)); }

void LoadLanguageAsset(const std::function<void(bool)>& callBack) {
  ChooseLanguage();
  state.read = Read(curLanguage);
  callBack(state.read.has_value());
}

void Init() {
  if (!state.read) return Log::Error("localized text is not loaded");
  state.game = std::exchange(state.read, {});
  Label::localize = Get;
  Preferences::SetString(languageKey, curLanguage);
  for (auto& tell : state.atChange) Guard("language", tell);
  for (size_t i = 0; i < Scene::Tops().size(); ++i) Scene::Tops()[i]->TellAll("OnLocalize");
}

void ReloadGameUpdateLanguage() {
  ChooseLanguage();
  auto texts = Read(curLanguage + "_GameUpdate");
  if (!texts) {
    curLanguage = defaultLanguagesNames;
    texts = Read(curLanguage + "_GameUpdate");
  }
  if (texts) state.start = std::move(texts);
}
}  // namespace NorvikLocalization
