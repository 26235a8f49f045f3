/*
 * Gives a button a normal and a disabled look by swapping one sprite and two labels, and passes
 * its clicks on. Whether it counts as enabled depends on the Touchable beside it, which Enable
 * switches together with the look. The methods that need the sprite run Init first, so they can be
 * called before OnStart.
 */
#include "ui/two_look_button.h"

#include "ui/buttons.h"

COMPONENT(FBButton, Component, OnClick);

void FBButton::Init() {
  // Runs once, because the sprite's name at that moment is kept as the normal picture. A second
  // run could pick up the disabled one.
  if (mInitDone) return;
  mInitDone = true;
  if (!tweenTarget) tweenTarget = &Owner();
  mSprite = tweenTarget->Get<Sprite>();
  if (mSprite) mNormalSprite = mSprite->spriteName;
}
void FBButton::ShowSprite(const std::string& name) {
  if (!mSprite || name.empty() || mSprite->spriteName == name) return;
  mSprite->spriteName = name;
  if (pixelSnap) mSprite->MakePixelPerfect();
}
void FBButton::SetState(FBState state, bool) {
  Init();
  mState = state;
  SetLabelState(state == FBState::Normal);
  ShowSprite(state == FBState::Normal ? mNormalSprite : disabledSprite);
}
void FBButton::SetNormalSprite(const std::string& name) {
  Init();
  // In the disabled state the normal picture can still be on screen, because ShowSprite ignores an
  // empty disabledSprite. It is then replaced too.
  bool isSeen = mSprite && !mNormalSprite.empty() && mSprite->spriteName == mNormalSprite;
  mNormalSprite = name;
  if (isSeen || mState == FBState::Normal) ShowSprite(name);
}

bool FBButton::isEnabled() const {
  auto* area = Owner().Get<Touchable>();
  return Enabled() && area && area->Enabled();
}
void FBButton::Enable(bool to) {
  if (to == isEnabled()) return;
  auto* area = Owner().Get<Touchable>();
  if (!area) return SetEnabled(to);
  area->SetEnabled(to);
  SetState(to ? FBState::Normal : FBState::Disabled);
}

void FBButton::SetText(const std::string& text) {
  for (auto* label : {&normalLabel, &disabledLabel})
    if (*label) (*label)->SetText(text);
}
void FBButton::SetLabelState(bool isEnable) {
  if (normalLabel) normalLabel->Owner().SetActive(isEnable);
  if (disabledLabel) disabledLabel->Owner().SetActive(!isEnable);
}
void FBButton::AddHandleFunction(SceneObject* object, const std::string& function) {
  auto* message = Owner().GetOrAdd<UIButtonCustomMessage>();
  message->target = object;
  message->functionName = function;
}

void FBButton::OnCreate() { Owner().GetOrAdd<Touchable>(); }
void FBButton::OnStart() {
  Init();
  if (!isEnabled()) SetState(FBState::Disabled);
}
void FBButton::OnEnabled() {
  if (!isEnabled())
    SetState(FBState::Disabled);
  else if (mInitDone)
    SetState(FBState::Normal);
}
void FBButton::OnDisabled() {
  if (mInitDone) SetState(FBState::Normal);
}
void FBButton::HandleEventDelegate() {
  // Goes through a copy, so a callback may add to or clear onClick.
  for (auto& call : std::vector(onClick)) call();
  if (!calls.empty()) CallAbove(*this, calls, Store(this));
}
void FBButton::OnClick() {
  // Shared by all these buttons, so a click that arrives during another one's handling is dropped.
  if (current || !isEnabled()) return;
  current = this;
  Guard("a button", [&] { HandleEventDelegate(); });
  current = nullptr;
}
