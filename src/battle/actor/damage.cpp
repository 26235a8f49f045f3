// Damage, healing, and the effects of skills on an actor's control.
#include <iomanip>

#include "battle/actor/actor.h"
#include "battle/actor/hero.h"
#include "battle/hud/battle_tips.h"
#include "battle/level/level_manager_battle.h"
#include "battle/skills/skill_effect.h"
#include "core/common_define.h"
#include "core/td_debug.h"
#include "engine/random.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"

using enum SkillTriggerConditions;

// luck grows by the chance at each try and drops by 10000 at each success. With a chance of 2500
// and luck starting at 0, eight failures bring it to 20000 and the ninth try is sure. A success at
// the first try leaves -7500, so the next two tries are barred and the third is drawn again.
bool ActorAIBase::IsProbability(int probability, int max, int& luck) {
  constexpr int all = 10000;
  if (probability < 0) return false;
  // The capped chance is also what luck grows by, so a value above the limit brings no sure
  // success sooner.
  probability = std::min(probability, max);
  luck += probability;
  bool isSure = luck > 2 * all, isBarred = luck < 0;
  // Sure and barred tries draw no random number.
  if (!isSure && (isBarred || Random::Decided().Whole(0, all) >= probability)) return false;
  luck -= all;
  return true;
}
// Without luck: each draw is independent of earlier ones.
bool ActorAIBase::IsProbability(int probability) {
  return Random::Decided().Whole(0, StaticDataCenter::GetConstVO()->chance) < probability;
}
// rate is what the other side subtracts from the chance. Hits and healing share critLuck, so a
// critical heal makes the next critical hit less likely.
bool ActorAIBase::CheckCrit(int rate) {
  return IsProbability(actorInfo.crit - rate, StaticDataCenter::GetConstVO()->battle.critChance, critLuck);
}

// The damage after this actor's buffs have changed it.
float ActorAIBase::CalculateModifiedDamage(float damage, AttackProperty property) const {
  // Limited on both sides, so that neither a negative input nor the buffs can turn damage into
  // healing.
  return std::max(buffManager.ModifyHurt(property, std::max(damage, 0.f)), 0.f);
}
// Calculates a hit. It can be parried or critical, but not both.
ActorAIBase::Blow ActorAIBase::Strike(ActorAIBase& from, float damage) {
  // Only calculates; the caller passes the result to Hurt.
  auto& limits = StaticDataCenter::GetConstVO()->battle;
  Blow blow{};
  blow.isParry = IsProbability(actorInfo.block - from.actorInfo.norvik, limits.parryChance, parryLuck);
  // A parried hit doesn't try for a critical one and leaves the attacker's critLuck as it was.
  blow.isCrit = !blow.isParry && from.CheckCrit(actorInfo.tenacity);
  // The minimum of 1 applies before the factors below, so a parry can still bring a weak hit under
  // 1, which is then shown as 0.
  damage = std::max(damage + static_cast<float>(from.actorInfo.realDamage - actorInfo.realAvoid), 1.f);
  if (blow.isCrit) damage *= 1 + StaticDataCenter::GetPercent(from.actorInfo.critDamage);
  if (blow.isParry) damage *= StaticDataCenter::GetPercent(actorInfo.blockValue);
  // The target's buffs act on the amount after the parry or critical hit.
  buffManager.ModifyHurtToOther(damage, from, *this, BuffType::BeDamageTransform);
  buffManager.TransportDamageToConnection(damage);
  blow.damage = damage;
  return blow;
}

