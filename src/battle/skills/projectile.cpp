/*
 * Carries hits from attackers to targets by moving visible effects, for normal attacks as well as
 * for skills. ShootSkill gets the effect of a cast skill and passes it to ShootBullet, which
 * chooses the kind of flight. Start then fills the state that the kinds share and calls InitAI,
 * which can refuse the flight. From there Step calls Fly once per frame until Release stops the
 * effect. The kinds that can hit several actors keep the remaining ones in left_ and compare
 * count_ with countMax_.
 */
#include "battle/skills/projectile.h"

#include "battle/actor/hero.h"
#include "battle/level/level_manager_battle.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"

COMPONENT(AttackLineAI, Component);
COMPONENT(AttackBounceAI, Component);
COMPONENT(AttackLightningChainAI, Component);
COMPONENT(AttackFollowAI, Component);
COMPONENT(AttackGround, Component);
COMPONENT(AttackInstantAI, Component);
COMPONENT(AttackArcAI, Component);
COMPONENT(AttackParabolaAI, Component);
COMPONENT(AttackManager, Component);
COMPONENT(AttackInfo, Component);

// The cast is valid because Start returns either the component itself, which is a T, or null, and
// null stays null.
template <class T>
T* AttackAIBase::Launch(EffectData& effect, const Ptr<SkillEffectAI>& skill, ActorAIBase& from, ActorAIBase* to, float angle) {
  return static_cast<T*>(effect.GetAttackAI<T>()->Start(effect, skill, from, to, angle));
}
void AttackAIBase::SetMoveSpeed(int speed) {
  // Any speed below 200, also zero or a negative one, is replaced: 150 becomes 2000, while 200
  // stays 200. So a projectile can't get stuck on its way for lack of speed.
  constexpr int slowest = 200, usual = 2000;
  speed_ = static_cast<float>(speed >= slowest ? speed : usual);
}
AttackAIBase* AttackAIBase::Start(EffectData& effect, const Ptr<SkillEffectAI>& skill, ActorAIBase& from, ActorAIBase* to,
                                  float angle) {
  effectData_ = &effect;
  effectTemp_ = effect.effectTemp;
  skill_ = skill;
  from_ = &from;
  to_ = to;
  // With a target, its side counts and not that of the attacker, so a skill cast on a friend looks
  // for further friends. Without one, the side opposite the attacker is meant.
  atHeroes_ = to ? to->isCampHero : !from.isCampHero;
  SetMoveSpeed(effectTemp_->flySpeed);
  angle_ = angle;
  effect.Ejection();
  // Keeps the effect alive until Release, since a long flight must not lose its visible object
  // halfway.
  if (!EndsWithItsSight()) effect.LastUntilStopped();
  start_ = Position();
  // A component that is started a second time would otherwise carry over the hits and candidates
  // of its previous flight.
  count_ = countMax_ = 0;
  left_.clear();
  if (skill) {
    auto& row = *skill->skillTargetTemp;
    bool isNarrow = effectTemp_->flyType == EffectFlyType::Line || effectTemp_->flyType == EffectFlyType::Penetrate;
    radius_ = static_cast<float>(isNarrow ? row.bulletRadius : row.castRadius);
    countMax_ = row.targetNum;
    // The destination without a target, or if the target disappears during the flight.
    ahead_ = AheadOfAttacker(static_cast<float>(row.castRadius));
    // Keeps the way level, even if the attacker's forward direction points up or down.
    ahead_.y = start_.y;
  } else {
    radius_ = static_cast<float>(from.actorInfo.range);
    if (auto* hero = dynamic_cast<HeroAI*>(&from)) countMax_ = hero->heroTemp->extraTarget;
  }
  isRunning = true;
  // InitAI must come last, because the kinds read start_, radius_, countMax_ and angle_ in it, and
  // some of them already hit there.
  if (InitAI()) return this;
  Release();
  return nullptr;
}

