/*
 * Draws the pointing part of a guide step and hands the player's touches to the target. SetData
 * stores the step; from then on GuidePointerCtrl::Step looks up the mount point in each frame,
 * calls Begin when it appears and Rest while it is gone, and lays the finger, text, frame, touch
 * area and shades around its current rectangle. Touches arrive through GuideUIEventTrigger. A
 * completed click or drag clears step_ before ProcessEvent reports it, so a second touch event
 * can't report the same step again. The animations use unscaled time because a step may hold the
 * game paused.
 */
#include "guidance/guide/guide_pointer.h"

#include "battle/hud/skill_bar.h"
#include "core/localization.h"
#include "engine/clock.h"
#include "engine/input.h"
#include "guidance/guide/mount_point.h"
#include "scene/game_state.h"

COMPONENT(GuideFinger, Component);
COMPONENT(GuideTipTextCtrl, Component);
COMPONENT(GuideFocusEffect, Component);
COMPONENT(GuidePointerCtrl, Component);
COMPONENT(GuideUIEventTrigger, Component, OnPress, OnClick, OnDragStart, OnDrag, OnDragEnd);

using enum EmGuideEvent;
using BeginnersGuideLogic::GetMountPoint;
using BeginnersGuideLogic::ProcessEvent;

// Limited, so that nothing jumps after a long frame.
static float Passed() { return std::min(Clock::UnscaledDeltaTime(), 0.04f); }

// With the same flySign the finger starts from at_, where it was last; otherwise it jumps to
// from_. PointAt must therefore come first. The delay begins to count only after a flight has
// ended.
void GuideFinger::Fly(int flySign, float delay) {
  flies_ = flySign == flySign_;
  if (!flies_) at_ = from_;
  flySign_ = flySign;
  delay_ = delay;
  flightSpeed_ = speed;
  time_ = 0;
}
void GuideFinger::Step() {
  float passed = Passed();
  arrowSprite->Owner().SetActive(to_ && IsThere());
  if (flies_) {
    flightSpeed_ += acceleration * passed;
    auto way = from_ - at_;
    float left = glm::length(way), step = flightSpeed_ * passed;
    // The comparison is strict, so a finger that is already at its target (left is 0) ends its
    // flight here and the next line never divides by zero.
    flies_ = step < left;
    at_ = flies_ ? at_ + way / left * step : from_;
  } else if (delay_ > 0) {
    delay_ -= passed;
    at_ = from_;
  } else {
    time_ += passed;
    at_ = from_;
  }
  // ShowDrag may have left the finger faded, so each frame starts from full opacity.
  normalFinger->SetAlpha(1);
  Owner().scale = glm::vec3(IsThere() && !to_ ? 1 - 0.14f * std::abs(std::sin(time_ * 4)) : 1);
  if (to_ && IsThere())
    ShowDrag(*to_);
  else
    Owner().SetWorldPosition(glm::vec3(at_, 0));
}
// The finger moves to the end of the drag, rests and moves back. It fades on the way back, as the player only has to drag in one
// direction.
void GuideFinger::ShowDrag(glm::vec2 to) {
  constexpr float rest = 0.4f, shortest = 0.5f;
  auto way = to - from_;
  float length = glm::length(way), there = std::max(length / speed, shortest), back = std::max(length / speed, 0.01f);
  // With a length and speed of 900, there and back are 1 second each and the cycle lasts 2.8. time
  // runs from -0.4 to 2.4: rest at the start until 0, move until 1, rest at the end until 1.4,
  // then return. The lower limits above keep short drags readable and the divisors above zero.
  float time = std::fmod(time_, rest + there + rest + back) - rest, returned = (time - there - rest) / back;
  float share = returned > 0 ? 1 - returned : std::clamp(time / there, 0.f, 1.f);
  // Fully visible until a tenth of the way back, gone from six tenths on. During the other phases
  // returned isn't positive, and the clamp gives 1.
  normalFinger->SetAlpha(std::clamp(1 - (returned - 0.1f) * 2, 0.f, 1.f));
  Owner().SetWorldPosition(glm::vec3(from_ + way * share, 0));
  auto& arrow = arrowSprite->Owner();
  arrow.SetWorldPosition(glm::vec3(from_ + way / 2.f, 0));
  arrow.rotation = glm::angleAxis(std::atan2(way.y, way.x), glm::vec3(0, 0, 1));
  arrowSprite->width = static_cast<int>(length);
}

