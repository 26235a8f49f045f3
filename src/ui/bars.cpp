/*
 * Draws bars from a value by changing a sprite's fill, picture or width. SliderEffectCtrl lets
 * curShowValue run after curValue in Step and draws through SetCurShow. Its OnCreate must come
 * before SetValue, since the widths rest on the unit measured there.
 */
#include "ui/bars.h"

#include "core/format.h"
#include "engine/clock.h"

COMPONENT(UISimpleSlider, Component, ForceUpdate);
COMPONENT(UISliderEx, ProgressBar);
COMPONENT(SliderCtrl, Component);
COMPONENT(SliderEffectCtrl, Component);

void UISimpleSlider::ForceUpdate() {
  if (!foreground) foreground = Owner().Get<Sprite>();
  if (!foreground) return;
  // Tested before kind becomes Filled below. A radial sprite keeps the fill direction of its
  // template.
  bool turns = foreground->kind == Sprite::Kind::Filled && foreground->fill >= Sprite::Fill::Radial90;
  if (!turns) {
    foreground->fill = isHorizontal ? Sprite::Fill::Horizontal : Sprite::Fill::Vertical;
    foreground->fillInverted = isInverted;
  }
  foreground->kind = Sprite::Kind::Filled;
  foreground->fillAmount = mValue;
}

void UISliderEx::Step() {
  ProgressBar::Step();
  if (!foreground || fullForegroundName.empty()) return;
  // Taken before the first swap, since afterwards spriteName may be the full one.
  if (originForegroundName.empty()) originForegroundName = foreground->spriteName;
  foreground->spriteName = value < 1 ? originForegroundName : fullForegroundName;
}

void SliderCtrl::SetSlider(float max, float cur) {
  if (glint) glint->SetActive(cur >= max);
  // A maximum of 0 shows an empty bar instead of dividing by it.
  waterRenderer->value = max > 0 ? cur / max : 0;
  SetSliderText(MUtils::Format("{0}/{1}", cur, max));
}

void SliderEffectCtrl::OnCreate() {
  unitWidthOfForeground = uiForeground->width * VALUE_PER_CELL / VALUE_MAX_CELL;
  for (Sprite* bar : {uiForeground.Get(), uiForegroundBg.Get()}) {
    // Moves the origin to the left edge without shifting the picture, so that a new width grows to
    // the right.
    if (bar->pivot == Pivot::Center) bar->Owner().position.x -= static_cast<float>(bar->width) / 2;
    bar->pivot = Pivot::Left;
  }
  if (uiThumb) startPosOfThumb = uiThumb->Owner().position;
}
void SliderEffectCtrl::SetValue(int curMp, int maxMp, bool now) {
  int before = std::exchange(maxShowValue, maxMp);
  if (before != maxMp && uiThumb) {
    // The thumb goes out by the width of maxMp, to the side on which it already stands.
    auto way = static_cast<float>(unitWidthOfForeground * maxMp / VALUE_PER_CELL);
    uiThumb->Owner().SetActive(maxMp != 0);
    uiThumb->Owner().position = startPosOfThumb + glm::vec3(startPosOfThumb.x > 0 ? way : -way, 0, 0);
  }
  curValue = static_cast<float>(std::min(curMp, VALUE_MAX));
  SetCurShow(now ? curValue : curShowValue);  // drawn anew also when only the maximum has changed
}
void SliderEffectCtrl::Step() {
  if (curShowValue == curValue) return;
  float step = Clock::UnscaledDeltaTime() * CHANGE_SLIDER_SPEED;
  // The clamp lets the last step land exactly on curValue, which ends the run at the check above.
  SetCurShow(curShowValue + std::clamp(curValue - curShowValue, -step, step));
}
void SliderEffectCtrl::SetCurShow(float value) {
  curShowValue = value;
  // Past VALUE_MAX_CELL a second layer begins: with 20 more, the front bar shows 20 over a full
  // one behind it. Up to that value the back bar shows the maximum.
  bool second = value > VALUE_MAX_CELL;
  auto widthOf = [&](float shown) {
    return static_cast<int>(shown * static_cast<float>(unitWidthOfForeground) / VALUE_PER_CELL);
  };
  uiForeground->spriteName = second ? "nuqi_2" : "nuqi";
  uiForegroundBg->spriteName = second ? "nuqi" : "nuqi_01";
  uiForeground->width = widthOf(second ? value - VALUE_MAX_CELL : value);
  uiForegroundBg->width = widthOf(static_cast<float>(second ? VALUE_MAX_CELL : maxShowValue));
}
