#include "pvp/replay/pvp_counters.h"

#include "engine/clock.h"
#include "ui/anim_center.h"

COMPONENT(BattleBehaviorCombo, Component);
COMPONENT(PvpPanelDamageCtrl, Component);
COMPONENT(PvpPanelSkill, Component);

void BattleBehaviorCombo::Init() {
  timer_ = 0, frame_ = 0;
  Owner().SetActive(true);
}
void BattleBehaviorCombo::Step() {
  constexpr float sizes[] = {1.4f, 1.8f, 2, 1.5f, 0.8f, 1}, every = 0.033f;
  if (timer_ < 0) return;
  timer_ += Clock::DeltaTime();
  if (frame_ + 1 < std::size(sizes) && timer_ > every * static_cast<float>(frame_ + 1)) ++frame_;
  Owner().scale = glm::vec3(sizes[frame_]);
  if (lifeTime > 0 && timer_ >= lifeTime) timer_ = -1, Owner().SetActive(false);
}

void PvpPanelDamageCtrl::ShowDamage(int64_t damage, int roundIndex, int64_t battleHeroKey) {
  bool isSameHero = std::exchange(hero_, battleHeroKey) == battleHeroKey;
  bool isSameRound = std::exchange(round_, roundIndex) == roundIndex;
  sum_ = (isSameHero ? sum_ : 0) + std::abs(damage);
  hitTimes_ = isSameHero && isSameRound ? hitTimes_ + 1 : 1;
  DamageLab->SetText(std::to_string(sum_));
  ComboNum->SetText(Str("x", hitTimes_));
  ComboNumWidget->SetActive(hitTimes_ > 1);
  if (hitTimes_ > 1) combo->Init();
}

void PvpPanelSkill::Init(int skillNum) {
  for (int i = 0; i < std::ssize(skills); ++i) skills[static_cast<size_t>(i)]->SetActive(i < skillNum);
}
void PvpPanelSkill::ScaleSkillIcon(int index) {
  constexpr float growing = 0.6f;
  auto at = static_cast<size_t>(std::clamp<int>(index, 1, static_cast<int>(skills.size()))) - 1;
  UIAnimCenter::StartAnim(this, skills[at], CurveMethod::Scale_Jump, growing);
}
