#include "app/return_to_login.h"
#include "core/localization.h"
#include "core/text.h"
#include "engine/runner.h"
#include "platform/platform_manager.h"
#include "scene/game_state.h"
#include "ui/panel.h"

using NorvikLocalization::GetGULK;

// Asks before the game ends. A back key that is pressed twice must not end it, so the button waits for some seconds.
class UIGameExit : public UIPanelCtrlBase {
 public:
  CHILD(Button, exitBtn);
  CHILD(Label, ExitLabel);
  CHILD(Label, CancelLabel);
  CHILD(Label, NoticeLabel);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    CancelLabel->text = GetGULK("Id_General_Cancel");
    NoticeLabel->text = GetGULK("Exit_lable");
    exitTime = 3;
    Show();
    CancelCalls("CountDown");
    CallLater("CountDown", 1, 1);
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    CancelCalls("CountDown");
  }
  void CountDown() {
    --exitTime;
    Show();
    if (exitTime < 1) CancelCalls("CountDown");
  }
  void OnButtonExit() {
    if (exitTime >= 1) return;
    PlatformManager::Exit();
    Runner::Quit();
  }

 private:
  void Show() {
    exitBtn->SetInteractable(exitTime < 1);
    ExitLabel->text = exitTime < 1 ? GetGULK("Exit_lable_Exit") : MUtils::Format(GetGULK("Exit_lable_UnExit"), exitTime);
  }
  int exitTime = 0;
};
COMPONENT(UIGameExit, UIPanelCtrlBase, CountDown, OnButtonExit);
PANEL(UIGameExit, UIPanelDefine::UIGameExit);

// Stands over the game while the channel has paused it.
class UIGamePausePanel : public UIPanelCtrlBase {
 public:
  void OnContinueGame() {
    Main::Resume();
    CloseClick();
  }
  void OnRestartGame() {
    Main::Resume();
    // Only this channel pauses.
    if (PlatformManager::platformType == PlatformManager::PLATFORM_RUVEL) Main::ReturnTOLogin(false, false);
  }
};
COMPONENT(UIGamePausePanel, UIPanelCtrlBase, OnContinueGame, OnRestartGame);
PANEL(UIGamePausePanel, UIPanelDefine::UIGamePausePanel);