int ActorAIBase::CalculateAttackDamage(ActorAIBase& attackFrom, int hitEffectId) {
  // Life is tested first, so that a hit on a dead actor doesn't use up an Invincible buff. A hit
  // that the buff absorbs is neither reported nor triggers anything.
  if (!IsAlive() || buffManager.ConsumeOneBuff(BuffType::Invincible)) return 0;
  int mostDodged = StaticDataCenter::GetConstVO()->battle.dodge;
  if (IsProbability(actorInfo.dodge - attackFrom.actorInfo.hit, mostDodged, dodgeLuck)) {
    ++report->beHitCount;
    ++report->dodgeCount;
    ++attackFrom.report->hitCount;
    ++attackFrom.report->beDodgeCount;
    Fire(OnDodge);
    attackFrom.Fire(BeDodge);
    TDDebug::LogAttack(Str(std::setw(6), actorInfo.myId, " dodged ", std::setw(6), attackFrom.actorInfo.myId, "'s attack."));
    return 0;
  }
  float damage = buffManager.ModifyHurtByRange(attackFrom, static_cast<float>(attackFrom.AttackDamage()));
  // The target's buffs change the damage before the attacker's do; for skills the order is
  // reversed.
  damage = CalculateModifiedDamage(damage, attackFrom.attackProperty);
  attackFrom.buffManager.ModifyHurtToOther(damage, attackFrom, *this, BuffType::DamageTransform);
  auto blow = Strike(attackFrom, damage);
  Hurt(&attackFrom, blow.damage);

  // Drops the fraction, as Hurt does, so the number shown is what is subtracted. It isn't limited
  // to the remaining hit points, so a killing blow is reported in full.
  int shown = static_cast<int>(blow.damage);
  ShowDamageNumber(shown, blow.isCrit, blow.isParry);
  PlayHitEffect(hitEffectId);
  auto &taken = *report, &dealt = *attackFrom.report;
  ++taken.beHitCount;
  taken.beHitTotal += shown;
  taken.beCritCount += blow.isCrit;
  taken.parryCount += blow.isParry;
  ++dealt.hitCount;
  dealt.hitTotal += shown;
  dealt.critCount += blow.isCrit;
  dealt.beParryCount += blow.isParry;
  // Must follow Hurt, because it recognises a kill by the target's hit points.
  CheckPassiveTriggerAfterHurt(attackFrom, blow, SkillType::Normal);
  buffManager.CheckCounterAttack(attackFrom, blow.damage, attackProperty);
  // Dodged and absorbed attacks return earlier and aren't counted.
  attackFrom.Fire(AttackCount, ++attackFrom.sameTargetAtkCounter);
  return shown;
}

// attackFrom may be null, as when negative healing does the damage.
void ActorAIBase::Hurt(ActorAIBase* attackFrom, float damage) {
  // Keeps a dead actor from dying, and being counted as dead, twice.
  if (!IsAlive()) return;
  // Runs before the hit points change, because only what the target still had is credited: 500
  // damage against 120 hit points counts as 120.
  if (auto* hero = dynamic_cast<HeroAI*>(attackFrom); hero && LevelManagerBattle::instance)
    LevelManagerBattle::instance->ReportDamage(*hero, std::min(damage, static_cast<float>(actorInfo.curHp)));
  actorInfo.ModifyHp(-static_cast<int64_t>(damage));
  if (actorInfo.curHp <= 0) {
    constexpr int theImmortal = 100001;
    auto* hero = dynamic_cast<HeroAI*>(this);
    // This hero is left with 1 hit point and never enters Die here.
    if (hero && hero->heroTemp->heroID == theImmortal)
      actorInfo.curHp = 1;
    else {
      ChangeState(ActorStatus::Die);
      ReportDie();
    }
  }
  UpdateHpSlider();
}
void ActorAIBase::Cure(int value) {
  if (value < 0) return Hurt(nullptr, static_cast<float>(-value));  // negative healing is damage and may kill
  // Doesn't test whether the actor is alive and would raise a dead one above 0, so the healing
  // functions test that first.
  actorInfo.ModifyHp(value);
  UpdateHpSlider();
}