AttackAIBase* AttackAIBase::HeldBy(EffectData& effect) { return effect.Owner().GetBelow<AttackAIBase>(); }
AttackAIBase* AttackAIBase::ShootBullet(EffectData& effect, ActorAIBase& from, ActorAIBase* to, const Ptr<SkillEffectAI>& skill,
                                        float angle) {
  using enum SkillSpecialEffect;
  if (effect.pointType == EffectPoint::Screen) return nullptr;  // effects that cover the screen don't fly
  auto special = skill ? skill->skillTargetTemp->specialEffect : None;
  auto flight = skill ? EffectFlyType::None : effect.effectTemp->flyType;
  // These two kinds need a component in the effect's asset. Without it the effect stops and the
  // damage is dealt at once, so a null result doesn't mean that nobody was hit.
  if (special == Follow || flight == EffectFlyType::Parabola) {
    if (auto* held = HeldBy(effect)) return held->Start(effect, skill, from, to, angle);
    effect.Stop();
    if (to) skill ? skill->CalculateSkillDamage(*to) : void(to->CalculateAttackDamage(from, effect.GetEffectId()));
    return nullptr;
  }
  if (flight == EffectFlyType::Laser) return Launch<AttackFollowAI>(effect, skill, from, to, angle);
  switch (special) {
    case Bounce:
      return Launch<AttackBounceAI>(effect, skill, from, to, angle);
    case ChainLightning:
      return Launch<AttackLightningChainAI>(effect, skill, from, to, angle);
    case Ground:
      return Launch<AttackGround>(effect, skill, from, to, angle);
    default:
      return Launch<AttackLineAI>(effect, skill, from, to, angle);
  }
}
AttackAIBase* AttackAIBase::ShootSkill(const Ptr<SkillEffectAI>& skill) {
  using enum SkillSpecialEffect;
  auto& from = *skill->myActor;
  auto& row = *skill->skillTargetTemp;
  // These skills have no projectile; they hit in their later phases.
  if (row.specialEffect == ChainHeal || row.specialEffect == Follow) return nullptr;
  auto fly = [&] { return EffectController::PlayEffect(skill->showEffectId, &from, EffectPlayType::FLIGHT); };
  if (row.specialEffect == MultiShot) {  // several projectiles, spread like a fan
    // The angles run from minus half to plus half of castAngle. With 60 degrees and 3 projectiles
    // they are -30, 0 and 30. The divisor is the number of gaps, and the loop condition keeps it
    // from being zero.
    auto wide = static_cast<float>(row.castAngle);
    for (int i = 0; i < row.targetNum && row.targetNum > 1; ++i)
      if (auto* effect = fly())
        ShootBullet(*effect, from, nullptr, skill,
                    wide * static_cast<float>(i) / static_cast<float>(row.targetNum - 1) - wide / 2);
    // Null although projectiles may be flying, since there is no single one to return.
    return nullptr;
  }
  // These effects begin at the chosen place instead of at the caster.
  bool fromPlace = row.specialEffect == Ground || row.specialEffect == Screen || row.specialEffect == ScrAuto;
  auto* effect = fromPlace ? EffectController::PlayEffectFly(skill->showEffectId, skill->posTarget) : fly();
  return effect ? ShootBullet(*effect, from, from.attackTarget, skill) : nullptr;
}

