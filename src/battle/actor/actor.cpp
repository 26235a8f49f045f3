/*
 * Runs an actor's life and its state machine. StepFrame counts the timers down, runs the update
 * handler of the current state, then advances skills, buffs and a pending turn. Handlers end a
 * state by calling ChangeState, which runs the old state's quit handler and the new one's enter
 * handler. Enter handlers usually set stateDuration, which update handlers compare with
 * stateTimer. InitData has to run before InitAtt, because it supplies the animation controller
 * that InitAtt may pause. The movement functions each advance by one frame's share, so a state
 * calls them again every frame.
 */
#include "battle/actor/actor.h"

#include "battle/level/level_manager_battle.h"
#include "battle/path/ground.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "engine/random.h"
#include "staticdata/static_data_center.h"

void ActorAIBase::InitData(int) {
  if (!actorAnim) actorAnim = Owner().GetOrAdd<AnimationController>();
  ClearAttacker();  // a revived actor may still have its former target and attackers
  attackCdTimer = stateDuration = stateTimer = 0;
  isSilence = isDizziness = isInvisible = isTempted = 0;
  isMeleeCanLock = true;
  // Set directly and not through ChangeState, so that no quit or enter handler runs.
  curState = preState = ActorStatus::Born;
}
void ActorAIBase::InitAtt() {
  // A revived actor keeps the time of its first appearance.
  if (!isReborn) birthTime = Clock::GameTime();
  constexpr float aboveBars = 210;
  damageTipOffset = {0, actorHeight + aboveBars, 0};
  SetAlpha(1);
  ShowShadow(true);
  // An actor who appears while a great skill is shown has to wait until it ends.
  canUpdate = !battleRun.inCastSkillScreenEffect || IsInCastSkillState();
  if (!canUpdate) actorAnim->PauseAnimation();
  isInited = true;
  isReborn = false;
}
void ActorAIBase::Clear() {
  isReborn = false;
  ClearAttacker();
  buffManager.ClearBuff();
  if (isInvisible > 0) SetInvisible(false);
  ClearPointChildren();
}
void ActorAIBase::Release() {
  // The flags go first, so that IsAvaliable is already false while Clear ends buffs and targets.
  isInited = canUpdate = false;
  Clear();
}

void ActorAIBase::StepFrame() {
  if (!canUpdate) return;
  // Timers run first, so that the state handler and the skills see values that include this frame.
  UpdateTimer();
  UpdateState();
  UpdateSkill();
  buffManager.UpdateBuffEffect();
  if (turnTo_ && LookTo(*turnTo_)) turnTo_.reset();
  // Passes whole seconds: 3.7 on the same target gives 3, and the same number is repeated in many
  // frames.
  Fire(SkillTriggerConditions::AttackTime, static_cast<int>(sameTargetTimer));
}
void ActorAIBase::UpdateTimer() {
  float passed = Clock::DeltaTime();
  ownTime_ += passed;
  stateTimer += passed;
  attackCdTimer = std::max(attackCdTimer - passed, 0.f);
  // These timers may end slightly below zero, so test them with > 0 or <= 0, never with == 0.
  for (auto* timer : {&isSilence, &isDizziness, &isInvisible, &isTempted})
    if (*timer > 0) *timer -= passed;
  if (attackTarget) sameTargetTimer += passed;
}
// Gives a condition to wait for. It also holds once the actor is gone or has left, since its clock
// would then never reach the time and the wait would not end.
std::function<bool()> ActorAIBase::At(double ownTime) {
  return [self = Handle(this), ownTime] { return !self || self->hasLeft || self->ownTime_ >= ownTime; };
}
void ActorAIBase::Leave() {
  Release();
  if (skillAI) skillAI->Interrupt();
  hasLeft = true;
  // Also makes IsAlive false for an actor who leaves with hit points remaining.
  curState = ActorStatus::Disappear;
  ClearPoint();
  Destroy(std::exchange(resObject, nullptr).Get());
  Owner().SetActive(false);
}
void ActorAIBase::UpdateSkill() {
  isCastingSkill = false;
  if (!skillAI) return;
  isCastingSkill = skillAI->UpdateSkill();
  if (IsAvaliable()) Fire(SkillTriggerConditions::OnSomeOneHpNotEnough);
}

namespace {
// The pointers are to virtual functions, so a call through them reaches the override of the
// derived class.
struct StateHandlers {
  const char* name;
  void (ActorStates::*enter)();
  void (ActorStates::*update)();
  void (ActorStates::*quit)();
};
// Built from the same list as ActorStatus, so that a state's value is its index here.
constexpr StateHandlers handlers[] = {
#define STATE(S) {#S, &ActorStates::Enter##S, &ActorStates::Update##S, &ActorStates::Quit##S},
    ACTOR_STATES(STATE)
#undef STATE
};
const StateHandlers& Of(ActorStatus state) { return handlers[static_cast<size_t>(state)]; }
}  // namespace

