/*
 * Ties the host's results for login, payment, logout, pause and device warning to their handlers.
 * The constructor describes the login request and registers the handlers by name, and
 * OnRuvelCallback hands the host's text to the base class. Only the pause and the warning are
 * handled in this class itself.
 */
#include "core/localization.h"
#include "platform/ids.h"
#include "platform/platform_manager.h"
#include "scene/game_state.h"
#include "ui/help_panel.h"
#include "ui/panel.h"

// As with Velloq, the host does the work. It also pauses the game when its own screens cover it.
class RuvelPlatform : public BasePlatform {
 public:
  RuvelPlatform() {
    login = {.method = "loginRuvel.py?sdkToken={token}&sdkAppId={app}&gameCode={game}&safeMd5={sign}&serverShowEnum=2",
             .data = "id|token|app",
             .isSigned = "token|app|game"};
    On("RuvelLogin", &RuvelPlatform::OnLoginResult);
    On("RuvelPay", &RuvelPlatform::OnPayResult);
    On("RuvelLogout", &RuvelPlatform::OnLogoutResult);
    On("RuvelPauseGame", &RuvelPlatform::OnRuvelPauseGameResult);
    On("RuvelDeviceWarning", &RuvelPlatform::OnRuvelDeviceWarningResult);
  }
  void OnRuvelCallback(const std::string& text) { Receive(text); }

 private:
  void OnRuvelPauseGameResult(int, const std::string&) {
    // Nothing opens at the login or in a state before it. This relies on the order of the states'
    // values.
    if (Main::curState <= Main::GS_LOGIN) return;
    OpenPanel(UIPanelDefine::UIGamePausePanel);
  }
  void OnRuvelDeviceWarningResult(int, const std::string&) {
    UIHelpPanel::Show(NorvikLocalization::Get("DeviceConfiguration_LowWarning"));
  }
};
COMPONENT(RuvelPlatform, BasePlatform, OnRuvelCallback);
CHANNEL(RuvelPlatform, PlatformManager::PLATFORM_RUVEL);
