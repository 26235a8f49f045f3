/*
 * Animates the running figures of a fight: the damage and hits of the present hero, and the row of
 * skills. BattleBehavior walks through a table of scales in Step, and its subclasses choose the
 * table and the time until the object hides. From a hero's second hit in a round, ShowDamage
 * restarts this movement on the hit number and plays a reusable burst. PvpPanelSkill enlarges the
 * icon of the cast skill and shrinks it again through a callback.
 */
#include "pvp/replay/pvp_counters.h"

#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(BattleBehaviorCombo, Component);
COMPONENT(BattleBehaviorDamage, Component);
COMPONENT(BattleBehaviorPlannnerTalk, Component);
COMPONENT(PvpPanelDamageCtrl, Component);
COMPONENT(PvpPanelSkill, Component);

// Static, because BattleBehavior keeps only a span of them and reads it for as long as the
// component lives.
static constexpr float comboSizes[] = {1.4f, 1.8f, 2, 1.5f, 0.8f, 1}, tipSizes[] = {1.4f, 2, 1.2f, 1};
BattleBehaviorCombo::BattleBehaviorCombo() : BattleBehavior(comboSizes, 0) {}
BattleBehaviorDamage::BattleBehaviorDamage() : BattleBehavior(tipSizes, 1.2f) {}
BattleBehaviorPlannnerTalk::BattleBehaviorPlannnerTalk() : BattleBehavior(tipSizes, 2) {}

void BattleBehavior::Init() {
  timer_ = 0;
  frame_ = 0;
  Scaled().scale = glm::vec3(sizes_[0]);
  Owner().SetActive(true);
}
void BattleBehaviorCombo::Init(Label& labelCombo) {
  // Has to be set before the inherited Init, which already applies the first scale to this object.
  damageTransform = &labelCombo.Owner();
  labelCombo.SetAlpha(1);
  BattleBehavior::Init();
}
void BattleBehavior::Step() {
  constexpr float every = 0.033f;
  timer_ += Clock::DeltaTime();
  if (hidesAfter_ > 0 && timer_ >= hidesAfter_) return Owner().SetActive(false);
  // Size n is due after n times 0.033 seconds, so the six combo sizes take about 0.17. A long
  // frame still advances by a single size, and the last size stays.
  if (frame_ + 1 >= sizes_.size() || timer_ <= every * static_cast<float>(frame_ + 1)) return;
  ++frame_;
  Scaled().scale = glm::vec3(sizes_[frame_]);
}

void PvpPanelDamageCtrl::ShowDamage(int64_t damage, int roundIndex, int64_t battleHeroKey) {
  constexpr float appears = 0.2f;
  // The exchange stores the new key and compares the previous one in the same step.
  bool isSameHero = std::exchange(hero_, battleHeroKey) == battleHeroKey;
  bool isSameRound = std::exchange(round_, roundIndex) == roundIndex;
  // The sum lasts as long as the hero, the hits only for the round. Hits of 100 and 50, then 30 in
  // the next round, give a sum of 180 but a hit count of 1.
  sum_ = (isSameHero ? sum_ : 0) + std::abs(damage);
  hitTimes_ = isSameHero && isSameRound ? hitTimes_ + 1 : 1;
  DamageLab->SetText(sum_);
  ComboNum->SetText(hitTimes_);
  ComboNumWidget->SetActive(hitTimes_ > 1);
  if (hitTimes_ < 2) return;
  combo->Init(*ComboNum);
  PlayOnceEffect();
  // A hit without damage still counts and plays the burst; only the fade-in is left out.
  if (damage != 0) UIAnimCenter::StartAnim(this, ComboNumWidget, 0, 1, CurveMethod::Alpha_Linear, appears);
}
void PvpPanelDamageCtrl::PlayOnceEffect() {
  constexpr float lasts = 0.15f;
  auto idle = std::ranges::find_if(effects_, [](auto& effect) { return !effect->Owner().ActiveSelf(); });
  // The pool grows only when all its effects are busy.
  if (idle == effects_.end()) idle = effects_.insert(idle, comboEffectTemp->Owner().Clone(effectRoot)->Get<UIParticleEffect>());
  // Copied, because the callback outlives this call and a reference into effects_ would dangle
  // once the vector grows.
  auto effect = *idle;
  effect->Owner().SetActive(true);
  effect->Play(lasts, [effect] { effect->Owner().SetActive(false); });
}

void PvpPanelSkill::Init(int skillNum) {
  for (int i = 0; i < std::ssize(skills); ++i) skills[i]->SetActive(i < skillNum);
  // An arrow belongs to the skill after it, so two skills need one arrow.
  for (int i = 0; i < std::ssize(arrows); ++i) arrows[i]->SetActive(i + 1 < skillNum);
}
void PvpPanelSkill::ScaleSkillIcon(int index) {
  constexpr float growing = 0.2f, large = 2;
  UIAnimCenter::StopAnim(this);  // after a short skill the last icon may still be moving
  // Stopping the animation can leave the last icon at any size, so it is set back by hand before
  // another takes its place.
  if (currentCtrl_) currentCtrl_->scale = glm::vec3(1);
  currentCtrl_ = skills[index == 1 || index == 2 ? index - 1 : 2];
  UIAnimCenter::StartAnim(this, currentCtrl_, glm::vec3(1), glm::vec3(large), CurveMethod::Scale_Linear, growing,
                          Bound(this, &PvpPanelSkill::ScaleSkillIconOver));
}
void PvpPanelSkill::ScaleSkillIconOver() {
  constexpr float shrinking = 0.4f;
  UIAnimCenter::StartAnim(this, currentCtrl_, glm::vec3(1), CurveMethod::Scale_Linear, shrinking);
}