void ActorAIBase::UpdateState() {
  (this->*Of(curState).update)();
  // Cancels the actor's height: at height 30 the shadow gets y = -30.
  if (shadow_) shadow_->position.y = -Position().y;
  UpdateSkillCD();
}
// May refuse the change, so a caller can't rely on curState being newState afterwards. Changing to
// the present state is allowed and runs its quit and enter handlers again.
void ActorAIBase::ChangeState(ActorStatus newState) {
  if (newState == ActorStatus::Attack && IsInCastSkillState()) return;
  // A skill that breaks off an attack restarts the full cool-down, so the attack doesn't resume
  // right after the skill.
  if (newState == ActorStatus::CastSkill && curState == ActorStatus::Attack) attackCdTimer = actorInfo.attackCd;
  TDDebug::LogAI(Str(Owner().name, " [", Of(curState).name, "] -> [", Of(newState).name, "]"), DebugLevel::Detail);
  // In the quit handler curState is already the new state, and preState is the one being left.
  preState = std::exchange(curState, newState);
  (this->*Of(preState).quit)();
  turnTo_.reset();
  // Reset between the two handlers: quit can still read the time spent, and enter starts from 0.
  // stateDuration keeps its former value unless somebody sets it.
  stateTimer = 0;
  (this->*Of(curState).enter)();
}
bool ActorAIBase::IsAvaliable() const { return isInited && isInvisible <= 0 && IsAlive(); }
// OnDie counts as alive, so that a skill triggered by the actor's own death passes this check.
bool ActorAIBase::IsAlive(SkillTriggerConditions skillCond) const {
  return skillCond == SkillTriggerConditions::OnDie || (actorInfo.curHp > 0 && curState != ActorStatus::Disappear);
}
// Silence and temptation don't prevent the normal attack.
bool ActorAIBase::CannotAttack() const {
  return isDizziness > 0 || isInvisible > 0 || curState == ActorStatus::Confusion || targetType == TargetNone;
}
bool ActorAIBase::CannotCastSkill() const {
  return isSilence > 0 || isDizziness > 0 || isInvisible > 0 || isTempted > 0 || curState == ActorStatus::Confusion;
}

void ActorAIBase::EnterIdle() { actorAnim->PlayAni(AniType::ZhanDouDaiJi01); }
void ActorAIBase::EnterAttackIdle() { actorAnim->CrossFadeAni(AniType::ZhanDouDaiJi01); }
void ActorAIBase::UpdateAttackIdle() {
  if (!IsAttackInCD())
    NextAttack();
  else if (attackTarget)
    LookTo(attackTarget->Position());
}
void ActorAIBase::EnterDisappear() {
  stateDuration = 1;
  ShowShadow(false);
}
// skillAnimType must be set before the change to this state, as its animation determines how long
// the state lasts.
void ActorAIBase::EnterCastSkill() { PlayFor(skillAnimType); }
void ActorAIBase::UpdateCastSkill() {
  if (IsStateOver()) ChangeState(IsAlive() ? ActorStatus::AttackIdle : ActorStatus::Die);
}
void ActorAIBase::EnterDizziness() { PlayFor(AniType::DaiJi01); }
// Ends with the effect's timer and not with the animation, so a renewed dizziness prolongs the
// state.
void ActorAIBase::UpdateDizziness() {
  if (isDizziness <= 0) ChangeState(ActorStatus::AttackIdle);
}
void ActorAIBase::EnterWin() { PlayFor(AniType::ShengLi01); }
void ActorAIBase::EnterLose() { PlayFor(AniType::ShiBai01); }
void ActorAIBase::UpdateLose() {
  if (IsStateOver()) ChangeState(ActorStatus::LoseIdle);
}
void ActorAIBase::EnterLoseIdle() { PlayFor(AniType::ZhanDouDaiJi01); }
void ActorAIBase::EnterReachEnd() { PlayFor(AniType::GongJi01); }
void ActorAIBase::EnterBeHurt() { PlayFor(AniType::BeiJi01); }
void ActorAIBase::UpdateBeHurt() {
  if (IsStateOver()) ChangeState(ActorStatus::Idle);
}

