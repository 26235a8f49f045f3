#pragma once
#include "core/notices.h"
#include "engine/hook.h"
#include "net/wire.h"
#include "ui/panel.h"

// One layout of the message box: a text, OK, and Cancel where something can be refused.
class UILogPanelType01 : public Component {
 public:
  CHILD(Label, logText);
  CHILD(Button, OKBtn);
  CHILD(Button, CancelBtn);
  CHILD(Label, OKBtnLabel);
  CHILD(Label, CancelBtnLabel);
  OPTIONAL_CHILD(Toggle, tipBtn);

  void ShowNotice(const Args& args);  // the arguments of UILogPanel
  void SetClickFunc(VoidDelegate okfunc, VoidDelegate cancelfunc);
  void SetTipBtn(bool isShow, const std::string& isTipBtnType);
  void Sure();
  void Cancel();

  // Gets the state of the check box when the player says OK. The feature that shows the check box installs it.
  static inline Hook<void(const std::string& tipBtnType, bool ticked)> reminderAnswered;

 private:
  void FitText();
  void Answer(const std::string& handler, const VoidDelegate& call);
  Handle<SceneObject> HandleOppObj;
  std::string sureFunName, cancelFunName, tipBtnType;
  VoidDelegate okFunc, cancelfunc;
};

// The message box. Opened with: LogPanelType, text, object that is called, its operation for OK, for Cancel (empty: no such
// button), text of OK, text of Cancel. Each opening forgets the handlers of the one before.
class UILogPanel : public UIPanelCtrlBase {
 public:
  CHILD(UILogPanelType01, logPanelType01);
  CHILD(UILogPanelType01, logPanelType02);
  void _OnOpen(const Args& args) override;
  void CloseClick() override {}  // it wants an answer, so a tap beside it does nothing
  UILogPanelType01& Shown() const { return panelType == LogPanelType::type_02 ? *logPanelType02 : *logPanelType01; }
  void SetClickFunc(VoidDelegate okfunc, VoidDelegate cancelfunc) {
    Shown().SetClickFunc(std::move(okfunc), std::move(cancelfunc));
  }
  void SetIsTipBtn(bool isShow, const std::string& isTipBtnType);
  LogPanelType panelType = LogPanelType::type_01;
};

enum class EMPTYPROMPTTYPE { PetTip = 1, TreasureTip, GoldEggRefresh, worldbossBuyFightTimes, HitPlannnerBuyFightTimes };

// A reminder that the player can silence until the server's next day. Opened with a text, or with the milliseconds of a
// countdown, and the type.
class UILogPromptPanel : public UIPanelCtrlBase {
 public:
  CHILD(Label, emptyTip);
  CHILD(Label, emptyCountDown);
  CHILD(Toggle, checkBox);
  void _OnOpen(const Args& args) override;
  void _OnClose() override;
  void Step() override;
  void SetClickFunc(VoidDelegate okfunc, VoidDelegate cancelfunc) {
    okFunc_ = std::move(okfunc);
    cancelFunc_ = std::move(cancelfunc);
  }
  void OnClickSure();
  void OnClickCancel();
  void OnClick() { CloseClick(); }

  static bool IsSilenced(EMPTYPROMPTTYPE type);
  // Asks the player before it calls `goOn`. If he has silenced this reminder, it calls `goOn` at once.
  static void Ask(const Args& about, const VoidDelegate& goOn);

 private:
  EMPTYPROMPTTYPE emptyType_ = EMPTYPROMPTTYPE::PetTip;
  std::optional<Countdown> countdown_;
  VoidDelegate okFunc_, cancelFunc_;
};