void ActorAIBase::CheckPassiveTriggerAfterHurt(ActorAIBase& attackFrom, const Blow& blow, SkillType skillType) {
  // Damage from a buff isn't a hit by the attacker, so it doesn't set off his OnHit skills.
  if (skillType != SkillType::Buff) attackFrom.Fire(OnHit);
  if (blow.isParry) {
    Fire(OnParry);
    attackFrom.Fire(BeParry);
  }
  if (blow.isCrit) Fire(BeCrit);
  // The killer's trigger comes before the victim's OnDie, and the triggers for surviving a hit are
  // skipped.
  if (!IsAlive()) {
    attackFrom.KilledOne();
    Fire(OnDie);
    return;
  }
  Fire(OnHppercent);
  Fire(BeAttack);
  if (skillType != SkillType::Normal) Fire(BeSkillAttack);
}
void ActorAIBase::KilledOne() {
  ++killedByMe_;
  // The count goes on until a skill accepts it. If one triggers at 3, the calls pass 1, 2, 3 and
  // then 1 again.
  if (Fire(OnKill, killedByMe_)) killedByMe_ = 0;
}

void ActorAIBase::ShowDamageNumber(int damage, bool isCrit, bool isParry) {
  auto at = Position() + damageTipOffset;
  if (isCrit)
    BattleTipsMgr::ShowCrit(at, damage);
  else if (isParry)
    BattleTipsMgr::ShowParry(at, damage);
  else if (!isCampHero)
    BattleTipsMgr::ShowDamage(at, damage);
}
void ActorAIBase::PlayHitEffect(int effectId) {
  // An effect without a hit part, or no effect at all, falls back to the common one.
  // PlayHealEffect does the same.
  if (!EffectController::PlayEffect(effectId, this, EffectPlayType::HITDAMAGE))
    EffectController::PlayEffect(CommonDefine::EFFECT_HIT, this, EffectPlayType::RELEASE);
}
void ActorAIBase::PlayHealEffect(int effectId) {
  if (!EffectController::PlayEffect(effectId, this, EffectPlayType::HITCURE))
    EffectController::PlayEffect(CommonDefine::EFFECT_HEAL, this, EffectPlayType::RELEASE);
}

// Sets the timer, unless it already runs longer. 0 always ends it.
static bool Extend(float& timer, float dur) {
  // Durations aren't added up: 3 seconds on a timer with 5 left change nothing, and on one with 1
  // left they make it 3. The result tells the caller whether the timer was set, which includes
  // ending it.
  if (dur > 0 && dur < timer) return false;
  timer = dur;
  return true;
}
void ActorAIBase::BeSilence(float dur) {
  // The timer is set in any case, but only a skill being cast is broken off; walking and normal
  // attacks go on.
  if (!Extend(isSilence, dur) || !IsAlive() || !IsInCastSkillState()) return;
  if (skillAI) skillAI->Interrupt();
  ChangeState(ActorStatus::AttackIdle);
}
void ActorAIBase::BeDizziness(float dur) {
  if (!Extend(isDizziness, dur) || !IsAlive()) return;
  // Tested before the change of state, after which the actor no longer counts as casting.
  if (IsInCastSkillState() && skillAI) skillAI->Interrupt();
  ChangeState(ActorStatus::Dizziness);
}
void ActorAIBase::BeTempted(float dur) {
  // A shorter temptation than the present one doesn't touch the teams; a duration of 0 requests
  // the return.
  if (Extend(isTempted, dur) && LevelManagerBattle::instance) LevelManagerBattle::instance->ChangeTeam(*this, dur > 0);
}

