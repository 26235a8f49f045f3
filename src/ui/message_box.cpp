/*
 * Fills, sizes and answers the message box, and runs a reminder that can be silenced for a day.
 * Opening the box picks one of two layouts and hands it the arguments, which clears the old
 * handlers, so callbacks have to be set after opening. Both buttons end in Answer, which empties
 * the layout, closes the panel and then calls the named operation, the callback, or both. The
 * reminder compares a stored day with the server's and goes on at once when they match.
 */
#include "ui/message_box.h"

#include "core/localization.h"
#include "core/text.h"
#include "core/time.h"
#include "engine/operations.h"
#include "engine/preferences.h"
#include "engine/screen.h"
#include "net/server_time.h"
#include "ui/ids.h"

using NorvikLocalization::Get;
using NorvikLocalization::GetGULK;

COMPONENT(UILogPanelType01, Component, Sure, Cancel);
COMPONENT(UILogPanel, UIPanelCtrlBase);
COMPONENT(UILogPromptPanel, UIPanelCtrlBase, OnClickSure, OnClickCancel, OnClick);
PANEL(UILogPanel, UIPanelDefine::UILogPanel);
PANEL(UILogPromptPanel, UIPanelDefine::UILogPromptPanel);

void UILogPanelType01::ShowNotice(const Args& args) {
  Owner().SetActive(true);
  logText->SetText(Get(args.Get<std::string>(1)));
  HandleOppObj = args.Get<SceneObject*>(2);
  sureFunName = args.Get<std::string>(3);
  cancelFunName = args.Get<std::string>(4);
  for (auto& name : {sureFunName, cancelFunName}) ExpectOperation(HandleOppObj, name);
  okFunc = cancelfunc = nullptr;
  // This also fits the box to its text, so the text has to be set before.
  SetTipBtn(false, "");
  auto textOr = [](const std::string& text, const char* key) { return text.empty() ? GetGULK(key) : text; };
  OKBtnLabel->SetText(textOr(args.Get<std::string>(5), "Id_General_Ok"));
  CancelBtnLabel->SetText(textOr(args.Get<std::string>(6), "Id_General_Cancel"));

  constexpr float apart = 171;
  // Without a string in argument 4 Cancel stays, since its callback may still come through
  // SetClickFunc. A string that is empty removes it, and OK moves from x = 171 to the middle.
  bool canRefuse = !args.Has<std::string>(4) || !cancelFunName.empty();
  CancelBtn->Owner().SetActive(canRefuse);
  CancelBtn->Owner().position = {-apart, OKBtn->Owner().position.y, 0};
  OKBtn->Owner().position.x = canRefuse ? apart : 0;
}
// The box is as high as its text needs. If a text, such as a server's, doesn't fit on the screen, its letters become smaller.
void UILogPanelType01::FitText() {
  constexpr float edge = 64, toButtons = 80, toTip = 168;
  bool hasTip = tipBtn && tipBtn->Owner().ActiveSelf();
  // Without the tip the other parts take 128 + 80 + 30 = 238, with it 326. On a screen 720 high
  // that leaves 720 - 238 - 64 = 418 for the text.
  float others = 2 * edge + (hasTip ? toTip : toButtons) + 30, room = Screen::Size().y - others - edge;
  // Lets the label grow before it is measured; an earlier long text may have left it shrinking.
  logText->overflow = Label::Overflow::ResizeHeight;
  float text = logText->PrintedSize().y;
  if (text > room) {
    logText->overflow = Label::Overflow::Shrink;
    logText->height = static_cast<int>(text = room);
  }
  // A text 100 high without the tip makes the box 338 high: the text goes to 169 - 64 = 105 above
  // the middle, the buttons to 80 - 169 = -89.
  float high = text + others;
  Owner().Get<Widget>()->height = static_cast<int>(high);
  logText->Owner().position.y = high / 2 - edge;
  for (auto& button : {OKBtn, CancelBtn}) button->Owner().position.y = toButtons - high / 2;
  if (hasTip) tipBtn->Owner().position.y = toTip - high / 2;
}
void UILogPanelType01::SetClickFunc(VoidDelegate ok, VoidDelegate cancel) {
  okFunc = std::move(ok);
  cancelfunc = std::move(cancel);
}
void UILogPanelType01::SetTipBtn(bool isShow, const std::string& isTipBtnType) {
  tipBtnType = isTipBtnType;
  if (tipBtn) {
    tipBtn->Owner().SetActive(isShow);
    tipBtn->Set(false);
  }
  // The tip takes 88 units more than the buttons alone, so showing or hiding it changes the
  // height.
  FitText();
}

void UILogPanelType01::Sure() {
  // Told before Answer, whose handler may open the box again and so reset the tick and its type.
  if (tipBtn && tipBtn->Owner().ActiveSelf() && reminderAnswered) reminderAnswered(tipBtnType, tipBtn->value);
  Answer(sureFunName, okFunc);
}
void UILogPanelType01::Cancel() { Answer(cancelFunName, cancelfunc); }

