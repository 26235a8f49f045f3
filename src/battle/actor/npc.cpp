/*
 * Adapts the monster's states for an actor on the hero side, which either walks a path or guards
 * the place where it was put. HasPath decides between the two wherever a fight or a birth ends.
 * Init sets the side flags first, and InitData then corrects the camp that the monster code has
 * assigned.
 */
#include "battle/actor/npc.h"

#include "battle/level/level_manager_battle.h"
#include "core/common_define.h"
#include "show/effect_data.h"
#include "ui/audio_mgr.h"

COMPONENT(NpcAI, Component);

void NpcAI::Init(int monsterId, int pathId) {
  // Set before MonsterAI::Init, which reads isNpc when it chooses the ratio for the stats.
  isNpc = isCampHero = true;
  // A negative pathId means no path, so the NPC stays on guard.
  if (pathId >= 0) InitPath(pathId, 0, {});
  MonsterAI::Init(monsterId, 0);
}
void NpcAI::InitData(int actorId) {
  MonsterAI::InitData(actorId);
  // BuildActorInfo has already stored the enemy camp in both copies, so both are changed.
  actorInfo.camp = actorInfoBackUp.camp = CampType::Hero;
}
Ptr<WarReportActor> NpcAI::FindReport(int monsterId) {
  reportHero = WaveRecord::GetHero(0, monsterId);
  return reportHero->reportActor;
}
void NpcAI::InitAtt() {
  guardPosition = Position();
  // The angle turns the z axis around the vertical: 180 looks along negative z, 90 along positive
  // x.
  if (!HasPath()) TurnTowards(glm::angleAxis(glm::radians(guardAngle), glm::vec3(0, 1, 0)) * glm::vec3(0, 0, 1));
  UpdateHpSlider();
  ActorAIBase::InitAtt();
  ChangeState(ActorStatus::Idle);
  if (LevelManagerBattle::IsFighting()) StartBattle();
  if (LevelManagerBattle::IsFormationOrFighting())
    EffectController::PlayEffect(CommonDefine::EFFECT_HERO_BIRTH, this, EffectPlayType::RELEASE);
}
void NpcAI::StartBattle() {
  Fire(SkillTriggerConditions::Always);
  if (curState == ActorStatus::Idle) TryMove();
}
bool NpcAI::TryMove() {
  if (HasPath()) ChangeState(ActorStatus::Move);
  return HasPath();
}

void NpcAI::UpdateBorn() {
  if (IsStateOver() && !TryMove()) ChangeState(ActorStatus::Idle);
}
void NpcAI::EnterIdle() {
  if (!LevelManagerBattle::IsFighting()) FaceToCamera();
  MonsterAI::EnterIdle();
}
void NpcAI::UpdateIdle() {
  if (isInvisible <= 0) LookingForEnemy();
}
void NpcAI::UpdateMove() {
  if (!LookingForEnemy()) MoveOnPath(actorInfo.moveSpeed);
}
void NpcAI::UpdateAssault() {
  if (!CheckTargetAvailable(ASSAULT_MORE_RANGE)) return ChangeState(ActorStatus::AssaultBack);
  // Only a melee NPC walks up to its target. A ranged one keeps its place, turns and attacks once
  // it faces the target.
  if (!IsTargetInAttackRange() && isMelee)
    MoveTo(attackTarget->Position());
  else if (IsTargetInAttackDirection())
    return ChangeState(ActorStatus::Attack);
  LookTo(attackTarget->Position());
}
void NpcAI::EnterAssaultBack() {
  if (HasPath()) {
    BackToMyPath();
    return ChangeState(ActorStatus::Move);
  }
  actorAnim->PlayAni(AniType::PaoBu01);
}
void NpcAI::UpdateAssaultBack() {
  LookTo(guardPosition);
  // It looks for new enemies only after it is back at its post, and idles if there are none.
  if (MoveTo(guardPosition) && !LookingForEnemy()) ChangeState(ActorStatus::Idle);
}
void NpcAI::CastSkill(AniType type, SkillManager&) {
  if (!IsAlive()) return;
  skillAnimType = type;
  ChangeState(ActorStatus::CastSkill);
}
void NpcAI::UpdateCastSkill() {
  if (attackTarget) LookTo(attackTarget->Position());
  if (IsStateOver()) ChangeState(ActorStatus::AttackIdle);
}
void NpcAI::MoveOver(EndPointAI*) { LevelManagerBattle::instance->WinLose(true); }

void NpcAI::EnterDie() {
  PlayFor(AniType::SiWang01);
  EffectController::PlayEffect(enemyTemp->dieEffect, this, EffectPlayType::RELEASE);
  AudioMgr::PlaySound(enemyTemp->siwang);
  Clear();
}
void NpcAI::UpdateDie() {
  if (!IsStateOver()) return;
  // UpdateDisappear is empty for an NPC, so this class neither fades nor destroys the body
  // afterwards.
  ChangeState(ActorStatus::Disappear);
  LevelManagerBattle::NPCDead();
}