void AttackAIBase::Step() {
  if (!isRunning) return;
  // The attacker can disappear during the flight. Because of this check, Fly can use from_ without
  // testing it.
  if (!from_) return Release();
  Fly(Clock::DeltaTime());
}
// Can be called repeatedly, since the effect is stopped only while effectData_ is set. Afterwards
// Flying and Position have no object to work on, so Fly has to return right after it.
void AttackAIBase::Release() {
  isRunning = false;
  if (effectData_) effectData_->Stop();
  effectData_ = nullptr;
}
void AttackAIBase::Hit(ActorAIBase& target) {
  if (!from_) return;
  skill_ ? skill_->CalculateSkillDamage(target) : void(target.CalculateAttackDamage(*from_, effectTemp_->effectID));
}
bool AttackAIBase::MoveTo(glm::vec3 place, float seconds) {
  auto way = place - Position();
  // The distance is measured before the move. With a step of 40 and 30 left it lands exactly on
  // the place. With a step of 3 and 4.5 left it moves by 3 and still reports arrival, because 5
  // units are close enough.
  float left = glm::length(way), step = speed_ * seconds;
  Flying().SetWorldPosition(left <= step ? place : Position() + way * (step / left));
  // At distance 0 there is no direction to look in, and the division would give an invalid
  // rotation.
  if (left > 0) Flying().rotation = glm::quatLookAtLH(way / left, glm::vec3(0, 1, 0));
  return left <= std::max(step, 5.f);
}
void AttackAIBase::MoveTilted(glm::vec3 way, float step, float degrees) {
  // The tilt is added to the slope of the direct way. The heading has length 1, so the projectile
  // covers the full step however steep it is. It doesn't stop at the goal, so callers check for
  // arrival first.
  float level = std::hypot(way.x, way.z), up = std::atan2(way.y, level) + glm::radians(degrees);
  // A vertical way has no level direction, so a fixed one replaces the division by zero.
  auto flat = level > 0 ? glm::vec3(way.x, 0, way.z) / level : glm::vec3(0, 0, 1);
  auto heading = flat * std::cos(up) + glm::vec3(0, std::sin(up), 0);
  Flying().SetWorldPosition(Position() + heading * step);
  Flying().rotation = glm::quatLookAtLH(heading, glm::vec3(0, 1, 0));
}
bool AttackAIBase::SeekAhead(float seconds) {
  bool isOver = MoveTo(ahead_, seconds);
  if (!MayHitMore()) return isOver;
  for (auto& actor : left_) {
    if (!actor || !actor->IsAvaliable() || !IsInReach(*actor)) continue;
    // The target is copied before the erase, which moves the elements of left_ and makes `actor`
    // unusable. Finding one returns false even at the end of the way, so that the flight goes on
    // to it.
    to_ = actor;
    std::erase(left_, to_);
    return false;
  }
  return isOver;
}
void AttackAIBase::ArriveAt(glm::vec3 place) {
  Flying().SetWorldPosition(place);
  if (!skill_ && to_) Hit(*to_);  // a skill deals its damage itself after the projectile has arrived
  Release();
}
glm::vec3 AttackAIBase::AheadOfAttacker(float distance) const {
  // An angle of 0 is straight ahead. The distance counts from start_, where the projectile began,
  // so start_ must be set before this is called.
  auto turned = glm::angleAxis(glm::radians(angle_), glm::vec3(0, 1, 0)) * from_->Forward();
  return start_ + turned * distance;
}
bool AttackAIBase::IsInReach(ActorAIBase& target) const {
  // Both sizes count: with a radius of 50 and a collider of 20, an actor is reached at a distance
  // of 70.
  return glm::distance(Position(), target.GetPointHurt()->WorldPosition()) <=
         radius_ + static_cast<float>(target.actorInfo.colliderRadius);
}
std::vector<Handle<ActorAIBase>> AttackAIBase::Candidates() const {
  std::vector<Handle<ActorAIBase>> all;
  // This is a snapshot without the current target. Actors that join the battle later aren't in it,
  // and handles in it can become empty, so users test each one again.
  for (auto& actor : atHeroes_ ? LevelManagerBattle::GetHeroList() : LevelManagerBattle::GetMonsterList())
    if (actor->IsAvaliable() && actor != to_) all.push_back(actor);
  return all;
}
ActorAIBase* AttackAIBase::GetClosestTarget(glm::vec3 to) {
  ActorAIBase* closest = nullptr;
  // Starting with castRadius rules out everyone farther away. Needs a skill, and returns null if
  // nobody is in range.
  auto least = static_cast<float>(skill_->skillTargetTemp->castRadius);
  for (auto& actor : left_) {
    if (!actor || !actor->IsAvaliable()) continue;
    float distance = glm::distance(actor->Position(), to);
    if (distance <= least) {
      closest = actor;
      least = distance;
    }
  }
  // The chosen actor is taken out, so it isn't chosen again until the list is refilled.
  std::erase(left_, Handle(closest));
  return closest;
}

std::vector<ActorAIBase*> AttackAIBase::GetClosestTargets(glm::vec3 to, size_t needCount) const {
  std::vector<ActorAIBase*> near;
  auto reach = static_cast<float>(skill_->skillTargetTemp->castRadius);
  // Takes actors in the order of left_ until there are enough, and leaves the list as it is.
  for (auto& actor : left_)
    if (near.size() < needCount && actor && actor->IsAvaliable() && glm::distance(actor->Position(), to) <= reach)
      near.push_back(actor);
  return near;
}

