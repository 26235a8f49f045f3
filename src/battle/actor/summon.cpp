/*
 * Runs a fighter that a skill brings into the battle: it draws strength from its summoner, drops
 * to the ground, fights, and fades away. InitSummonData has to come before Init, which scales the
 * summoner's values by the ratio stored there. InitAtt then starts the life time that UpdateTimer
 * runs down alongside the states. Idle and the two assault states share LookingForEnemy, and
 * birthPos_ is the centre to which a melee summon is tied.
 */
#include "battle/actor/summon.h"

#include "battle/level/level_manager_battle.h"
#include "engine/clock.h"
#include "staticdata/static_data_center.h"

COMPONENT(SummonAI, Component);

void SummonAI::InitSummonData(const SkillEffectTemplateVO& effect, glm::vec3 posBirth, ActorAIBase& summoner) {
  summoner_ = &summoner;
  lifeTime_ = StaticDataCenter::GetTime(effect.duration);
  attRatio_ = StaticDataCenter::GetPercent(effect.percentValue);
  goesWithSummoner_ = effect.type == SkillEffectPoint::SummonShadow;
  birthPos_ = posBirth;
  SetPosition(posBirth);
}
void SummonAI::Init(int monsterId) {
  auto row = StaticDataCenter::GetMonsterTemplate(monsterId);
  isCampHero = true;
  InitData(monsterId);
  reportMonster_ = WaveRecord::GetSummon(monsterId);
  ++reportMonster_->monsterCount;
  report = reportMonster_->reportActor;

  BecomeMonster(*row);
  auto& from = summoner_->actorInfoBackUp;
  // Adds to what actorInfo already holds. With a ratio of 0.3, a maxHp of 1000 adds 300. The
  // product is formed as a double, so large values keep their precision until the cast.
  auto add = [&](auto ActorInfo::*value) {
    using T = std::decay_t<decltype(actorInfo.*value)>;
    actorInfo.*value += static_cast<T>(static_cast<double>(from.*value) * attRatio_);
  };
  add(&ActorInfo::maxHp);
  add(&ActorInfo::attack);
  add(&ActorInfo::armor);
  add(&ActorInfo::magicResistance);
  for (auto value : {&ActorInfo::hit, &ActorInfo::dodge, &ActorInfo::crit, &ActorInfo::critDamage, &ActorInfo::tenacity,
                     &ActorInfo::block, &ActorInfo::blockValue, &ActorInfo::norvik})
    actorInfo.*value += from.*value;
  actorInfo.curHp = actorInfo.maxHp;
  actorInfo.camp = CampType::Hero;
  actorInfoBackUp = actorInfo;

  buffManager.InitBuffMgr(*this);
  skillAI = Owner().GetOrAdd<SkillAIBoss>();
  skillAI->InitSkillData(*this);
  LoadActorAsset(row->model);
}
void SummonAI::InitAtt() {
  ChangeState(ActorStatus::Born);
  isAging_ = true;
  ActorAIBase::InitAtt();
}
void SummonAI::UpdateTimer() {
  ActorAIBase::UpdateTimer();
  if (!isAging_) return;
  lifeTime_ -= Clock::DeltaTime();
  bool isLeft = goesWithSummoner_ && (!summoner_ || !summoner_->IsAlive());
  if (lifeTime_ > 0 && !isLeft) return;
  // Stops the countdown first, so that the next call returns early and doesn't enter Disappear
  // again.
  isAging_ = false;
  actorInfo.curHp = 0;
  Clear();  // otherwise the end of a confusion could bring it back to life
  ChangeState(ActorStatus::Disappear);
  UpdateHpSlider();
}
void SummonAI::ReportDie() { reportMonster_->Died(static_cast<float>(Clock::GameTime() - birthTime)); }

void SummonAI::UpdateBorn() {
  if (stateTimer >= stateDuration) ChangeState(ActorStatus::Idle);
}
void SummonAI::UpdateIdle() {
  constexpr float fallSpeed = 500;
  auto at = Position();
  // No search for enemies while it is in the air. The clamp below lands it on exactly 0, which
  // this comparison needs; from a height of 100 the fall takes 0.2 seconds.
  if (at.y == 0) {
    LookingForEnemy();
    return;
  }
  at.y = std::max(at.y - fallSpeed * Clock::DeltaTime(), 0.f);
  SetPosition(at);
}
// Unlike the base method this can refuse a target. LookingForEnemy then returns false too, and
// UpdateAssault goes on to walk back or stand idle.
bool SummonAI::AttackOrAssault() {
  bool reaches = CanStrike();
  bool gaveUp =
      !reaches && (!IsTargetInAlertRange(*attackTarget, 0) || (isMelee && !IsTargetInMobileRange(*attackTarget, birthPos_)));
  if (gaveUp) {
    RemoveAttackTarget();
    return false;
  }
  ChangeState(reaches ? ActorStatus::Attack : ActorStatus::Assault);
  return true;
}
void SummonAI::UpdateAssault() {
  if (CheckTargetAvailable(ASSAULT_MORE_RANGE)) {
    if (CanStrike()) return ChangeState(ActorStatus::Attack);
    // Melee summons give up a target that leaves the area around birthPos_; ranged ones don't
    // pursue a target beyond their attack range.
    if (isMelee ? !IsTargetInMobileRange(*attackTarget, birthPos_) : !IsTargetInAttackRange())
      RemoveAttackTarget();
    else {
      LookTo(attackTarget->Position());
      MoveTo(attackTarget->Position());
    }
  }
  if (!attackTarget && !LookingForEnemy()) ChangeState(isMelee ? ActorStatus::AssaultBack : ActorStatus::Idle);
}
void SummonAI::UpdateAssaultBack() {
  if (LookingForEnemy()) return;
  LookTo(birthPos_);
  if (MoveTo(birthPos_)) ChangeState(ActorStatus::Idle);
}
void SummonAI::EnterDie() {
  PlayFor(AniType::SiWang01);
  // Without this, a life time that ends during the death animation would cut it short.
  isAging_ = false;
  Clear();
}
void SummonAI::UpdateDie() {
  if (stateTimer >= stateDuration) ChangeState(ActorStatus::Disappear);
}
void SummonAI::UpdateDisappear() {
  SetAlpha(std::max(1 - stateTimer / stateDuration, 0.f));
  if (IsStateOver()) LevelManagerBattle::DestroyMonster(*this);
}
