/*
 * Prepares the splash screen: OnCreate registers the panel and may replace the logo, and each
 * opening refreshes the title and the version. SetBundleVersion is static and reaches the panel
 * through instance.
 */
#include "app/splash_panel.h"

#include "app/download_manager.h"
#include "core/localization.h"
#include "core/text.h"
#include "resources/asset_bundle_loader.h"
#include "resources/resource_manager.h"
#include "ui/ids.h"

COMPONENT(UISplashPanel, UIPanelCtrlBase);
PANEL(UISplashPanel, UIPanelDefine::UISplashPanel);
OVER_ANY_SCENE(UIPanelDefine::UISplashPanel);

void UISplashPanel::OnCreate() {
  UIPanelCtrlBase::OnCreate();
  instance = this;
  if (chineseMainlandShowObj) chineseMainlandShowObj->SetActive(true);
  if (ageTipsObj) ageTipsObj->SetActive(false);
  // Without this asset the panel keeps the logo it was built with.
  if (!AssetBundleLoader::Exists("logo_chs")) return;
  // The old logo is destroyed only once the new one has arrived, so a failed load leaves it in
  // place.
  auto taken = Bound(this, [this](const Ptr<const Asset>& logo) {
    if (!logo) return;
    for (auto& own : bgTexture->Children()) Destroy(own.get());
    logo->Instantiate(bgTexture);
  });
  AssetBundleLoader::LoadAsset("logo_chs", taken);
}
void UISplashPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // One of the few texts that are available before the game's texts have loaded.
  if (gameTitle) gameTitle->SetText(NorvikLocalization::GetGULK("GameTitle"));
  SetBundleVersion();
}
void UISplashPanel::SetBundleVersion() {
  // A call before the panel exists does nothing; _OnOpen shows the version later.
  if (!instance) return;
  auto& files = ResourceManager::ResVersioncode;
  // With files "345" and client 1.2.0 the label reads "App: 1.2.0 Res: 345".
  auto* text = files.empty() ? "App: {0}" : "App: {0} Res: {1}";
  instance->lblBundleVersion->SetText(MUtils::Format(text, Main::BundleVersion, files));
}
