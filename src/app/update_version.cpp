#include "app/update_version.h"

#include "app/download_manager.h"
#include "core/localization.h"
#include "core/text.h"
#include "host/network.h"
#include "host/web_page.h"
#include "scene/game_state.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::GetGULK;

// Says what is new and asks; there is no way round an answer.
class UIUpdateVersionPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, logText);
  CHILD(ScrollView, scrollView);
  CHILD(Label, OKBtnLabel);
  CHILD(Label, CancelBtnLabel);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    logText->SetText(args.Get<std::string>(0));
    OKBtnLabel->text = GetGULK("Id_General_Ok");
    CancelBtnLabel->text = GetGULK("Id_General_Cancel");
    scrollView->ResetPosition();
  }
  void CloseClick() override {}
  void Sure() { UpdateVersionManager::UpdateNewVersion(); }
  void Cancel() { UpdateVersionManager::CancelUpdateNewVersion(); }
};
COMPONENT(UIUpdateVersionPanel, UIPanelCtrlBase, Sure, Cancel);
PANEL(UIUpdateVersionPanel, UIPanelDefine::UIUpdateVersionPanel);

namespace UpdateVersionManager {
bool SetUpdateInfo(const std::string& version, const std::string& size, const std::string& downloadUrl, const std::string& desc) {
  appVersion = version;
  packageSize = size;
  downloadPackageUrl = downloadUrl;
  forceUpdateDesc = desc;
  if (!CheckIfAppShouldUpdate()) return false;
  Main::Pause();
  auto text = MUtils::HaveWifi() ? MUtils::Format(GetGULK("UpdateVersion_Wifi_Des"), version, desc)
                                 : MUtils::Format(GetGULK("UpdateVersion_No_Wifi_Des"), size, version, desc);
  UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::UIUpdateVersionPanel, Args::Of(text));
  return true;
}

// By number: 1.10 is newer than 1.9.
bool CheckIfAppShouldUpdate() {
  if (appVersion.empty()) return false;
  auto installed = MUtils::SplitToIntList(Main::BundleVersion, "."), offered = MUtils::SplitToIntList(appVersion, ".");
  installed.resize(std::max(installed.size(), offered.size()));
  offered.resize(installed.size());
  return installed < offered;
}

void UpdateNewVersion() {
  updateState = UPDATE_UPDATESTATE;
  Host::OpenShopPage(downloadPackageUrl);
  DownloadManager::QuitGame();
}
void CancelUpdateNewVersion() {
  updateState = UPDATE_CANCELSTATE;
  DownloadManager::QuitGame();
}
}  // namespace UpdateVersionManager