// Flies straight to its target and follows it. Without a target it flies to the end of its range, and hits the first actor on the
// way or, if it pierces, all of them.
bool AttackLineAI::InitAI() {
  auto special = skill_ ? skill_->skillTargetTemp->specialEffect : SkillSpecialEffect::None;
  pierces_ = skill_ ? special == SkillSpecialEffect::Penetrate : effectTemp_->flyType == EffectFlyType::Penetrate;
  hitsInPassing_ = pierces_ || special == SkillSpecialEffect::MultiShot;
  // After a shot along a line the attacker has no target, and chooses a new one.
  if (hitsInPassing_ && (!skill_ || skill_->skillTargetTemp->castRange == SkillRangeType::Line)) from_->RemoveAttackTarget();
  isFree_ = hitsInPassing_ || !to_;
  if (!isFree_) return true;
  float reach = skill_ ? static_cast<float>(skill_->skillTargetTemp->castRadius) : radius_;
  // Without a usable range it flies as far as the target, or else for one second's worth of its
  // speed.
  if (reach <= 0) reach = to_ ? glm::distance(start_, to_->GetPointHurt()->WorldPosition()) : speed_;
  goal_ = AheadOfAttacker(reach);
  left_ = Candidates();
  // Candidates leaves the target out, so it is added here, in front, to be checked first.
  if (to_) left_.insert(left_.begin(), to_);
  return true;
}
void AttackLineAI::Fly(float seconds) {
  if (!isFree_) {
    // A lost target ends the flight without a hit.
    if (!to_) return Release();
    if (!MoveTo(to_->GetPointHurt()->WorldPosition(), seconds)) return;
    if (!skill_) Hit(*to_);  // a skill deals its damage itself after the projectile has arrived
    return Release();
  }
  bool isOver = MoveTo(goal_, seconds);
  for (auto& actor : left_) {
    if (!hitsInPassing_ || !MayHitMore() || !actor || !actor->IsAvaliable() || !IsInReach(*actor)) continue;
    // The copy is needed because the erase invalidates `actor`. The loop must end after it for the
    // same reason, so one actor at most is hit in passing per frame.
    auto hit = actor;
    std::erase(left_, hit);
    ++count_;
    if (skill_) hit->BeRepel(goal_ - start_, skill_->skillEffectTemp->numberValue);
    Hit(*hit);
    if (!pierces_) isOver = true;
    break;
  }
  if (!isOver) return;
  if (!skill_ && to_) Hit(*to_);  // the target is hit even if the projectile has missed it
  Release();
}

bool AttackBounceAI::InitAI() {
  left_ = Candidates();
  rests_ = false;
  // Pause and range come from the skill's rows, so it can't bounce without a skill.
  return skill_ != nullptr;
}
void AttackBounceAI::Fly(float seconds) {
  if (rests_) {
    rest_ -= seconds;
    if (rest_ > 0) return;
    rests_ = false;
    if (!FindNext()) Release();
    return;
  }
  if (!to_) {
    // If earlier hits were made, the target was lost on the way and the chain of jumps ends.
    // Before the first hit it looks for a target ahead.
    if (count_ > 0 || SeekAhead(seconds)) Release();
    return;
  }
  if (!MoveTo(to_->GetPointHurt()->WorldPosition(), seconds)) return;
  Hit(*to_);
  ++count_;
  if (!MayHitMore()) return Release();
  // The place is stored because the actor may be gone when the pause is over, and the next target
  // is searched from here.
  place_ = to_->Position();
  rests_ = true;
  rest_ = StaticDataCenter::GetTime(skill_->skillEffectTemp->duration);
}
bool AttackBounceAI::FindNext() {
  auto* next = GetClosestTarget(place_);
  if (!next) {  // no new target is left, so it may return to earlier ones
    // The current target is left out again, so it never hits one actor twice in a row. With two
    // actors in range and targetNum 4, the hits go A, B, A, B.
    left_ = Candidates();
    next = GetClosestTarget(place_);
  }
  to_ = next;
  return next;
}

