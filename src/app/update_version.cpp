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

// Says what is new and waits for an answer; the panel can't be closed otherwise. Opened with the text. Other questions add the
// object that gets the answer, the names of its operations for yes and no, and optionally two captions. Without an operation for
// no there is only one button.
class UIUpdateVersionPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, logText);
  CHILD(ScrollView, scrollviewTexture);
  CHILD(SceneObject, OKBtn);
  CHILD(SceneObject, CancelBtn);
  CHILD(Label, OKBtnLabel);
  CHILD(Label, CancelBtnLabel);
  void OnCreate() override {
    UIPanelCtrlBase::OnCreate();
    besideCancel_ = OKBtn->position.x;
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    bool isOffer = args.size() < 2;
    auto text = [&](size_t at) { return at < args.size() ? args.Get<std::string>(at) : ""; };
    auto caption = [&](size_t at, const char* usual) { return text(at).empty() ? GetGULK(usual) : text(at); };
    handler_ = isOffer ? nullptr : args.Get<SceneObject*>(1);
    yes_ = text(2);
    no_ = text(3);
    logText->SetText(text(0));
    OKBtnLabel->SetText(caption(4, "Id_General_Ok"));
    CancelBtnLabel->SetText(caption(5, "Id_General_Cancel"));
    CancelBtn->SetActive(isOffer || !no_.empty());
    OKBtn->position.x = CancelBtn->ActiveSelf() ? besideCancel_ : 0;
    scrollviewTexture->ResetPosition();
    isOffer_ = isOffer;
    if (isOffer) WhileOpen(Main::Pause());
  }
  void CloseClick() override {}
  void Sure() {
    if (isOffer_) return UpdateVersionManager::UpdateNewVersion();
    Handle<SceneObject> handler = handler_;
    auto yes = yes_;
    ClosePanel();  // closes first, because the operation may open this panel again
    if (handler && !yes.empty()) handler->Tell(yes);
  }
  void Cancel() {
    if (isOffer_) return UpdateVersionManager::CancelUpdateNewVersion();
    if (handler_ && !no_.empty()) handler_->Tell(no_);
    ClosePanel();
  }

 private:
  bool isOffer_ = true;  // the panel offers a newer client
  Handle<SceneObject> handler_;
  std::string yes_, no_;
  float besideCancel_ = 0;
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
  auto text = MUtils::HaveWifi() ? GetGULK("UpdateVersion_Wifi_Des", version, desc)
                                 : GetGULK("UpdateVersion_No_Wifi_Des", size, version, desc);
  OpenPanel(UIPanelDefine::UIUpdateVersionPanel, text);
  return true;
}

// Compares the parts as numbers: 1.10 is newer than 1.9.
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
