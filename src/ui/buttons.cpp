/*
 * Runs a button's look and taps, together with small widgets for stars, tints, gauges and
 * forwarded events. UIButton3 changes its state in Be, which settles whether it takes taps, then
 * the picture, the label and the object shown only in the normal state. The growth on a press runs
 * beside that: its animation is keyed by the button, and restScale keeps the size to return to
 * from the press until the release. A tap has to pass the time gap and the interactable check
 * before Button::OnClick runs.
 */
#include "ui/buttons.h"

#include <cmath>

#include "core/localization.h"
#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(UIButton3, Button, OnClick, OnPress, BeNormal, BeDisabled, OnLocalize);
COMPONENT(UIButtonCustomMessage, Component, OnClick, OnPress, OnHover);
COMPONENT(UIFoldBtnCtrl, Component, StartFold, StartRevert);
COMPONENT(UISetWidgetsColorCtrl, Component, SetBtnGray);
COMPONENT(FunctionLinkItemCtrl, Component);
COMPONENT(UIButtonOnOff, Component, Switch);
COMPONENT(StarCtrl, UIButtonOnOff);
COMPONENT(UIStar, Sprite, SetStarLv);
COMPONENT(SpriteAmountAutoCtrl, Sprite);
COMPONENT(UICustomEventTriger, Component, OnClick, OnPress, OnDragStart, OnDrag, OnDragEnd);

ANSWERS(Button::spring, [](Button& button, SceneObject& what, float by, bool down) {
  constexpr float pressSeconds = 0.1f, releaseSeconds = 0.4f;
  // restScale has a value while the button is held, so a second press, or a release without a
  // press, does nothing. From scale 1 with a factor of 1.2, a press grows the object to 1.2 and
  // the release brings it back to 1.
  if (down == button.restScale.has_value()) return;
  auto now = what.scale;
  if (down) {
    UIAnimCenter::StopAnim(&button);  // the last release may still be animated
    button.restScale = what.scale;
    UIAnimCenter::StartAnim(&button, &what, now, what.scale * by, CurveMethod::Scale_EastOut, pressSeconds);
  } else {
    auto rest = *std::exchange(button.restScale, std::nullopt);
    UIAnimCenter::StartAnim(&button, &what, now, rest, CurveMethod::Scale_Appear, releaseSeconds);
  }
});

// Whether the button looks disabled. A grey button may still take taps, to tell why it is closed.
bool UIButton3::IsGrey() const {
  auto* sprite = (tweenTarget ? *tweenTarget : Owner()).Get<Sprite>();
  return sprite ? sprite->grey : !interactable;
}
// A grey button that still takes taps gets only its disabled label here. SetState(true) would
// reach Be, which calls SetInteractable(true) on a grey button.
void UIButton3::OnLocalize() {
  bool tellsWhyNot = interactable && IsGrey();
  if (tellsWhyNot) return SetLabel(false);
  SetState(interactable);
}
void UIButton3::Be(State state) {
  bool normal = state != State::Disabled;
  // Greyness and interactable can differ, so both are compared with the wanted state.
  if (interactable != normal || IsGrey() == normal) SetInteractable(normal);
  auto* sprite = (tweenTarget ? *tweenTarget : Owner()).Get<Sprite>();
  bool changes = state != State::Normal && !(normal ? pressedSprite : disabledSprite).empty();
  if (sprite && changes && normalSprite.empty()) normalSprite = sprite->spriteName;  // shown again in the normal state
  SetSprite(state == State::Pressed ? pressedSprite : normal ? normalSprite : disabledSprite);
  SetLabel(normal);
  if (showInNormal) showInNormal->SetActive(normal);
}
void UIButton3::SetSprite(const std::string& name) {
  auto* sprite = (tweenTarget ? *tweenTarget : Owner()).Get<Sprite>();
  if (!sprite || name.empty() || sprite->spriteName == name) return;
  sprite->spriteName = name;
  if (pixelSnap) sprite->MakePixelPerfect();
}
void UIButton3::SetLabel(bool normal) {
  auto* label = Owner().GetBelow<Label>();
  if (!label) return;
  auto& text = normal ? normalText : disabledText;
  if (!text.empty()) label->SetText(NorvikLocalization::Get(text));
  label->topColor = normal ? normalTopColor : disabledTopColor;
  label->bottomColor = normal ? normalBottomColor : disabledBottomColor;
  label->effectColor = normal ? normalOutColor : disabledOutColor;
  if (auto tint = normal ? normalTextColor : disabledTextColor; tint.a > 0) label->color = tint;
}
void UIButton3::OnPress(bool down) {
  if (interactable && !IsGrey()) down ? BePressed() : BeNormal();
  // The release counts even if the button was disabled while it was held, or it would stay
  // enlarged.
  if (!noTween && (interactable || !down)) spring(*this, tweenTarget ? *tweenTarget : Owner(), BTN_PRESSED_SCALE, down);
}
void UIButton3::OnDestroyed() { UIAnimCenter::StopAnim(this); }
// The message component is reused, so a second call replaces the first target and function.
void UIButton3::AddHandleFunction(SceneObject* object, const std::string& functionName) {
  auto* message = Owner().GetOrAdd<UIButtonCustomMessage>();
  message->target = object;
  message->functionName = functionName;
}
void UIButton3::OnClick() {
  // With a clickGap of 2, a tap at second 10 blocks taps until 12. One at 11 is dropped and
  // doesn't prolong the wait, and taps on a disabled button don't start one.
  if (Clock::RealTime() < nextClick_) return Log::Info("click fast, pls wait for seconds");
  if (!interactable) return;
  nextClick_ = Clock::RealTime() + clickGap;
  Button::OnClick();
}

void UIButtonCustomMessage::Tell(Trigger now) {
  if (now != trigger || functionName.empty() || !Running()) return;
  (target ? *target : Owner()).Tell(functionName, parameter);
}
void UISetWidgetsColorCtrl::SetColor(float r, float g, float b, float a) {
  for (auto* widget : Owner().AllBelow<Widget>()) widget->color = {r, g, b, a};
}

void UIButtonOnOff::Switch(bool on) {
  goOn->SetActive(on);
  goOff->SetActive(!on);
}
void UIStar::SetStarLv(int lv) {
  // Level 0 or less hides the sprite; level 3 shows "star3".
  SetEnabled(lv > 0);
  spriteName = "star" + std::to_string(lv);
}
void SpriteAmountAutoCtrl::Step() {
  // The gauge fills, then empties from the side where it began to fill.
  auto turn = std::fmod(Clock::GameTime() / speedToFull, 2);
  // With speedToFull 2, second 1 gives turn 0.5 and a half-full gauge. Second 3 gives 1.5: half
  // full again, but inverted.
  fillInverted = turn > 1;
  fillAmount = static_cast<float>(turn > 1 ? 2 - turn : turn);
}
