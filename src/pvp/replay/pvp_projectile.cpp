/*
 * Flies an attack effect in a straight line to where the target's hurt point was at launch, then
 * has the attacker show the damage. ShootBulletPVP fills in the flight data, and Step moves the
 * effect until effectData_ is cleared on arrival.
 */
#include "pvp/replay/pvp_projectile.h"

#include "engine/clock.h"
#include "pvp/replay/pvp_actor.h"

COMPONENT(PvpAttackAI, Component);

bool PvpAttackAI::ShootBulletPVP(EffectData& effect, PvpActorAI& from, PvpActorAI* to) {
  constexpr int slowest = 200;
  constexpr float usual = 2000;
  if (!to) {
    effect.Stop();
    return false;
  }
  auto* attack = effect.GetAttackAI<PvpAttackAI>();
  attack->actorFrom_ = &from;
  attack->effectData_ = &effect;
  attack->posTo_ = to->GetPointHurt()->WorldPosition();
  attack->moveSpeed_ = effect.effectTemp->flySpeed < slowest ? usual : static_cast<float>(effect.effectTemp->flySpeed);
  effect.Ejection();
  effect.LastUntilStopped();
  return true;
}
void PvpAttackAI::Step() {
  constexpr float near = 5;
  if (!effectData_) return;
  auto way = posTo_ - Owner().WorldPosition();
  float left = glm::length(way), step = moveSpeed_ * Clock::DeltaTime();
  // At speed 2000 and 0.02 seconds a step is 40: from 100 away it flies to 60, then to 20, and
  // then counts as arrived. Here left is above 5, so dividing by it is possible.
  if (left > std::max(step, near)) {
    Owner().SetWorldPosition(Owner().WorldPosition() + way * (step / left));
    Owner().rotation = glm::quatLookAtLH(way / left, glm::vec3(0, 1, 0));
    return;
  }
  auto effect = std::exchange(effectData_, nullptr);
  int id = effect->GetEffectId();
  effect->Stop();
  if (actorFrom_) actorFrom_->ShowAttackDamage(id);
}
