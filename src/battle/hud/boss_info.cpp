/*
 * Turns a boss's share of health into a layered bar. InitBossHp starts a fill from empty,
 * SetBossHp stores a new share, and Step moves two values after it: shown_ for the present health
 * and shallow_ for the pale part that lags behind. Show splits both into a layer and its fill.
 * After ReadyToHide, Step switches the object off once the pale part has run out.
 */
#include "battle/hud/boss_info.h"

#include "core/language_fonts.h"
#include "core/localization.h"
#include "engine/clock.h"

COMPONENT(BossInfoCtrl, Component);

namespace {
struct Layer {
  int index = 0;  // 0: the last layer
  float fill = 0;
};
// The present layer and how full it is. With two of three layers the middle of the bar is the second layer, half full.
Layer LayerOf(float share, int layers) {
  float whole = share * static_cast<float>(layers);
  // Rounding up and taking one off keeps a full layer full: share 1 of three layers gives index 2
  // with fill 1, not an empty fourth layer. At share 0 the max holds the index at 0.
  int index = std::max(static_cast<int>(std::ceil(whole)) - 1, 0);
  return {index, whole - static_cast<float>(index)};
}
Color ColorOf(int layer) {
  constexpr Color colors[] = {{0.87f, 0, 0}, {0.9f, 0.46f, 0.04f}, {0.46f, 0.67f, 0}};
  return colors[layer % 3];
}
}  // namespace

void BossInfoCtrl::InitBossHp(int layers, const std::string& name) {
  layers_ = std::max(layers, 1);
  bossName->SetText(NorvikLocalization::Get(name));
  bossName->font = lastNumLabel->font = FontOfLanguage(languageFonts);
  share_ = 1;
  shown_ = shallow_ = 0;
  isFilling_ = true;
  isLeaving_ = false;
}
void BossInfoCtrl::ReadyToHide() {
  share_ = 0;
  isLeaving_ = true;
}
void BossInfoCtrl::RemoveData() {
  isFilling_ = false;
  share_ = shown_ = shallow_ = 0;
}
void BossInfoCtrl::SetBossHp(float share) { share_ = share; }
void BossInfoCtrl::Step() {
  if (isFilling_) {
    shown_ += Clock::DeltaTime() / BOSS_HP_INIT_DURATION;
    // A hit during the fill lowers share_, so the fill ends sooner, at the new share.
    isFilling_ = shown_ < share_;
  }
  if (!isFilling_) shown_ = share_;
  // The pale part loses 0.2 a second but stops at shown_. A full bar lost at once takes five
  // seconds to fade.
  shallow_ = std::max(shallow_ - SHALLOW_SPEED * Clock::DeltaTime(), shown_);
  Show(shown_);
  if (isLeaving_ && shallow_ <= 0) Owner().SetActive(false);
}
void BossInfoCtrl::Show(float share) {
  auto now = LayerOf(share, layers_), before = LayerOf(shallow_, layers_);
  lightEffect->SetActive(isFilling_);
  lightEffect->position.x = static_cast<float>(foreground->width) * (now.fill - 0.5f);
  foreground->color = ColorOf(now.index);
  foreground->fillAmount = now.fill;
  foregroundShallow->color = ColorOf(before.index).WithAlpha(0.5f);
  foregroundShallow->fillAmount = before.fill;
  foregroundBack->Owner().SetActive(now.index > 0);
  if (now.index > 0) foregroundBack->color = ColorOf(now.index - 1);
  lastNumLabel->SetText(now.index > 0 ? Str("x", now.index + 1) : "");
}
