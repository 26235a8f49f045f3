#include "app/splash_panel.h"

#include "app/download_manager.h"
#include "core/text.h"

COMPONENT(UISplashPanel, UIPanelCtrlBase);
PANEL(UISplashPanel, UIPanelDefine::UISplashPanel);

void UISplashPanel::OnCreate() {
  UIPanelCtrlBase::OnCreate();
  instance = this;
  if (chineseMainlandShowObj) chineseMainlandShowObj->SetActive(true);
  if (ageTipsObj) ageTipsObj->SetActive(false);
}
void UISplashPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  SetBundleVersion();
}
void UISplashPanel::SetBundleVersion() {
  if (instance) instance->lblBundleVersion->SetText(MUtils::Format("App: {0}", Main::BundleVersion));
}