static void Connect(EffectData& effect, ActorAIBase& from, ActorAIBase& to) {
  constexpr float whole = 1000;
  effect.SetConnection(from.GetPointAttack(), to.GetPointHurt());
  // The effect is scaled to span the gap: actors 500 apart give a scale of 0.5.
  effect.ScaleParticle(glm::distance(from.Position(), to.Position()) / whole);
}
bool AttackLightningChainAI::InitAI() {
  if (!skill_) return false;
  hasPassed_ = false;
  untilNext_ = StaticDataCenter::GetTime(skill_->skillEffectTemp->duration);
  left_ = Candidates();
  if (!to_) return true;
  Connect(*effectData_, *from_, *to_);
  if (to_->IsAvaliable()) Hit(*to_);
  return true;
}
void AttackLightningChainAI::Fly(float seconds) {
  untilNext_ -= seconds;  // counts from the shot, also while the first link is still looking for a target
  if (!to_) {
    if (count_ > 0 || SeekAhead(seconds)) return Release();
    if (!to_) return;
    ++count_;
    Connect(*effectData_, *from_, *to_);
    Hit(*to_);
  }
  if (!hasPassed_ && untilNext_ <= 0) {
    hasPassed_ = true;
    PassOn();
  }
  if (!effectData_ || !effectData_->Owner().Active()) Release();
}
void AttackLightningChainAI::PassOn() {
  // The next target is searched around the one just hit, so the lightning can travel beyond the
  // caster's range. With a targetNum of 0 nothing is passed on, unlike in MayHitMore, where 0
  // means no limit.
  auto* next = to_ && !to_->hasLeft && count_ < countMax_ ? GetClosestTarget(to_->Position()) : nullptr;
  auto* effect = next ? EffectController::PlayEffect(skill_->showEffectId, to_, EffectPlayType::FLIGHT) : nullptr;
  if (!effect) return;
  if (auto* link = Launch<AttackLightningChainAI>(*effect, skill_, *to_, next)) {
    // Both are set after Launch, because Start resets the count and InitAI collects new
    // candidates. Passing on the old list keeps the lightning from returning to actors it has
    // already hit.
    link->count_ = count_ + 1;
    link->left_ = std::move(left_);
  }
}

// The beam of a hero's normal attack. A passive skill with the trigger NonOfUse tells how many additional beams the hero has.
bool AttackFollowAI::InitAI() {
  if (!to_) return false;
  untilHit_ = 0.1f;
  effectData_->SetConnection(from_->GetPointAttack(), to_->GetPointHurt());
  // Only the beam on the attacker's own target creates additional ones. Those end here, or each
  // would launch further beams.
  if (to_ != from_->attackTarget) return true;
  auto* skills = dynamic_cast<HeroAI*>(from_.Get()) ? from_->skillAI.Get() : nullptr;
  for (size_t i = 0; skills && i < skills->passiveSkills.size(); ++i)
    if (auto& passive = skills->passiveSkills[i]; passive && passive->Condition() == SkillTriggerConditions::NonOfUse)
      if (auto& first = passive->effects[0]; first && first->skillTargetTemp) countMax_ = first->skillTargetTemp->targetNum;
  for (auto& other : Candidates()) {
    // Here 0 means no additional beam, not an unlimited number.
    if (count_ >= countMax_) break;
    // The same reach as in Fly, so a new beam isn't dropped in its first frame. A range of 300 and
    // a collider of 20 give 321.
    auto reach = static_cast<float>(from_->actorInfo.range + other->actorInfo.colliderRadius + 1);
    if (glm::distance(other->Position(), from_->Position()) > reach) continue;
    if (auto* effect = EffectController::PlayEffect(effectTemp_->effectID, from_, EffectPlayType::FLIGHT)) {
      Launch<AttackFollowAI>(*effect, nullptr, *from_, other);
      ++count_;
    }
  }
  return true;
}
void AttackFollowAI::Fly(float seconds) {
  // Additional beams also end when the attacker loses its own target.
  bool holds = to_ && to_->IsAlive() && from_->attackTarget;
  if (holds) {
    auto reach = static_cast<float>(from_->actorInfo.range + to_->actorInfo.colliderRadius + 1);
    holds = glm::distance(to_->Position(), from_->Position()) <= reach;
  }
  if (!holds) {
    TDDebug::LogSkill("Release: " + (to_ ? to_->Owner().name : ""));
    from_->BeamEnds(to_);
    if (from_->curState == ActorStatus::Attack) from_->ChangeState(ActorStatus::Assault);
    return Release();
  }
  untilHit_ -= seconds;
  if (untilHit_ > 0) return;
  // The first hit comes after 0.1 seconds, the later ones at the attacker's own pace.
  untilHit_ = from_->actorInfo.attackCd;
  auto* skills = from_->skillAI.Get();
  auto* first = skills ? skills->passiveSkills[0].get() : nullptr;
  if (!first || first->Condition() != SkillTriggerConditions::NonOfUse || !first->effects[0]) return Hit(*to_);
  // With a NonOfUse skill in the first place, the damage comes from that skill instead of the
  // normal attack. Then each passive skill applies its buffs to the attacker, whatever its own
  // trigger is.
  to_->CalculateSkillDamage(*from_, *first->effects[0]);
  for (auto& passive : skills->passiveSkills)
    if (passive) passive->ForceProcessBuffOnSelf();
}

