// How an actor chooses its target, and the place from which it attacks.
#include "battle/actor/actor.h"
#include "battle/actor/monster.h"
#include "battle/level/level_manager_battle.h"
#include "staticdata/static_data_center.h"

static float Square(float value) { return value * value; }
// Height counts in these distances. Both sides of a range check are squared, which saves the
// square root.
static float Distance2(glm::vec3 a, glm::vec3 b) { return glm::dot(a - b, a - b); }

std::vector<Handle<ActorAIBase>>* ActorAIBase::GetEnemyList() const {
  auto* level = LevelManagerBattle::instance.Get();
  return !level ? nullptr : isCampHero ? &level->monsterList : &level->heroList;
}
std::vector<Handle<ActorAIBase>>* ActorAIBase::GetFriendList() const {
  auto* level = LevelManagerBattle::instance.Get();
  return !level ? nullptr : isCampHero ? &level->heroList : &level->monsterList;
}

// Keeps both ends of the link in step: attackTarget here and attackerList there. tauntCount counts
// melee attackers on a melee target. Returning early for the same target prevents a second entry
// in the list, and releasing the old target first keeps its count right.
void ActorAIBase::SetAttackTarget(ActorAIBase* actor) {
  if (attackTarget == Handle(actor)) return;
  RemoveAttackTarget();
  if (!actor) return;
  attackTarget = actor;
  if (isMelee && actor->isMelee) ++actor->tauntCount;
  actor->attackerList.push_back(this);
}
void ActorAIBase::RemoveAttackTarget() {
  if (auto* target = attackTarget.Get()) {
    target->dataList.Remove(posingData);
    // The count drops only if an entry was really erased, so repeated calls can't lower it twice.
    if (std::erase(target->attackerList, Handle(this)) > 0 && isMelee && target->isMelee) --target->tauntCount;
  }
  posingData = nullptr;
  attackTarget = nullptr;
  beamTarget_ = nullptr;
  sameTargetTimer = 0;
  sameTargetAtkCounter = 0;
}
void ActorAIBase::RemoveMeleeAttacker() {
  RemoveAttackTarget();
  // Loops over a copy, because RemoveAttackTarget erases the attacker from this very list.
  for (auto& attacker : std::vector(attackerList))
    if (attacker && attacker->isMelee) attacker->RemoveAttackTarget();
}
void ActorAIBase::ClearAttackTargetEachOther() {
  if (attackTarget && attackTarget->attackTarget == Handle(this)) attackTarget->RemoveAttackTarget();
  RemoveAttackTarget();
}
void ActorAIBase::ClearAttacker() {
  RemoveAttackTarget();
  for (auto& attacker : std::vector(attackerList))
    if (attacker) attacker->RemoveAttackTarget();
  // Also drops entries whose actor no longer exists; those were skipped above and can't sign off
  // themselves.
  attackerList.clear();
  tauntCount = 0;
}

// An actor that already holds a target gets false for everyone, so the old target must be released
// before a search. For melee actors the target's taunt is the limit of attackers: with a taunt of
// 2 and a tauntCount of 2, a third is turned away.
bool ActorAIBase::CanAttack(ActorAIBase* targetActor) {
  if (attackTarget || !targetActor || !targetActor->IsAvaliable() || !IsTargetInAlertRange(*targetActor, 0) ||
      !CheckCanAttackType(targetActor->isMelee))
    return false;
  return !isMelee || (targetActor->isMeleeCanLock && targetActor->tauntCount < targetActor->actorInfo.taunt);
}
bool ActorAIBase::CheckCanAttackType(bool targetIsMelee) const {
  return targetType != TargetNone && (targetType != TargetMelee || targetIsMelee) &&
         (targetType != TargetRange || !targetIsMelee);
}

// The target with the highest taunt priority comes first. After that melee actors prefer weak targets near their goal, and ranged
// ones the target that has come farthest.
int64_t ActorAIBase::GetTargetPriority(ActorAIBase& target) {
  int64_t priority = int64_t{target.actorInfo.tauntPriority} * 10000;
  if (target.isMelee && target.attackTarget == Handle(this)) priority += 5000;
  // Example for melee: tauntPriority 1, distance 200 and 50 percent health give (10000 - 200) *
  // 100 - 50 = 979950. Health thus mostly decides between equal distances, and a melee target that
  // already attacks this actor gains as much as 5000 units of nearness. For ranged actors, a
  // monster whose GetPercentDistance is 70 gets 7000 - 10000 = -3000.
  if (isMelee)
    priority = (priority - target.GetDistanceOnPath(this)) * 100 - static_cast<int>(target.actorInfo.hpPer100());
  else if (auto* monster = dynamic_cast<MonsterAI*>(&target); monster && !target.isNpc)
    priority += monster->GetPercentDistance() * 100 - 10000;
  return priority + (target.isBoss ? 100 : 0);
}
int ActorAIBase::GetDistanceOnPath(ActorAIBase* target) {
  return static_cast<int>(glm::distance(Position(), target->Position()));
}

