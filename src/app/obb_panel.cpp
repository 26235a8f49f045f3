/*
 * Creates the panel from its template, hands the store's public key to the shared
 * Host::expansionFiles, then polls that object in Step. While something is lacking, Step returns
 * early; once the main file has a name, the panel removes itself and calls the stored callback.
 */
#include "app/obb_panel.h"

#include "core/text.h"
#include "engine/assets/templates.h"
#include "engine/files.h"
#include "host/expansion_files.h"

COMPONENT(UIObbPanel, Component);

void UIObbPanel::Show(const std::string& settingFile, std::function<void()> startGame) {
  auto* object = Templates::Instantiate("PanelPrefab/Global/UIObbPanel", nullptr);
  auto* panel = object ? object->Get<UIObbPanel>() : nullptr;
  if (!panel) return;
  panel->startGame_ = std::move(startGame);
  panel->LoadSetting(settingFile);
}

void UIObbPanel::LoadSetting(const std::string& settingFile) {
  // An unreadable file counts as empty text, so it ends in the same logged error as a missing key.
  auto texts = MUtils::ReadKeyTexts(Files::Read(settingFile).value_or(""));
  auto key = texts.find("googlePlayKey");
  if (key == texts.end())
    Log::Error("publickey isNullOrEmpty");
  else if (Host::expansionFiles)
    Host::expansionFiles->publicKey = key->second;
}

// The store's download screen covers the game. If the player closes it too early, it opens again.
void UIObbPanel::Step() {
  auto* store = Host::expansionFiles;
  if (!store) return notice->SetText("Use GooglePlayDownloader only on Android device!");
  if (store->folder().empty()) return notice->SetText("External storage is not available!");
  notice->SetText("");
  if (store->mainFile().empty()) {
    if (!store->publicKey.empty()) store->fetch();
    return;
  }
  Log::Info("开始加载Game场景");
  SetEnabled(false);
  Destroy(&Owner());
  startGame_();
}