void GuideTipTextCtrl::Set(const BeginnersGuideTemplateVO& step) {
  // Clockwise from above the target; 0 and 8 both mean above. Values outside this range are
  // clamped to it.
  static constexpr glm::vec2 sides[] = {{0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}, {0, 1}};
  Owner().SetActive(!step.fingerTipsDes.empty());
  if (step.fingerTipsDes.empty()) return;
  side_ = sides[std::clamp(static_cast<int>(step.fingerTipsPos), 0, 8)];
  auto& shift = step.fingerTipsOffset;
  offset_ = shift.size() == 2 ? glm::vec2(shift[0], shift[1]) : glm::vec2(0);
  tipText->SetText(NorvikLocalization::Get(step.fingerTipsDes));
  // The background is sized from the label, so the label must have its new text and fitted size
  // first.
  tipText->FitContent();
  tipWidget->SetSize(tipText->width + 84, tipText->height + 40);
}
void GuideTipTextCtrl::Follow(const Widget::Rect& target) {
  constexpr float gap = 46;  // room for the arrow
  glm::vec2 half(tipWidget->width / 2, tipWidget->height / 2), reach(target.Width() / 2, target.Height() / 2);
  // Positions count from the middle of the screen. The limit keeps the whole text box 10 units
  // inside the edges.
  auto room = Screen::Size() / 2.f - half - 10.f;
  // With side (1, 0), a target 100 wide and a box 200 wide, the box's centre is 100 + 50 + 46 =
  // 196 to the right of the target's centre, before the offset.
  auto at = target.Center() + side_ * (half + reach + gap) + offset_;
  Owner().SetWorldPosition(glm::vec3(glm::clamp(at, -room, room), 0));
  auto& arrow = bgArrow->Owner();
  // The arrow isn't clamped, so it stays beside the target even when the box has been pushed back
  // into the screen.
  arrow.SetWorldPosition(glm::vec3(target.Center() + side_ * (reach + gap / 2) + offset_, 0));
  arrow.rotation = glm::angleAxis(std::atan2(-side_.x, side_.y), glm::vec3(0, 0, 1));
}

void GuideFocusEffect::Follow(const Widget::Rect& target) {
  constexpr float widest = 5;
  timer_ += Passed();
  frame->Owner().SetActive(timer_ < focusTime + closeDelayTime);
  // With the default times the frame starts at 6 times the target's size, has 3.5 times after 0.25
  // seconds and fits at 0.5; it disappears at 0.7. timer_ starts far beyond that, so nothing shows
  // before the first Play.
  float size = 1 + widest * std::max(0.f, 1 - timer_ / focusTime);
  frame->SetSize(static_cast<int>(target.Width() * size) + 24, static_cast<int>(target.Height() * size) + 24);
  frame->Owner().SetWorldPosition(glm::vec3(target.Center(), 0));
}

