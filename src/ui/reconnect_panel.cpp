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
// Asks the player to send unanswered requests again. After too many tries it leads back to the login.
class UIReconnectPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, lblDes);

  static bool IsOpen() {
    return UIPanelManagerGlobal::instance && UIPanelManagerGlobal::instance->IsPanelOpen(UIPanelDefine::UIReconnectPanel);
  }
  static void Open() { OpenPanel(UIPanelDefine::UIReconnectPanel, Get("NetworkDisConnected_ClickToConnect")); }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    lblDes->SetText(args.Get<std::string>(0));
  }
  void Reconnect() {
    if (!MUtils::HaveNetwork()) return;
    CloseClick();
    if (reconnectTimes < NetService::SEND_MESSAGE_FAIL_TIMES_RETURN_LOGIN) {
      ++reconnectTimes;
      return NetService::ResendExceptionPackage();
    }
    noticeActions::returnToLogin();
    if (!NetService::IsNetAvaliable()) reconnectTimes = 0;  // else a scene was loading, and the next press leads to the login
  }

 private:
  static inline int reconnectTimes = 0;
};
COMPONENT(UIReconnectPanel, UIPanelCtrlBase, Reconnect);
PANEL(UIReconnectPanel, UIPanelDefine::UIReconnectPanel);

// Tells of a lost network at the login only. In the game, failed requests open the panel above.
void ShowNetInavaliable() {
  if (!MUtils::HaveNetwork() && Session::roleKey == 0) MUtils::ShowNoticeWithoutCancel(Get("NO_network"), ShowNetInavaliable);
}

ANSWERS(NetService::screens::showFlower, [](bool show) {
  static Held waits;
  waits = show ? UIPanelManagerGlobal::ShowFlower() : nullptr;
});
ANSWERS(NetService::screens::isReconnectOpen, UIReconnectPanel::IsOpen);
ANSWERS(NetService::screens::openReconnect, UIReconnectPanel::Open);
ANSWERS(NetService::screens::networkLost, ShowNetInavaliable);
}  // namespace