void AttackInstantAI::Fly(float) {
  constexpr float near = 5;
  // It doesn't move by itself. Without a target the distance is 0, so it ends at once and hits
  // nobody.
  auto place = to_ ? to_->GetPointHurt()->WorldPosition() : Position();
  if (glm::distance(Position(), place) <= near) ArriveAt(place);
}

constexpr float steepest = 60;  // degrees
bool AttackArcAI::InitAI() {
  if (!to_) return false;
  aspect = 1;
  goal_ = to_->GetPointHurt()->WorldPosition();
  totalDistance_ = glm::distance(start_, goal_);
  return true;
}
void AttackArcAI::Fly(float seconds) {
  constexpr float near = 10, there = 5;
  bool isThere = to_ && to_->IsAvaliable();
  // With aspect -1 the goal follows the target. The distance is measured anew each time, so the
  // share below stays 1 and the tilt is the full 60 degrees downwards.
  if (aspect < 1 && isThere) goal_ = to_->Position();
  if (aspect < 1) totalDistance_ = glm::distance(Position(), goal_);
  if (aspect == 1 && glm::distance(Position(), goal_) < near) {
    // At the first goal it arrives if the target is gone or has stayed close. Otherwise it flies
    // on to the target's new place, tilted up if that is nearer to the start than the old goal,
    // else down.
    if (!isThere || glm::distance(to_->Position(), goal_) <= there + to_->actorHeight) return ArriveAt(goal_);
    goal_ = to_->Position();
    aspect = glm::distance(start_, goal_) < totalDistance_ ? 1 : -1;
  }
  auto way = goal_ - Position();
  float left = glm::length(way), step = speed_ * seconds;
  if (left <= std::max(step, there)) return ArriveAt(goal_);
  // On the way to a first goal 800 away, the tilt is 60 degrees at the start and 30 with 400 left,
  // so the path flattens towards the goal.
  float share = std::min(1.f, left / std::max(totalDistance_, 1.f));
  MoveTilted(way, step, share * static_cast<float>(aspect) * steepest);
}
bool AttackParabolaAI::InitAI() {
  if (!to_) return false;
  goal_ = to_->GetPointHurt()->WorldPosition();
  totalDistance_ = glm::distance(start_, goal_);
  return true;
}
void AttackParabolaAI::Fly(float seconds) {
  auto way = goal_ - Position();
  float step = speed_ * seconds;
  if (glm::length(way) <= step) return ArriveAt(goal_);
  // The tilt stays the same at a steady frame rate: a step of 40 on a way of 800 gives 3 degrees.
  // The goal isn't updated, yet a normal attack still hits a target that has moved away.
  MoveTilted(way, step, std::min(1.f, step / std::max(totalDistance_, 1.f)) * steepest);
}

// Keeps a copy of the skill, since the hero may cast it again while this one is still active.
bool AttackGround::InitAI() {
  time_ = 0;
  if (skill_) skill_ = Make<SkillEffectAI>(*skill_);
  return skill_ != nullptr;
}
void AttackGround::Fly(float seconds) {
  time_ += seconds;
  auto& row = *skill_->skillEffectTemp;
  // The hits come at startDelay, then one duration later, then two, and so on. One hit at most
  // happens per frame, so after a long frame the overdue ones follow in the next frames.
  if (time_ < StaticDataCenter::GetTime(skill_->startDelay + row.duration * count_)) return;
  skill_->ProcessSkillEffect();
  ++count_;
  // Checked after the hit, so the area hits once even if amount is 0.
  if (count_ >= row.amount) Release();
}
