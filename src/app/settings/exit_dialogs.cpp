// Asks whether to end the game, and reminds the player of luck points that would expire.
#include "app/download_manager.h"
#include "app/return_to_login.h"
#include "app/settings/ids.h"
#include "commerce/treasure/treasure_data_center.h"
#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "core/timer_schedule.h"
#include "gear/pets/pet_data_center.h"
#include "guidance/guide/idle_tip.h"
#include "net/server_time.h"
#include "platform/ids.h"
#include "platform/platform_manager.h"
#include "scene/game_state.h"
#include "ui/countdown.h"
#include "ui/ids.h"
#include "ui/panel.h"

using NorvikLocalization::GetGULK;

// Asks before the game ends. The exit button can be pressed only after some seconds, so that a double press of the back key
// doesn't end the game.
class UIGameExit : public UIPanelCtrlBase {
 public:
  CHILD(Button, exitBtn);
  CHILD(Label, ExitLabel);
  CHILD(Label, ExitGrayLabel);  // replaces ExitLabel while the button waits
  CHILD(Label, CancelLabel);
  CHILD(Label, NoticeLabel);
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    AskToExit();
  }
  void AskToExit() {
    CancelLabel->text = GetGULK("Id_General_Cancel");
    NoticeLabel->text = GetGULK("Exit_lable");
    exitTime = 3;
    Show();
    Wait();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    TimerSchedule::RemoveSchedule(ScheduleKey());
  }
  void OnButtonExit() {
    if (exitTime >= 1) return;
    PlatformManager::Exit();
    DownloadManager::QuitGame();
  }

 private:
  virtual const char* ScheduleKey() const { return "UIGameExitScheduleKey"; }
  // Counts in real time, whatever the game's speed is.
  void Wait() { TimerSchedule::AddSchedule(ScheduleKey(), Bound(this, &UIGameExit::CountDown), 1000); }
  void CountDown() {
    --exitTime;
    Show();
    if (exitTime >= 1) Wait();
  }
  void Show() {
    bool waits = exitTime >= 1;
    exitBtn->SetInteractable(!waits);
    ExitLabel->Owner().SetActive(!waits);
    ExitLabel->text = GetGULK("Exit_lable_Exit");
    ExitGrayLabel->Owner().SetActive(waits);
    ExitGrayLabel->text = GetGULK("Exit_lable_UnExit", exitTime);
  }
  int exitTime = 0;
};
COMPONENT(UIGameExit, UIPanelCtrlBase, OnButtonExit);
PANEL(UIGameExit, UIPanelDefine::UIGameExit);

// Reminds the player of luck points that expire after some time: those of the pet's wishes and of the treasure hunt. Opened with
// an argument it also asks whether to end the game.
class UILuckyValueHintPanel : public UIGameExit {
 public:
  CHILD(SceneObject, treasureGroup);
  CHILD(UICountDownTimer, treasureCountDown);
  CHILD(SceneObject, petGroup);
  CHILD(UICountDownTimer, petCountDown);
  CHILD(SceneObject, exitBtnGroup);
  CHILD(SceneObject, confirmBtnGroup);

  static bool HasLuck() { return std::max(TreasureDataCenter::LuckEnds(), PetDataCenter::WishEnds()) > SystemDataCenter::Now(); }
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    Show(*treasureGroup, *treasureCountDown, TreasureDataCenter::LuckEnds(), "Treasure_AfterEmpty");
    Show(*petGroup, *petCountDown, PetDataCenter::WishEnds(), "Pet_AfterEmpty");
    bool isExit = !args.empty();
    exitBtnGroup->SetActive(isExit);
    confirmBtnGroup->SetActive(!isExit);
    if (isExit)
      AskToExit();
    else
      NoticeLabel->SetText(NorvikLocalization::Get("LuckyValue_Hint_Info"));
  }
  void OnGoToPet() { GoTo(UIPanelDefine::PetPanel); }
  void OnGoToTreasure() { GoTo(UIPanelDefine::TreasureUIPanel); }

 private:
  const char* ScheduleKey() const override { return "UIHintGameExitScheduleKey"; }
  static void Show(SceneObject& group, UICountDownTimer& countDown, int64_t ends, const char* text) {
    countDown.SetShowTimeFunc(
        [text](int64_t left) { return NorvikLocalization::Get(text, MUtils::GetHourMinuteSecondString(left)); });
    group.SetActive(ends > SystemDataCenter::Now());
    if (group.ActiveSelf()) countDown.CountDownTo(ends);
  }
  void GoTo(const char* panel) {
    OpenPanel(panel);
    CloseClick();
  }
};
COMPONENT(UILuckyValueHintPanel, UIGameExit, OnGoToPet, OnGoToTreasure);
PANEL(UILuckyValueHintPanel, UIPanelDefine::UILuckyValueHintPanel);

ANSWERS(IdleTipCtrl::remind, [] {
  if (UIPanelManagerLocal::instance->CheckIsMainSceneAndOnlyMainCityUI() && UILuckyValueHintPanel::HasLuck())
    OpenPanel(UIPanelDefine::UILuckyValueHintPanel);
});

// Covers the game while the channel has paused it.
class UIGamePausePanel : public UIPanelCtrlBase {
 public:
  void _OnOpen(const Args& args) override {
    UIPanelCtrlBase::_OnOpen(args);
    pause_ = Main::Pause();
  }
  void _OnClose() override {
    UIPanelCtrlBase::_OnClose();
    pause_ = nullptr;
  }
  void OnContinueGame() { CloseClick(); }
  void OnRestartGame() {
    pause_ = nullptr;
    // Only this channel pauses the game.
    if (PlatformManager::platformType == PlatformManager::PLATFORM_RUVEL) Main::ReturnTOLogin(false, false);
  }

 private:
  Held pause_;
};
COMPONENT(UIGamePausePanel, UIPanelCtrlBase, OnContinueGame, OnRestartGame);
PANEL(UIGamePausePanel, UIPanelDefine::UIGamePausePanel);
