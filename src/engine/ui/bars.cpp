/*
 * Shows a value from 0 to 1 as a filled picture and a thumb, and lets the pointer set it: Slider
 * maps the pointer onto the track that ProgressBar::Track gives, stores the value, shows it and
 * then reports it.
 */
#include "engine/ui/widgets.h"

COMPONENT(ProgressBar, Component);
COMPONENT(Slider, ProgressBar, OnPress, OnDrag);

void ProgressBar::Step() { Show(); }

Widget::Rect ProgressBar::Track() {
  if (!foreground) {
    auto* own = Owner().Get<Widget>();
    return own ? own->LocalRect() : Widget::Rect{-50, -10, 50, 10};
  }
  // Remembered at the first use with a width other than zero, so the track keeps its full length
  // if the sprite's width changes later.
  if (fullWidth_ == 0) fullWidth_ = foreground->width;
  auto full = foreground->LocalRect();
  full.right = full.left + static_cast<float>(fullWidth_);
  auto at = foreground->Owner().Parent() == &Owner() ? glm::vec2(foreground->Owner().position) : glm::vec2(0);
  return {full.left + at.x, full.bottom + at.y, full.right + at.x, full.top + at.y};
}

void ProgressBar::Show() {
  float shown = std::clamp(value, 0.f, 1.f);
  auto track = Track();
  if (foreground) {
    foreground->kind = Sprite::Kind::Filled;
    foreground->fillAmount = shown;
  }
  if (thumb) thumb->position.x = track.left + track.Width() * shown;
}

void Slider::OnCreate() { Owner().GetOrAdd<Touchable>(); }
void Slider::OnPress(bool down) {
  if (down) FollowPointer();
}
void Slider::OnDrag(glm::vec2) { FollowPointer(); }
void Slider::FollowPointer() {
  auto at = glm::inverse(Owner().WorldMatrix()) * glm::vec4(Screen::ToUi(Input::Pointer()), 0, 1);
  auto track = Track();
  float to = std::clamp((at.x - track.left) / std::max(1.f, track.Width()), 0.f, 1.f);
  // With 5 steps there are 4 intervals: 0.6 becomes round(2.4) / 4 = 0.5.
  if (steps > 1) to = std::round(to * static_cast<float>(steps - 1)) / static_cast<float>(steps - 1);
  if (to == value) return;
  value = to;
  Show();
  if (changed) changed(value);
}
