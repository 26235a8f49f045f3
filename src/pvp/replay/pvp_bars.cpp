/*
 * Drives the hit point and mana displays of a fight. A new hit point value moves the progress
 * sprite at once, while the shadow keeps its old fill and catches up in Step. Mana has two forms:
 * PvpMpPoint queues target counts and works them off in LateStep, whereas PvpMpSlider compares the
 * new count of lit parts with the last one and starts a delayed routine on those that change.
 * HpAndMpSlider_PVP joins one bar of each sort over the hero named by owner.
 */
#include "pvp/replay/pvp_bars.h"

#include "core/text.h"
#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(PvPHpSlider, Component);
COMPONENT(PvpMpPoint, Component);
COMPONENT(PvpMpSlider_effectrl, Component);
COMPONENT(PvpMpSlider, Component);
COMPONENT(HpAndMpSlider_PVP, UIFollowMainCam);

void PvPHpSlider::SetPercent(float share) { progress->fillAmount = share; }
void PvPHpSlider::InitHp(int64_t maxHp, int64_t curHp) {
  // An unusable maximum is logged and replaced, so curHp 400 then fills the bar to 0.4.
  if (maxHp <= 0) {
    Log::Error(Str("InitHp: maxHp=", maxHp));
    maxHp = 1000;
  }
  SetHp(maxHp, curHp);
  // Levels the shadow with the starting value; otherwise Step would show the difference as a fresh
  // loss.
  shadow->fillAmount = progress->fillAmount;
  if (limitBar) limitBar->SetActive(false);
}
void PvPHpSlider::SetHp(int64_t maxHp, int64_t curHp) {
  constexpr float rests = 0.5f;
  // At least 1, since the maximum is both the divisor and the upper bound of the clamp.
  maxHp = std::max<int64_t>(maxHp, 1);
  curHp = std::clamp<int64_t>(curHp, 0, maxHp);
  if (hpNumber) hpNumber->SetText(MUtils::FormatNumber(curHp));
  // A wait that is already running isn't extended, so a quick series of hits delays the shadow by
  // 0.5 seconds once, not once per hit.
  if (wait_ <= 0) wait_ = rests;
  SetPercent(static_cast<float>(curHp) / static_cast<float>(maxHp));
}
void PvPHpSlider::InitHpByPercent(float share) {
  if (hpNumber) hpNumber->SetText(Str(static_cast<int>(share * 100), "%"));
  SetPercent(share);
  shadow->fillAmount = share;
  if (limitBar) limitBar->SetActive(false);
}
void PvPHpSlider::ShowLimitBar(float percent, bool positive) {
  constexpr float whole = 10000;
  if (!limitBar) return;
  limitBar->SetActive(true);
  // percent counts in ten-thousandths: 2500 on a bar 200 wide gives 50, or -50 if not positive.
  limitBar->position = {std::min(percent, whole) / whole * static_cast<float>(progress->width) * (positive ? 1.f : -1.f), 0, 0};
}
void PvPHpSlider::Step() {
  constexpr float perSecond = 0.6f;
  // Healing can lift the progress past the shadow. Clearing wait_ here gives the next loss its
  // full rest.
  if (shadow->fillAmount <= progress->fillAmount) {
    wait_ = 0;
    shadow->fillAmount = progress->fillAmount;
  } else if (wait_ > 0)
    wait_ = std::max(wait_ - Clock::DeltaTime(), 0.f);
  else
    shadow->fillAmount -= perSecond * Clock::UnscaledDeltaTime();
}

void PvpMpPoint::Light(int point, bool on) {
  constexpr float growing = 0.2f;
  auto& sprite = points[static_cast<size_t>(point)];
  sprite->grey = !on;
  if (on) return UIAnimCenter::StartAnim(this, &sprite->Owner(), CurveMethod::Scale_Appear, growing);
  // Made when the first point goes out, one effect per point in the same order, so that one index
  // fits both lists.
  for (auto i = blows_.size(); i < points.size(); ++i)
    blows_.emplace_back(prefabBlow->Owner().Clone(&points[i]->Owner(), true)->Get<UIParticleEffect>());
  blows_[static_cast<size_t>(point)]->Play();
}
void PvpMpPoint::InitValue(int curMp) {
  wanted_.clear();
  shown_ = PointsOf(curMp);
  for (int i = 0; i < std::ssize(points); ++i) points[static_cast<size_t>(i)]->grey = i >= shown_;
}
void PvpMpPoint::LateStep() {
  constexpr float step = 0.1f;
  if (wanted_.empty()) return;
  timer_ += Clock::DeltaTime();
  if (timer_ <= step) return;
  timer_ = 0;
  // Rises by one point per tick but falls to the target in one go. With one point shown and 3, 0
  // queued, two ticks light two points and the third puts out all three.
  if (shown_ < wanted_.front()) Light(shown_++, true);
  while (shown_ > wanted_.front()) Light(--shown_, false);
  if (shown_ == wanted_.front()) wanted_.pop_front();
}

void PvpMpSlider_effectrl::InitEffects() {
  playing_.Stop();
  glow->Owner().SetActive(false);
}
void PvpMpSlider_effectrl::Begin(bool isGained, float delay) {
  playing_ = Play(isGained, delay);  // a point may be spent while its gain is still shown
}
Routine PvpMpSlider_effectrl::Play(bool isGained, float delay) {
  constexpr float growing = 0.2f;
  co_await Seconds(delay);
  if (auto& burst = isGained ? GetEffect : LostEffect) burst->Play();
  co_await Seconds(HaveEffectDelay + delay);
  glow->Owner().SetActive(isGained);
  if (isGained) UIAnimCenter::StartAnim(this, &glow->Owner(), CurveMethod::Scale_Appear, growing);
}
void PvpMpSlider::Init() {
  curryShowCount = 0;
  for (auto& part : effectCtrls) part->InitEffects();
}
void PvpMpSlider::SetPercent(float share) {
  constexpr float gaining = 0.1f, losing = 0.2f;
  int count = static_cast<int>(effectCtrls.size());
  // A part that is only partly filled is lit too: 0.55 of four parts gives 3. Subtracting 0.001
  // keeps a rounding error from lighting one more, so 0.5 gives 2.
  int target = std::clamp(static_cast<int>(std::ceil(share * static_cast<float>(count) - 0.001f)), 0, count);
  // Goes out from the top: from 4 parts to 2, the fourth waits 0.2 seconds and the third 0.4, plus
  // their own LostEffectDelay.
  for (int i = curryShowCount - 1, later = 1; i >= target; --i, ++later)
    effectCtrls[static_cast<size_t>(i)]->PlayLostEffect(losing * static_cast<float>(later));
  for (int i = curryShowCount; i < target; ++i)
    effectCtrls[static_cast<size_t>(i)]->PlayGetEffect(gaining * static_cast<float>(i));
  curryShowCount = target;
}

void HpAndMpSlider_PVP::ShowSlider(SceneObject& hero, int64_t curHp, int64_t maxHp, int curMp, int maxMp, float offsetY) {
  owner = &hero;
  Owner().SetActive(true);
  SetFollow(owner, {0, offsetY, 0});
  HPSlider->SetHp(maxHp, curHp);
  MPSlider->SetPercent(static_cast<float>(curMp) / static_cast<float>(std::max(maxMp, 1)));
}
void HpAndMpSlider_PVP::HideSlider() {
  // A bar without an owner counts as free, and PvpPanel hands it to the next hero.
  owner = nullptr;
  SetFollow(nullptr);
  Owner().SetActive(false);
}
