/*
 * Sets runes in a ring and lights them by touch, at random or as a wave. A touched rune toggles
 * itself, then calls OnClickRune above it, which moves the marker there. Each rune counts down its
 * own time in Step, so LightRunes only starts them.
 */
#include "hero/recruit/recruit_runes.h"

#include "core/text.h"
#include "engine/clock.h"

COMPONENT(UIRecruitRune, Component, OnClick);
COMPONENT(UIRecruitRunes, Component, OnClickRune);

void UIRecruitRune::BeSelected(bool state) {
  selected = state;
  select->Owner().SetActive(state);
  normal->Owner().SetActive(!state);
  // Clears what is left of a timed glow, so it can't put out a rune that is touched on again
  // later.
  if (!state) lightTime = 0;
}
void UIRecruitRune::LightRune(float seconds) {
  BeSelected(true);
  lightTime = seconds;
}
void UIRecruitRune::OnClick() {
  BeSelected(!selected);
  CallAbove(*this, "OnClickRune", Store(this));
}
void UIRecruitRune::Step() {
  if (lightTime <= 0) return;
  lightTime -= Clock::DeltaTime();
  if (lightTime <= 0) BeSelected(false);
}

// Rune 0 sits at -90 degrees, where y is -radius, and rune 3 at 0 degrees, where x is radius.
// Twelve steps of 30 close the circle.
static float DegreesOf(size_t rune) { return -90 + 30 * static_cast<float>(rune); }

void UIRecruitRunes::OnCreate() {
  runeSelectEffect->SetActive(false);
  for (size_t i = 0; i < runes.size(); ++i) {
    float turn = glm::radians(DegreesOf(i));
    runes[i]->normal->spriteName = Str("rune_", i);
    runes[i]->select->spriteName = Str("rune_on_", i);
    runes[i]->Owner().position = radius * glm::vec3(std::cos(turn), std::sin(turn), 0);
  }
}
void UIRecruitRunes::RandomLightRunes() {
  std::vector<UIRecruitRune*> all(runes.begin(), runes.end());
  MUtils::Shuffle(all);
  for (size_t i = 0; i < all.size(); ++i) all[i]->BeSelected(i < 4);
}
Routine UIRecruitRunes::LightRunes() {
  for (auto& rune : runes) rune->BeSelected(false);
  for (auto& rune : runes) {
    // Each glows for 1 second and the next follows after 0.1, so about ten are lit at once.
    rune->LightRune(1);
    co_await Seconds(0.1f);
  }
}
void UIRecruitRunes::OnClickRune(UIRecruitRune* rune) {
  runeSelectEffect->SetActive(rune->selected);
  runeSelectEffect->position = rune->Owner().position;
}