bool ActorAIBase::GetNewTarget() {
  auto* enemies = GetEnemyList();
  if (!enemies) return false;
  ActorAIBase* best = nullptr;
  int64_t highest = 0;
  for (auto& enemy : *enemies) {
    if (!CanAttack(enemy)) continue;
    int64_t priority = GetTargetPriority(*enemy);
    // Priorities can be negative, so the first candidate is taken without comparing. On a tie the
    // earlier one in the list stays.
    if (!best || priority > highest) {
      best = enemy;
      highest = priority;
    }
  }
  if (!best) return false;
  SetAttackTarget(best);
  // The chosen enemy turns on this actor as well, provided it is free and its own checks allow it.
  if (best->CanAttack(this)) best->SetAttackTarget(this);
  return true;
}
// The order matters: CheckTargetAvailable drops a target that is no longer valid, and without that
// CanAttack would reject every candidate in GetNewTarget.
bool ActorAIBase::LookingForEnemy() {
  return targetType != TargetNone && (CheckTargetAvailable(ASSAULT_MORE_RANGE) || GetNewTarget()) && AttackOrAssault();
}
bool ActorAIBase::AttackOrAssault() {
  ChangeState(CanStrike() ? ActorStatus::Attack : ActorStatus::Assault);
  return true;
}
void ActorAIBase::NextAttack() {
  if (CheckTargetAvailable(ASSAULT_MORE_RANGE))
    ChangeState(CanStrike() ? ActorStatus::Attack : ActorStatus::Assault);
  else if (!LookingForEnemy())
    ChangeState(ActorStatus::AssaultBack);
}
// Not a pure check: it releases a target that fails. Targets are picked with no extra range but
// kept with moreRange, so one at the edge isn't lost and found again by turns.
bool ActorAIBase::CheckTargetAvailable(int moreRange) {
  if (attackTarget && attackTarget->IsAvaliable() && IsTargetInAlertRange(*attackTarget, moreRange)) return true;
  RemoveAttackTarget();
  return false;
}

// Needs a target. With a range of 100 and a collider radius of 20 the reach is 121, and a distance
// of exactly 121 is already outside.
bool ActorAIBase::IsTargetInAttackRange() const {
  auto reach = static_cast<float>(actorInfo.range + attackTarget->actorInfo.colliderRadius + 1);
  return Distance2(Position(), attackTarget->Position()) < Square(reach);
}
bool ActorAIBase::IsTargetInAlertRange(const ActorAIBase& actor, int moreRange) const {
  auto reach = static_cast<float>(actorInfo.warning + actor.actorInfo.colliderRadius + moreRange + 1);
  return Distance2(Position(), actor.Position()) < Square(reach);
}
// Measures from the given centre, not from where this actor stands, so a chase can't shift the
// allowed area.
bool ActorAIBase::IsTargetInMobileRange(const ActorAIBase& actor, glm::vec3 center) const {
  auto reach = static_cast<float>(actorInfo.mobile + actorInfo.range + actor.actorInfo.colliderRadius);
  return Distance2(center, actor.Position()) < Square(reach);
}
bool ActorAIBase::IsTargetInAttackDirection() const {
  auto way = attackTarget->Position() - Position();
  if (way.x == 0 && way.z == 0) return true;
  // The remainder takes the shorter way round: a direction of 10 degrees and a heading of 350 give
  // -340, which becomes 20.
  float off = std::remainder(glm::degrees(std::atan2(way.x, way.z)) - Heading(), 360.f);
  return std::abs(off) < static_cast<float>(StaticDataCenter::GetConstVO()->battle.angle);
}
bool ActorAIBase::IsMeleeAttackedInIdle() const {
  bool stands = curState == ActorStatus::Idle || curState == ActorStatus::AttackIdle;
  // Any entry in attackerList counts, ranged attackers included.
  return isInvisible <= 0 && isDizziness <= 0 && (isMelee || IsAlive()) && stands && !attackerList.empty();
}
bool ActorAIBase::IsOnPosition(glm::vec3 pos) const { return Distance2(Position(), pos) < Square(actorSize); }