// Skills.
int ActorAIBase::CalculateSkillDamage(ActorAIBase& attackFrom, SkillEffectAI& skill) {
  if (!IsAlive() || buffManager.ConsumeOneBuff(BuffType::Invincible)) return 0;
  auto aim = skill.skillTargetTemp;
  // True for an actor hit by a hero's skill that is centred on the target, when this actor isn't
  // that target.
  bool isBeside = aim && dynamic_cast<HeroAI*>(&attackFrom) && aim->specialEffect == SkillSpecialEffect::None &&
                  aim->castCenter == SkillRangeCenter::target && attackFrom.attackTarget.Get() != this;
  if (!isBeside) PlayHitEffect(skill.showEffectId);  // the hit effect is shown once, at the main target
  // Skills have no dodge check; apart from Invincible, only parries and buffs stand in their way.
  float damage = buffManager.ModifyHurtByRange(attackFrom, skill.GetDamage() + skill.GetDamageBySkillEffect());
  attackFrom.buffManager.ModifyHurtToOther(damage, attackFrom, *this, BuffType::DamageTransform);
  auto& row = *skill.skillEffectTemp;
  // The extra share is multiplied by the result for the listed buffs: with 20 percent, 0 leaves
  // the damage as it is, 1 gives a factor of 1.2 and 2 gives 1.4.
  damage *= 1 + StaticDataCenter::GetPercent(row.extraEffect) * static_cast<float>(HasBuffByID(row.targetBuffId));
  auto blow = Strike(attackFrom, CalculateModifiedDamage(damage, skill.attackProperty));
  Hurt(&attackFrom, blow.damage);

  int shown = static_cast<int>(blow.damage);
  ShowDamageNumber(shown, blow.isCrit, blow.isParry);
  ++report->beSkillCount;
  report->beSkillTotal += shown;
  report->beSkillCritCount += blow.isCrit;
  skill.ReportHit(blow.isCrit, shown);
  CheckPassiveTriggerAfterHurt(attackFrom, blow, skill.skillType);
  buffManager.CheckCounterAttack(attackFrom, blow.damage, skill.attackProperty);
  return shown;
}
static void LogCure(const char* what, const ActorInfo& whom, float cureNum) {
  TDDebug::LogSkill(Str(what, " ", std::setw(6), whom.name, " HP=", whom.curHp, "+", cureNum));
}
int ActorAIBase::CalculateCure(float cureNum, SkillEffectAI& skill) {
  LogCure("CalculateCure", actorInfo, cureNum);
  if (!IsAlive()) return 0;
  // The healer's own chance and critDamage count. The rate is 0 because the healed actor's
  // tenacity doesn't resist healing.
  bool isCrit = skill.myActor->CheckCrit(0);
  if (isCrit) cureNum *= 1 + StaticDataCenter::GetPercent(skill.myActor->actorInfo.critDamage);
  int healed = BeCured(cureNum, isCrit, skill.showEffectId);
  skill.ReportHit(isCrit, healed);
  return healed;
}
// Returns and reports the full amount, even beyond maxHp: 300 on an actor with 900 of 1000 counts
// as 300, though only 100 are gained.
int ActorAIBase::BeCured(float amount, bool isCrit, int effectId) {
  int healed = static_cast<int>(amount);
  Cure(healed);
  BattleTipsMgr::ShowCure(Position() + damageTipOffset, healed);
  PlayHealEffect(effectId);
  ++report->beCureCount;
  report->beCureTotal += healed;
  report->beCureCritCount += isCrit;
  return healed;
}

// Damage over time from a buff. It can't be dodged or parried.
int ActorAIBase::CalculateBuffDamage(BuffInfo& buff, float damage) {
  auto* from = buff.skillEffectAISource->myActor.Get();
  // The buff may outlast the actor who caused it; it then does no damage.
  if (!IsAlive() || !from) return 0;
  // As in Strike, each call does at least 1 damage before the target's buffs change it.
  damage = std::max(damage + static_cast<float>(from->actorInfo.realDamage - actorInfo.realAvoid), 1.f);
  buffManager.ModifyHurtToOther(damage, *from, *this, BuffType::BeDamageTransform);
  Hurt(from, damage);
  int shown = static_cast<int>(damage);
  ShowDamageNumber(shown);
  PlayHitEffect(buff.buffTempVO->showId);
  ++report->beSkillCount;
  report->beSkillTotal += shown;
  buff.ReportHit(shown);
  // With both flags false, no parry or critical triggers fire, but a death still counts as a kill
  // for the buff's source.
  CheckPassiveTriggerAfterHurt(*from, {.damage = damage}, SkillType::Buff);
  return shown;
}
int ActorAIBase::CalculateBuffCure(BuffInfo& buff, float cureNum) {
  LogCure("CalculateBuffCure", actorInfo, cureNum);
  if (!IsAlive()) return 0;
  // Healing from a buff is never critical.
  int healed = BeCured(cureNum, false, buff.buffTempVO->showId);
  buff.ReportCure(healed);
  return healed;
}
