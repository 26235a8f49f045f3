/*
 * Animates how attribute values change. Play writes the old values and their differences, then
 * starts a routine in which the difference labels fade in, wait, and fade out on their way to the
 * values, which then count up to the new ones. Place sets the labels' position and opacity for
 * each frame of the first part. A line without a label is skipped throughout, so fewer lines than
 * there are labels can be shown.
 */
#include "gear/enhance/equip_changing_animation.h"

#include "core/text.h"
#include "engine/clock.h"

COMPONENT(EquipEnhanceAttributeChangingAnimation, Component);
COMPONENT(UIArtifactAttributeChangingAnimation, EquipEnhanceAttributeChangingAnimation);

// Fills one line; the others have no label, so their difference labels are hidden.
void UIArtifactAttributeChangingAnimation::ShowValue(int value1, int delta1) {
  EquipEnhanceAttributeChangingAnimation::ShowValue({{{lblAtt1, value1, delta1}}});
}
void UIArtifactAttributeChangingAnimation::Play(int value1, int delta1, VoidDelegate endCallback) {
  EquipEnhanceAttributeChangingAnimation::Play({{{lblAtt1, value1, delta1}}}, std::move(endCallback));
}

void EquipEnhanceAttributeChangingAnimation::HideDeltaLabels() {
  for (auto& label : delta) label->Owner().SetActive(false);
}
void EquipEnhanceAttributeChangingAnimation::Stop() { playing_.Stop(); }
std::string EquipEnhanceAttributeChangingAnimation::Text(int value) const {
  // Values may be kept in parts of a unit: with one at 100, 1250 is written as 12.5. With one at 1
  // the whole number is written as it is.
  return (one > 1 ? MUtils::Format("{0:0.##}", static_cast<double>(value) / one) : std::to_string(value)) + unit;
}
void EquipEnhanceAttributeChangingAnimation::ShowValue(const Lines& lines) {
  for (size_t i = 0; i < count; ++i) {
    auto& [label, value, by, before] = lines[i];
    delta[i]->Owner().SetActive(label && by != 0);
    if (!label) continue;
    label->SetText(before + Text(value));
    if (by == 0) continue;
    // The sign is written apart from the number, so the number loses its own: -30 becomes "- 30".
    delta[i]->SetText((by > 0 ? "+ " : "- ") + Text(std::abs(by)));
    // The opacity starts at 0; Place raises it when the animation plays.
    delta[i]->color = by > 0 ? Color{0, 1, 0, 0} : Color{1, 0, 0, 0};
  }
}
void EquipEnhanceAttributeChangingAnimation::Play(Lines lines, VoidDelegate ended) {
  isQuiet_ = false;
  // Comes before the routine, which moves only active labels and uses their width to find where
  // they start.
  ShowValue(lines);
  playing_ = Show(std::move(lines), std::move(ended));
}
glm::vec3 EquipEnhanceAttributeChangingAnimation::StartOf(size_t line) {
  const SceneObject* const anchors[count] = {LvDeltaAnchor, Att1DeltaAnchor, Att2DeltaAnchor};
  const int offsets[count] = {LvDeltaAnchorValue, Att1DeltaAnchorValue, Att2DeltaAnchorValue};
  if (!anchors[line]) {
    auto& flying = delta[line]->Owner();
    // Without an anchor the label starts from its own place. That is remembered the first time,
    // since the flight moves the label and a second play would otherwise begin where the first
    // ended.
    if (!placed_[line]) placed_[line] = flying.position;
    flying.position = *placed_[line];
    return flying.WorldPosition();
  }
  // Half the label's width is added to the offset: 10 and a width of 40 give 30 units to the right
  // of the anchor.
  return anchors[line]->WorldPosition() + glm::vec3(offsets[line] + delta[line]->width / 2, 0, 0);
}
void EquipEnhanceAttributeChangingAnimation::Place(const Lines& lines, float flown, float alpha) {
  for (size_t i = 0; i < count; ++i) {
    if (!delta[i]->Owner().ActiveSelf() || !lines[i].label) continue;
    auto from = StartOf(i), to = lines[i].label->Owner().WorldPosition();
    // With moving switched off the label stays at its start, but its opacity still changes.
    delta[i]->Owner().SetWorldPosition(enableAttributeDeltaLabelMove ? glm::mix(from, to, flown) : from);
    delta[i]->SetAlpha(alpha);
  }
}

Routine EquipEnhanceAttributeChangingAnimation::Show(Lines lines, VoidDelegate ended) {
  // A time of 0 skips the loop, so nothing is divided by it. The same holds for the flight below.
  for (float time = 0; time < startingTime; time += Clock::DeltaTime()) {
    Place(lines, 0, time / startingTime);
    co_await NextFrame();
  }
  // The loop ends just short of full opacity, so it is set here.
  Place(lines, 0, 1);
  co_await Seconds(holdingTime);
  for (float time = 0; time < movingTime; time += Clock::DeltaTime()) {
    Place(lines, time / movingTime, 1 - time / movingTime);
    co_await NextFrame();
  }
  HideDeltaLabels();
  for (float time = 0, part = 0; part < 1; time += Clock::DeltaTime()) {
    // The last round has a part of exactly 1, so the text ends on the exact new value. From 100
    // with a change of 50, half the time shows 125. Without a time the new value appears at once.
    part = destScaleColorfyTime > 0 ? std::min(1.f, time / destScaleColorfyTime) : 1;
    for (auto& [label, value, by, before] : lines)
      if (label && by != 0) label->SetText(before + Text(value + static_cast<int>(part * static_cast<float>(by))));
    if (part < 1) co_await NextFrame();
  }
  isQuiet_ = true;
  // The caller is told before the trailing wait, so the routine still runs for trailerTime after
  // that.
  if (ended) ended();
  co_await Seconds(trailerTime);
}
