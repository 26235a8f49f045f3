/*
 * Slides an owner's content behind a clip that stays in place, and brings it back when it has gone
 * past its ends. Dragging moves the content at once, while the wheel and SpringTo only set a speed
 * or a target for Step to carry out. All movement goes through MoveBy, which keeps offset,
 * position and clip in agreement and then calls the listeners.
 */
#include "engine/clock.h"
#include "engine/ui/widgets.h"

COMPONENT(ScrollView, Component, OnDrag, OnDragStart, OnDragEnd, OnScroll, ResetPosition, StopMoving);

void ScrollView::OnCreate() {
  panel_ = Owner().GetOrAdd<Panel>();
  if (Owner().Get<Widget>()) return;
  area_ = Owner().Add<Widget>();
  area_->depth = INT_MIN;  // under all its items
  Owner().GetOrAdd<Touchable>();
}

Widget::Rect ScrollView::ContentBounds() const {
  std::optional<Widget::Rect> all;
  for (auto& child : Owner().Children())
    if (auto bounds = BoundsOf(*child)) all = all ? Join(*all, *bounds) : *bounds;
  return all.value_or(Widget::Rect{0, 0, 0, 0});
}

void ScrollView::MoveBy(glm::vec2 units) {
  if (units == glm::vec2(0)) return;
  offset += units;
  Owner().position += glm::vec3(units, 0);
  // The clip moves with its owner, so it has to go back by the same amount; otherwise it would
  // travel along with the content and nothing would scroll.
  if (panel_) panel_->clipCenter -= units;
  moving_ = true;
  for (auto& tell : std::vector(moved)) tell();  // a callback may remove itself from the list
}
void ScrollView::ResetPosition() {
  StopMoving();
  MoveBy(-offset);
  // MoveBy may have set this; clearing it keeps the next Step from reporting a stop.
  moving_ = false;
}
void ScrollView::StopMoving() {
  speed_ = {0, 0};
  target_.reset();
}
void ScrollView::SpringTo(glm::vec2 wantedOffset) {
  speed_ = {0, 0};
  target_ = wantedOffset;
}

glm::vec2 ScrollView::Beyond() const {
  if (!panel_ || panel_->clipWidth <= 0 || panel_->clipHeight <= 0) return {0, 0};
  // The clip's place before any scrolling. The content can begin anywhere in it, and can be moved until its far end reaches the
  // clip's end.
  auto middle = panel_->clipCenter + offset;
  glm::vec2 half(panel_->clipWidth / 2.f, panel_->clipHeight / 2.f);
  auto content = ContentBounds();
  auto low = middle - half, high = middle + half;
  // With a clip from -100 to 100 and content from -100 to 300, offset.x may go from -200 to 0, so
  // -230 is -30 beyond.
  glm::vec2 least(std::min(0.f, high.x - content.right), std::min(0.f, high.y - content.top));
  glm::vec2 most(std::max(0.f, low.x - content.left), std::max(0.f, low.y - content.bottom));
  return offset - glm::clamp(offset, least, most);
}

void ScrollView::OnDragStart() {
  StopMoving();
  dragged_ = true;
}
void ScrollView::OnDrag(glm::vec2 units) {
  units *= glm::vec2(horizontal, vertical);
  auto beyond = Beyond();
  for (int axis = 0; axis < 2; ++axis)
    if (beyond[axis] * units[axis] > 0) units[axis] *= springsBack ? 0.4f : 0;
  sinceStep_ += units;
  MoveBy(units);
}
void ScrollView::OnDragEnd() { dragged_ = false; }
void ScrollView::OnScroll(float lines) {
  StopMoving();
  // Step fades the speed at a rate of 4 per second, so one line carries the content roughly 900 /
  // 4 = 225 units.
  speed_ = glm::vec2(horizontal && !vertical, vertical) * (horizontal && !vertical ? lines : -lines) * 900.f;
}

void ScrollView::Step() {
  if (panel_ && area_) {
    area_->SetSize(panel_->clipWidth, panel_->clipHeight);
    area_->shift = panel_->clipCenter;
  }
  float seconds = std::clamp(Clock::UnscaledDeltaTime(), 0.001f, 0.1f);
  if (dragged_) {
    speed_ = glm::mix(speed_, sinceStep_ / seconds, 0.5f);
    sinceStep_ = {0, 0};
    return;
  }
  if (!moving_ && !target_ && speed_ == glm::vec2(0)) return;
  // The share of the way left to cover in this step, about 18% at 1/60 s; the exponent makes the
  // pace independent of the frame rate.
  float closer = 1 - std::exp(-12 * seconds);
  if (target_) {
    auto left = *target_ - offset;
    bool there = glm::length(left) < 0.5f;
    MoveBy(there ? left : left * closer);
    if (there)
      target_.reset();
    else
      return;
  } else {
    MoveBy(speed_ * seconds);
    speed_ *= std::exp(-4 * seconds);
    if (glm::length(speed_) < 10) speed_ = {0, 0};
    if (auto beyond = Beyond(); beyond != glm::vec2(0)) {
      speed_ *= 0.5f;
      bool there = glm::length(beyond) < 0.5f || !springsBack;
      if (there) speed_ = {0, 0};
      MoveBy(there ? -beyond : -beyond * closer);
      // Still on its way back, so stopped has to wait.
      if (!there) return;
    }
  }
  if (speed_ != glm::vec2(0)) return;
  moving_ = false;
  if (stopped) stopped();
}