// Closes and clears the box before it calls the handler, because the handler may open the box again.
void UILogPanelType01::Answer(const std::string& name, const VoidDelegate& callback) {
  auto handler = std::exchange(HandleOppObj, nullptr);
  // Both parameters refer to members that are cleared below, so they are copied first.
  auto operation = name;
  auto call = callback;
  sureFunName.clear();
  cancelFunName.clear();
  okFunc = cancelfunc = nullptr;
  if (auto* panel = Owner().GetInParents<UILogPanel>()) panel->ClosePanel();
  if (handler && !operation.empty()) handler->Tell(operation);
  if (call) call();
}

void UILogPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  // Shown() chooses the layout by this value, so it is set before ShowNotice is called.
  panelType = args.Get<LogPanelType>(0);
  logPanelType01->Owner().SetActive(false);
  logPanelType02->Owner().SetActive(false);
  Shown().ShowNotice(args);
}
void UILogPanel::SetIsTipBtn(bool isShow, const std::string& isTipBtnType) {
  // Only the second layout reacts. For type_01 the call changes nothing.
  if (panelType == LogPanelType::type_02) logPanelType02->SetTipBtn(isShow, isTipBtnType);
}

// The reminder.

namespace {
// The silenced day is stored under these keys; renaming one loses the day already stored there.
const char* SilencedKey(EMPTYPROMPTTYPE type) {
  switch (type) {
    case EMPTYPROMPTTYPE::PetTip:
      return "PetPrefs";
    case EMPTYPROMPTTYPE::TreasureTip:
      return "TreasurePrefs";
    case EMPTYPROMPTTYPE::GoldEggRefresh:
      return "goldEggRefreshNoticPrefs";
    case EMPTYPROMPTTYPE::worldbossBuyFightTimes:
      return "worldbossBuyFightNoticPrefs";
    case EMPTYPROMPTTYPE::HitPlannnerBuyFightTimes:
      return "hitPlannnerBuyFightNoticPrefs";
  }
  return "";
}
// Year, month and day as text, so two moments of the same server day compare equal whatever the
// hour.
std::string ServerDay() { return SystemDataCenter::GetServerDateTime().Text("yyyyMMdd"); }
}  // namespace

bool UILogPromptPanel::IsSilenced(EMPTYPROMPTTYPE type) { return Preferences::GetString(SilencedKey(type)) == ServerDay(); }
// `goOn` runs either here or later from OnClickSure. Cancelling runs nothing, and neither does a
// panel that can't be opened.
void UILogPromptPanel::Ask(const Args& about, const VoidDelegate& goOn) {
  if (IsSilenced(about.Get<EMPTYPROMPTTYPE>(1))) return goOn();
  if (auto* prompt = OpenPanel(UIPanelDefine::UILogPromptPanel, about))
    prompt->Owner().Get<UILogPromptPanel>()->SetClickFunc(goOn, nullptr);
}

void UILogPromptPanel::_OnOpen(const Args& args) {
  UIPanelCtrlBase::_OnOpen(args);
  if (args.size() < 2) return Log::Error("obj's length is wrong!");
  // The type of argument 0 decides: a string is shown as it is, an int64_t starts a countdown that
  // Step writes anew each time.
  bool isText = args.Has<std::string>(0);
  checkBox->Set(false);
  emptyType_ = args.Get<EMPTYPROMPTTYPE>(1);
  emptyTip->SetText(isText ? args.Get<std::string>(0) : "");
  emptyCountDown->SetText("");
  countdown_.reset();
  if (!isText) countdown_ = args.Get<int64_t>(0);
}
void UILogPromptPanel::_OnClose() {
  UIPanelCtrlBase::_OnClose();
  countdown_.reset();
  SetClickFunc(nullptr, nullptr);
}
void UILogPromptPanel::Step() {
  if (!countdown_) return;
  // Two types have words to put behind the time. The others show the time alone.
  auto* key = emptyType_ == EMPTYPROMPTTYPE::TreasureTip ? "treasure_empty_wishValue"
              : emptyType_ == EMPTYPROMPTTYPE::PetTip    ? "pet_empty_wishValue"
                                                         : nullptr;
  auto left = MUtils::GetHourMinuteSecondString(countdown_->Left());
  emptyCountDown->SetText(Str(left, " ", key ? Get(key) : ""));
}

void UILogPromptPanel::OnClickSure() {
  // Only OK stores the day; a tick followed by Cancel is forgotten, because the next opening
  // clears it.
  if (checkBox->value) Preferences::SetString(SilencedKey(emptyType_), ServerDay());
  // Copied first, because SetClickFunc and then _OnClose clear the member.
  auto call = okFunc_;
  SetClickFunc(nullptr, nullptr);  // called only once, though the box may still shrink before it closes
  CloseClick();
  if (call) call();
}
void UILogPromptPanel::OnClickCancel() {
  auto call = cancelFunc_;
  SetClickFunc(nullptr, nullptr);
  CloseClick();
  if (call) call();
}
