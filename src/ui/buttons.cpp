#include "ui/buttons.h"

#include <cmath>

#include "core/localization.h"
#include "engine/clock.h"

COMPONENT(UIButton3, Button, OnClick, BeNormal, BeDisabled, OnLocalize);
COMPONENT(UIButtonOnOff, Component, Switch);
COMPONENT(StarCtrl, UIButtonOnOff);
COMPONENT(UIStar, Sprite, SetStarLv);
COMPONENT(SpriteAmountAutoCtrl, Sprite);
COMPONENT(UICustomEventTriger, Component, OnClick, OnPress, OnDragStart, OnDrag, OnDragEnd);

void UIButton3::SetState(bool normal) {
  SetInteractable(normal);
  auto& picture = normal ? normalSprite : disabledSprite;
  if (auto* sprite = Owner().Get<Sprite>(); sprite && !picture.empty()) sprite->spriteName = picture;
  auto& text = normal ? normalText : disabledText;
  if (auto* label = Owner().GetBelow<Label>(); label && !text.empty()) label->SetText(NorvikLocalization::Get(text));
  if (showInNormal) showInNormal->SetActive(normal);
}
void UIButton3::OnClick() {
  if (!interactable || Clock::RealTime() < nextClick_) return;
  nextClick_ = Clock::RealTime() + clickGap;
  Button::OnClick();
}

void UIButtonOnOff::Switch(bool on) {
  goOn->SetActive(on);
  goOff->SetActive(!on);
}
void UIStar::SetStarLv(int lv) {
  SetEnabled(lv > 0);
  spriteName = "star" + std::to_string(lv);
}
void SpriteAmountAutoCtrl::Step() {
  // Up and down again; it empties from the side from which it filled.
  auto turn = std::fmod(Clock::GameTime() / speedToFull, 2);
  fillInverted = turn > 1;
  fillAmount = static_cast<float>(turn > 1 ? 2 - turn : turn);
}