void GuidePointerCtrl::SetData(BeginnersGuideLogic::GuideStep step) {
  constexpr int mayBeMissing = 10028;
  // Clears isShown_, so that Begin runs again for the new step even if its target is the same, and
  // releases the old step's pause.
  Rest();
  step_ = step;
  // This one target may not exist. It is then reported as clicked at once, so that a step waiting
  // for this click can go on.
  if (step && step->finishArgument == mayBeMissing && !GetMountPoint(mayBeMissing)) ProcessEvent(MountPointClicked, mayBeMissing);
}
// The target may appear late and disappear again.
void GuidePointerCtrl::Step() {
  auto* target = step_ ? GetMountPoint(step_->finishArgument) : nullptr;
  if (!target) return Rest();
  if (!isShown_) Begin(*target);
  // Begin may have dropped the step, and step_ is then null.
  if (!isShown_) return;
  auto area = target->Area();
  std::optional<glm::vec2> dragTo;
  auto next = IsDrag() ? BeginnersGuideLogic::GetNextGuideTemplate() : nullptr;
  // A drag takes two steps of the table: this one names its start, the next one its end. While the
  // end isn't visible, the finger only taps.
  if (auto* end = next ? GetMountPoint(next->finishArgument) : nullptr) dragTo = end->Area().Center();
  finger->PointAt(area.Center(), dragTo);
  // The flag is taken only after arrival, so the frame plays once and not during the flight or
  // delay.
  if (finger->IsThere() && std::exchange(isFocusDue_, false)) focusEffect->Play();
  clickTransform->Owner().SetActive(finger->IsThere() && step_->presentation != EmGuidePresentation::Empty);
  clickTransform->SetSize(static_cast<int>(area.Width()), static_cast<int>(area.Height()));
  clickTransform->Owner().SetWorldPosition(glm::vec3(area.Center(), 0));
  tipTextCtrl->Follow(area);
  focusEffect->Follow(area);
  Shade(area, target->shades && step_->presentation == EmGuidePresentation::Default);
}
void GuidePointerCtrl::Begin(GuideMountPointCtrl& target) {
  if (IsDrag()) {
    auto* skill = target.Target()->Get<BattleUISkillCtrl>();  // null if a hero is to be dragged to a post
    if (skill && skill->State() != BattleUISkillCtrl::CastState::OK) {
      Log::Info("[BeginnersGuide]Skip this guide as skill is cooling down");
      // Cleared before the report, or the next frame would begin the same step again. DragFinished
      // takes the guide past both steps of the drag.
      step_ = nullptr;
      return ProcessEvent(DragFinished, target.id);
    }
    if (auto next = BeginnersGuideLogic::GetNextGuideTemplate())
      if (auto* end = GetMountPoint(next->finishArgument)) end->SetSceneGuide(next->finishArgument2);
  }
  isShown_ = true;
  content->SetActive(true);
  target.SetSceneGuide(step_->finishArgument2);
  bool pointsOnly = step_->presentation == EmGuidePresentation::Empty;  // the player finds out how to do it
  maskBg->SetActive(!pointsOnly);
  finger->Owner().SetActive(!pointsOnly);
  finger->PointAt(target.Area().Center(), {});
  finger->Fly(step_->flySign, static_cast<float>(step_->FingerDelay) / 1000);
  tipTextCtrl->Set(*step_);
  isFocusDue_ = step_->autoFocus == 1;
  if (step_->isPause == 1) pause_ = Main::Pause();
}
// Runs in each frame without a target, so it must stay harmless when repeated. Letting go of
// pause_ ends the pause that Begin took.
void GuidePointerCtrl::Rest() {
  isShown_ = false;
  if (content) content->SetActive(false);
  pause_ = nullptr;
}
// Darkens the four areas around the target.
void GuidePointerCtrl::Shade(const Widget::Rect& target, bool isDark) {
  auto half = Screen::Size() / 2.f;
  // The upper and lower areas span the whole width, the side areas only the target's height, so no
  // part is darkened twice. A target at the screen's edge leaves an area without width or height,
  // which is hidden below.
  const Widget::Rect around[] = {{-half.x, target.top, half.x, half.y},
                                 {-half.x, -half.y, half.x, target.bottom},
                                 {-half.x, target.bottom, target.left, target.top},
                                 {target.right, target.bottom, half.x, target.top}};
  for (size_t i = 0; i < shades.size(); ++i) {
    auto& part = around[i];
    shades[i]->Owner().SetActive(isDark && part.Width() > 0 && part.Height() > 0);
    shades[i]->SetSize(static_cast<int>(std::ceil(part.Width())), static_cast<int>(std::ceil(part.Height())));
    shades[i]->Owner().SetWorldPosition(glm::vec3(part.Center(), 0));
  }
}

// A release over the area counts as a click, even if the finger has moved a little or the press has opened something over the
// area.
void GuidePointerCtrl::OnClickAreaPress(bool down) {
  auto* target = step_ ? GetMountPoint(step_->finishArgument) : nullptr;
  if (!target) return;
  target->Touch("OnPress", Store(down));
  // The trigger's own OnClick may follow the same release. It then finds step_ empty and does
  // nothing.
  if (!down && clickTransform->WorldRect().Contains(Screen::ToUi(Input::Pointer()))) OnClickAreaClick();
}
void GuidePointerCtrl::OnClickAreaClick() {
  auto* target = step_ && !IsDrag() ? GetMountPoint(step_->finishArgument) : nullptr;
  if (!target) return;
  // Copied first, as the target's reaction to the touch may remove it. Rest also comes before the
  // touch, so that the target reacts with the step's pause already ended.
  int id = target->id;
  step_ = nullptr;
  Rest();
  target->Touch("OnClick");
  ProcessEvent(MountPointClicked, id);
}
GuideMountPointCtrl* GuidePointerCtrl::Dragged() const {
  return step_ && IsDrag() ? GetMountPoint(step_->finishArgument) : nullptr;
}
void GuidePointerCtrl::OnClickAreaDragStart() {
  auto* target = Dragged();
  if (!target) return;
  // Step keeps moving both but doesn't switch them on; only Begin does.
  finger->Owner().SetActive(false);  // hides the hints so that the player can read the skill's description
  tipTextCtrl->Owner().SetActive(false);
  target->Touch("OnDragStart");
}
void GuidePointerCtrl::OnClickAreaDrag(glm::vec2 units) {
  if (auto* target = Dragged()) target->Touch("OnDrag", Store(units));
}
void GuidePointerCtrl::OnClickAreaDragEnd() {
  auto* target = Dragged();
  if (!target) return;
  int id = target->id;
  step_ = nullptr;
  Rest();  // ends the pause, as no skill can be cast during it
  target->Touch("OnDragEnd");
  ProcessEvent(DragFinished, id);
}
