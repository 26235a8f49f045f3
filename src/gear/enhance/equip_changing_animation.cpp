#include "gear/enhance/equip_changing_animation.h"

#include "engine/clock.h"

COMPONENT(EquipEnhanceAttributeChangingAnimation, Component);

void EquipEnhanceAttributeChangingAnimation::HideDeltaLabels() {
  for (auto& label : delta) label->Owner().SetActive(false);
}
void EquipEnhanceAttributeChangingAnimation::Stop() {
  playing_.Stop();
  HideDeltaLabels();
}
void EquipEnhanceAttributeChangingAnimation::Play(Lines lines, VoidDelegate ended) {
  playing_.Stop();
  for (size_t i = 0; i < count; ++i) {
    auto& [label, value, by] = lines[i];
    delta[i]->Owner().SetActive(label && by != 0);
    if (!label || by == 0) continue;
    label->SetText(Str(value, unit));
    delta[i]->SetText(Str(by > 0 ? "+ " : "- ", std::abs(by), unit));
    delta[i]->color = by > 0 ? Color{0, 1, 0, 0} : Color{1, 0, 0, 0};
  }
  playing_ = Show(std::move(lines), std::move(ended));
}
void EquipEnhanceAttributeChangingAnimation::Place(const Lines& lines, float flown, float alpha) {
  constexpr float beside = 130;
  for (size_t i = 0; i < count; ++i) {
    if (!delta[i]->Owner().ActiveSelf() || !lines[i].label) continue;
    delta[i]->Owner().SetWorldPosition(lines[i].label->Owner().WorldPosition() + glm::vec3(beside * (1 - flown), 0, 0));
    delta[i]->SetAlpha(alpha);
  }
}

Routine EquipEnhanceAttributeChangingAnimation::Show(Lines lines, VoidDelegate ended) {
  for (float time = 0; time < startingTime; time += Clock::DeltaTime()) {
    Place(lines, 0, time / startingTime);
    co_await NextFrame();
  }
  Place(lines, 0, 1);
  co_await Seconds(holdingTime);
  for (float time = 0; time < movingTime; time += Clock::DeltaTime()) {
    Place(lines, time / movingTime, 1 - time / movingTime);
    co_await NextFrame();
  }
  HideDeltaLabels();
  for (float time = 0, part = 0; part < 1; time += Clock::DeltaTime()) {
    part = destScaleColorfyTime > 0 ? std::min(1.f, time / destScaleColorfyTime) : 1;
    for (auto& [label, value, by] : lines)
      if (label && by != 0) label->SetText(Str(value + static_cast<int>(part * static_cast<float>(by)), unit));
    if (part < 1) co_await NextFrame();
  }
  if (ended) ended();
}
