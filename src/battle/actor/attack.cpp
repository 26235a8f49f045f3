// The normal attack: an animation, with the hit at a certain moment of it.
#include "battle/actor/actor.h"
#include "battle/skills/projectile.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"

void ActorAIBase::SetType(int t, int target) {
  if (t > 10) t /= 10;  // in the tables 12 and 15, for example, are variants of type 1
  attackType = static_cast<ActorType>(t);
  targetType = target;
  if (attackType < ActorType::MeleePhy || attackType > ActorType::RangeMag) return;
  isMelee = attackType <= ActorType::MeleeMag;
  bool isMagic = attackType == ActorType::MeleeMag || attackType == ActorType::RangeMag;
  attackProperty = isMagic ? AttackProperty::Magic : AttackProperty::Physical;
}

void ActorAIBase::EnterAttack() {
  if (preState != ActorStatus::Attack && preState != ActorStatus::AttackIdle) attackIndex_ = 0;
  if (!Fire(SkillTriggerConditions::OnAttack)) return PrepareNormalAttack();
  // A skill was triggered and replaces the normal attack.
  attackCdTimer = actorInfo.attackCd;
  attackEffects_ = 0;
  attackCasted_ = true;
  if (curState == ActorStatus::Attack) stateDuration = actorAnim->PlayAniInTime(AniType::GongJi01, actorInfo.attackCd);
}
void ActorAIBase::PrepareNormalAttack() {
  constexpr AniType movements[] = {AniType::GongJi01, AniType::GongJi02, AniType::GongJi03};
  stateDuration = actorAnim->PlayAniInTime(movements[attackIndex_], actorInfo.attackCd);
  attackEffects_ = attackEffect[attackIndex_];
  attackKeyframeTime_ = std::min(keyTime[attackIndex_], stateDuration);
  attackCasted_ = false;
  attackCdTimer = actorInfo.attackCd;
  bool hasNext = attackIndex_ + 1 < keyTime.size() && keyTime[attackIndex_ + 1] > 0;
  attackIndex_ = hasNext ? attackIndex_ + 1 : 0;
  EffectController::PlayEffect(attackEffects_, this, EffectPlayType::RELEASE);
}
void ActorAIBase::UpdateAttack() {
  if (attackTarget) {
    LookTo(attackTarget->Position());
    if (!attackCasted_ && stateTimer >= attackKeyframeTime_ && CheckTargetAvailable(ATTACK_MORE_RANGE)) {
      attackCasted_ = true;
      PlayAttackEffect();
    }
  }
  if (stateTimer >= stateDuration) NextAttack();
}

void ActorAIBase::BeamEnds(const ActorAIBase* on) {
  if (beamTarget_.Get() == on) beamTarget_ = nullptr;
}
// If the attack has a projectile, the hit follows when that arrives.
void ActorAIBase::PlayAttackEffect() {
  AudioMgr::PlaySound(soundAttack);
  auto effect = EffectTemplateVODataCenter::GetTemplateVO(attackEffects_);
  if (effect && effect->flyType == EffectFlyType::Laser) {
    if (beamTarget_ == attackTarget) return;  // the beam that is still on this target hits by itself
    beamTarget_ = attackTarget;
  }
  if (auto* bullet = EffectController::PlayEffect(attackEffects_, this, EffectPlayType::FLIGHT)) {
    AttackAIBase::ShootBullet(*bullet, *this, attackTarget);
    return;
  }
  if (effect) EffectController::PlayEffectPlace(attackEffects_, attackTarget->Position(), glm::quat(1, 0, 0, 0));
  attackTarget->CalculateAttackDamage(*this, attackEffects_);
}
