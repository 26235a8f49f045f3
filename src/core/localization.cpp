#include "core/localization.h"

#include "core/td_debug.h"
#include "core/text.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/scene_object.h"
#include "engine/ui/template_words.h"
#include "engine/ui/text.h"
#include "engine/ui/widgets.h"
#include "host/language.h"

namespace {
constexpr const char* languageKey = "SivaroMutiLanguageNameTag";

constinit struct {
  std::optional<KeyTexts> game, start;  // none until they are loaded
  std::optional<KeyTexts> read;         // not applied yet
  std::optional<KeyTexts> startBefore;  // those that the screens still show
  std::vector<std::function<void()>> atChange;
} state;

// ReadOver takes the texts that a language lacks from `otherwise`.
std::optional<KeyTexts> Read(const std::string& name);
std::optional<KeyTexts> ReadOver(const std::string& otherwise, const std::string& name) {
  auto texts = Read(name);
  if (!texts || name == otherwise) return texts;
  if (auto others = Read(otherwise)) texts->merge(*others);
  return texts;
}

std::optional<KeyTexts> ReadFile(const std::string& path) {
  auto file = Files::Read(path);
  if (!file) {
    Log::Warning(Str("there is no language file ", path));
    return std::nullopt;
  }
  return MUtils::ReadKeyTexts(*file);
}
// A newer file that was downloaded may know nothing of some texts that came with the program.
std::optional<KeyTexts> Read(const std::string& name) {
  auto packaged = Files::Package() + "/texts/" + name + ".txt";
  auto newest = NorvikLocalization::findFile ? NorvikLocalization::findFile(name + ".txt") : packaged;
  auto texts = ReadFile(newest);
  if (!texts || newest == packaged) return texts;
  if (auto others = ReadFile(packaged)) texts->merge(*others);
  return texts;
}

void ChooseLanguage() {
  if (NorvikLocalization::curLanguage.empty()) NorvikLocalization::curLanguage = NorvikLocalization::GetCurLanguage();
}
void TakeDirection() {
  Texts::fromTheRight = NorvikLocalization::curLanguage == "Arabic" || NorvikLocalization::curLanguage == "Hebrew";
}
void TakeStartTexts(KeyTexts texts) {
  TakeDirection();
  if (texts != state.start) state.startBefore = std::exchange(state.start, std::move(texts));
}
constexpr const char* GAME_UPDATE_LOCALIZE_FILE_SUFFIX = "_GameUpdate";

const std::string* Find(const std::optional<KeyTexts>& texts, std::string_view key) {
  if (!texts) return nullptr;
  auto at = texts->find(key);
  return at == texts->end() ? nullptr : &at->second;
}

// Widgets hold texts, not keys. When the language changes, this finds a widget's text among the old language's texts, and
// returns the new one's.
class Translation {
 public:
  // Adds words that are their own keys, which the default language needn't list. They come first, because other keys may
  // have the same text: "Recruit" is a button of the city, and also a rank.
  void AddWords(const std::optional<KeyTexts>& before, const std::optional<KeyTexts>& now) {
    if (!before || !now) return;
    auto listed = Read(NorvikLocalization::defaultLanguagesNames);
    auto say = [](auto& texts, auto& key) {
      auto* text = Find(texts, key);
      return text ? *text : key;
    };
    for (auto* texts : {&*before, &*now})
      for (auto& [key, text] : *texts)
        if (!Find(listed, key)) texts_.try_emplace(say(before, key), say(now, key));
  }
  void Add(const std::optional<KeyTexts>& before, const std::optional<KeyTexts>& now) {
    if (before && now)
      for (auto& [key, text] : *before) {
        auto* other = Find(now, key);
        if (!other || *other != text) texts_.try_emplace(text, other ? *other : key);
      }
  }
  void Translate(std::string& shown) const {
    bool isNumber = std::ranges::all_of(shown, [](unsigned char c) { return std::isdigit(c); });
    if (isNumber) return;  // it stays, even if it is also the text of some key
    auto at = texts_.find(shown);
    shown = at != texts_.end() ? at->second : NorvikLocalization::Get(shown);
  }

 private:
  std::unordered_map<std::string, std::string> texts_;
};
// The key of the words that the template gave the label, if the label still shows them. Until it is first seen it shows the
// key itself.
const std::string* KeyOf(const Label& label, const std::optional<KeyTexts>& before) {
  auto* words = label.Owner().Get<TemplateWords>();
  if (!words) return nullptr;
  auto* text = Find(before, words->key);
  return label.text == words->key || (text && label.text == *text) ? &words->key : nullptr;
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
    if (!success) {
      curLanguage = before;
      return;
    }
    ReloadGameUpdateLanguage();
    curLanguage = newLanguage;  // the reload changes it if the start's texts are missing
    Init();
  });
  return false;
}
void AtChange(std::function<void()> tell) { state.atChange.push_back(std::move(tell)); }

void LoadLanguageAsset(const std::function<void(bool)>& callBack) {
  ChooseLanguage();
  state.read = ReadOver(defaultLanguagesNames, curLanguage);
  callBack(state.read.has_value());
}

void Init() {
  if (!state.read) return Log::Error("localized text is not loaded");
  TakeDirection();
  auto before = std::exchange(state.game, std::exchange(state.read, {}));
  Translation translation;
  translation.AddWords(before, state.game);
  translation.Add(before, state.game);
  translation.Add(state.startBefore, state.start);
  state.startBefore.reset();
  Label::localize = [](const std::string& key) { return Get(key); };
  Preferences::SetString(languageKey, curLanguage);
  for (auto& tell : state.atChange) Guard("language", tell);
  for (auto& top : Scene::Tops()) {
    for (auto* label : top->AllBelow<Label>()) {
      if (!label->markup) continue;  // what players write stays
      if (auto* key = KeyOf(*label, before))
        label->text = Get(*key);
      else
        translation.Translate(label->text);
    }
    for (auto* input : top->AllBelow<TextInput>()) translation.Translate(input->placeholder);
  }
  for (size_t i = 0; i < Scene::Tops().size(); ++i) Scene::Tops()[i]->TellAll("OnLocalize");
}

std::string GetCurLanguage() {
  auto language = Preferences::GetString(languageKey);
  if (language.empty()) language = Host::SystemLanguage();
  if (language == "Chinese") language = "ChineseTraditional";
  if (language == "Unknown") language = defaultLanguagesNames;
  Log::Info("systemlanguage " + language);
  return language;
}
std::string GetGameUpdateLanguageFileName() {
  ChooseLanguage();
  return curLanguage + GAME_UPDATE_LOCALIZE_FILE_SUFFIX;
}
void InitGameUpdateLanguage(std::string_view langAssets) { TakeStartTexts(MUtils::ReadKeyTexts(langAssets)); }

void ReloadGameUpdateLanguage() {
  auto fallBack = defaultLanguagesNames + GAME_UPDATE_LOCALIZE_FILE_SUFFIX;
  auto texts = ReadOver(fallBack, GetGameUpdateLanguageFileName());
  if (!texts) {
    curLanguage = defaultLanguagesNames;
    texts = Read(fallBack);
  }
  if (texts) TakeStartTexts(std::move(*texts));
}
}  // namespace NorvikLocalization