// A confused actor wanders around the place where the confusion began, and returns to his guard position afterwards.
void ActorAIBase::PickWanderPoint() {
  constexpr float farthest = 60;
  float angle = Random::Decided().Fraction(0, 2 * std::numbers::pi_v<float>);
  nextStepPos = forcePoint_ + glm::vec3(std::sin(angle), 0, std::cos(angle)) * farthest;
}
void ActorAIBase::EnterConfusion() {
  actorAnim->PlayAni(AniType::PaoBu01);
  // The centre must be set before the first point is picked around it.
  forcePoint_ = Position();
  PickWanderPoint();
  RemoveAttackTarget();
}
void ActorAIBase::UpdateConfusion() {
  if (CannotMove()) return;
  LookTo(nextStepPos);
  if (MoveTo(nextStepPos)) PickWanderPoint();
}

void ActorAIBase::BeAttraction(glm::vec3 attract, float duration) {
  ChangeState(ActorStatus::Attraction);
  // Set after ChangeState, so that an enter handler can't overwrite it.
  stateDuration = duration;
  forcePoint_ = attract;
}
void ActorAIBase::UpdateAttraction() {
  LookTo(nextStepPos);
  ForceTo(forcePoint_, 2);
  // Only time ends the pull; an actor who arrives early waits at the point.
  if (IsStateOver()) ChangeState(ActorStatus::AttackIdle);
}
void ActorAIBase::BeRepel(glm::vec3 posTo, int repelMagnitude) {
  if (repelMagnitude < 1) return;
  ChangeState(ActorStatus::Repel);
  float length = glm::length(posTo);
  // Only the direction of posTo counts: (3, 0, 4) with magnitude 50 moves the actor by (30, 0,
  // 40). A zero vector leaves it in place and avoids a division by zero.
  forcePoint_ = Position() + (length > 0 ? posTo * (static_cast<float>(repelMagnitude) / length) : glm::vec3(0));
}
void ActorAIBase::EnterRepel() { actorAnim->PlayAni(AniType::DaiJi01); }
void ActorAIBase::UpdateRepel() {
  LookTo(nextStepPos);
  // An actor without speed would never arrive, so it leaves the state at once.
  if (ForceTo(forcePoint_, 5) || actorInfo.moveSpeed <= 0) ChangeState(ActorStatus::AttackIdle);
}

// The angle to turn, between -180 and 180 degrees.
static float Turn(float from, float to) { return std::remainder(to - from, 360.f); }
static float HeadingOf(glm::vec3 way) { return glm::degrees(std::atan2(way.x, way.z)); }

float ActorAIBase::Heading() const { return HeadingOf(Forward()); }
void ActorAIBase::TurnTowards(glm::vec3 way) {
  // A vertical or zero direction has no heading, so the rotation stays.
  if (way.x != 0 || way.z != 0) SetWorldRotation(Owner(), Upright(HeadingOf(way)));
}
bool ActorAIBase::LookTo(glm::vec3 endPos) {
  auto way = endPos - Position();
  return (way.x == 0 && way.z == 0) || LookTo(HeadingOf(way));
}
bool ActorAIBase::LookTo(float angle) {
  float most = static_cast<float>(StaticDataCenter::GetConstVO()->battle.angularVelocity) * Clock::DeltaTime();
  // Turns the shorter way, by at most this frame's share: from 170 to -170 the difference is 20,
  // not -340, and with a limit of 6 the result is 176.
  float now = Heading(), turned = now + std::clamp(Turn(now, angle), -most, most);
  SetWorldRotation(Owner(), Upright(turned));
  return std::abs(Turn(turned, angle)) < 1;
}
bool ActorAIBase::FaceToCamera() {
  if (curState != ActorStatus::Idle) return false;
  FaceToAngle(-180);
  return true;
}
// With 10 units left and a step of 3 it moves 3 and returns false. A step that reaches the end is
// cut to land exactly on it. Less than 1 unit left counts as arrived, so the actor may stop just
// short of endPos.
bool ActorAIBase::ForceTo(glm::vec3 endPos, float speedRatio) {
  auto way = endPos - Position();
  float left = glm::length(way), step = actorInfo.moveSpeed * speedRatio * Clock::DeltaTime();
  if (left > step) {
    SetPosition(Position() + way * (step / left));
    left -= step;
  } else if (left > 0) {
    SetPosition(endPos);
    left = 0;
  }
  return left < 1;
}

float ActorAIBase::MoveToAndGetDistance(glm::vec3 endPos) {
  MoveTo(endPos);
  auto left = endPos - Position();
  return glm::dot(left, left);
}

void ActorAIBase::WinLose(bool isWin) {
  if (IsAlive()) ChangeState(isWin ? ActorStatus::Win : ActorStatus::Lose);
  // Set after the change of state, whose enter handler still starts the animation; from here on
  // StepFrame does nothing.
  canUpdate = false;
}
