// What the transport shows when the network fails.
#include "core/localization.h"
#include "core/notices.h"
#include "core/per_player.h"
#include "host/network.h"
#include "net/service.h"
#include "ui/ids.h"
#include "ui/notices.h"
#include "ui/panel.h"

using NorvikLocalization::Get;

namespace {
// Asks the player to send again what had no answer. Who did so too often goes back to the login.
class UIReconnectPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblDes);

  static bool IsOpen() {
    return UIPanelManagerGlobal::instance && UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIReconnectPanel);
  }
  static void Open() {
    if (UIPanelManagerGlobal::instance)
      UIPanelManagerGlobal::instance->OpenPanel(UIPanelDefine::UIReconnectPanel,
                                                Args::Of(Get("NetworkDisConnected_ClickToConnect")));
  }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    lblDes->SetText(args.Get<std::string>(0));
  }
  void Reconnect() {
    if (!MUtils::HaveNetwork()) return;
    CloseClick();
    if (reconnectTimes++ < NetService::SEND_MESSAGE_FAIL_TIMES_RETURN_LOGIN) return NetService::ResendExceptionPackage();
    reconnectTimes = 0;
    noticeActions.returnToLogin();
  }

 private:
  static inline int reconnectTimes = 0;
};
COMPONENT(UIReconnectPanel, UIPanelCtrlBase, Reconnect);
PANEL(UIReconnectPanel, UIPanelDefine::UIReconnectPanel);

// Tells it at the login only: in the game the requests fail and ask by themselves.
void ShowNetInavaliable() {
  if (!NetService::IsNetAvaliable() && Session::roleKey == 0)
    MUtils::ShowNoticeWithoutCancel(Get("NO_network"), ShowNetInavaliable);
}

[[maybe_unused]] const bool installed = [] {
  auto& screens = NetService::screens;
  screens.showFlower = [](bool show) { show ? UIPanelManagerGlobal::ShowFlower() : UIPanelManagerGlobal::HideFlower(); };
  screens.hideForceInput = ForceInputCtrl::Hide;
  screens.isReconnectOpen = UIReconnectPanel::IsOpen;
  screens.openReconnect = UIReconnectPanel::Open;
  screens.networkLost = ShowNetInavaliable;
  screens.connectFailed = [] { MUtils::ShowNoticeWithoutCancel(Get("Connect_server_Fail")); };
  return true;
}();
}  // namespace
