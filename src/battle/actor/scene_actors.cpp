/*
 * Drives two kinds of clickable scene objects with the actor state machine. An interactive object
 * cycles through ready, cast and cooldown, started by a click or by actors that meet its
 * condition, until its uses are spent. A box waits for a click that pays out its value, or
 * vanishes when its lifetime ends. Both take their data from a static row, and the state handlers
 * rely on that row being there.
 */
#include "battle/actor/scene_actors.h"

#include "battle/hud/battle_tips.h"
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "core/notices.h"
#include "engine/clock.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"

COMPONENT(InteractiveAI, Component, OnMouseClickEvent);
COMPONENT(BoxAI, Component, OnMouseClickEvent);

void InteractiveAI::Init(int id) {
  isInteractive = true;
  InitData(id);
  if (sceneInteractiveTemp) InitAtt();  // the model comes from the mark in the scene
}
void InteractiveAI::InitData(int actorId) {
  ActorAIBase::InitData(actorId);
  sceneInteractiveTemp = StaticDataCenter::Get<SceneInteractiveTemplateVO>(actorId);
  if (!sceneInteractiveTemp) return;
  auto& row = *sceneInteractiveTemp;
  actorInfo = actorInfoBackUp = {.name = row.name,
                                 .myId = row.sceneID,
                                 .camp = CampType::SceneInteractive,
                                 .warning = row.castRange,
                                 .curHp = 1,
                                 .maxHp = 1};
  skillAI = Owner().GetOrAdd<SkillAIInteractive>();
  skillAI->InitSkillData(*this);
}
void InteractiveAI::InitAtt() {
  castedTimes = 0;
  ChangeState(ActorStatus::Born);
  Show(sceneInteractiveTemp->BeginIsAbled != 0 ? sceneInteractiveTemp->effect2 : sceneInteractiveTemp->effect1);
  ActorAIBase::InitAtt();
}
// An object that isn't enabled at the beginning has to wait a full cooldown before its first use.
void InteractiveAI::StartBattle() {
  if (sceneInteractiveTemp)
    ChangeState(sceneInteractiveTemp->BeginIsAbled == 1 ? ActorStatus::TriggerReady : ActorStatus::TriggerCD);
}
void InteractiveAI::StepFrame() {
  if (!canUpdate) return;
  // The screen effect of a skill stops the timer, and with it casts and cooldowns, while states
  // and skills are still updated.
  if (!battleRun.inCastSkillScreenEffect) UpdateTimer();
  UpdateState();
  UpdateSkill();
}
// Also the end of a spent object: with canUpdate off and the state Born, it no longer runs its
// states and answers a click with the tip.
void InteractiveAI::Clear() {
  Show(0);
  castedTimes = 0;
  canUpdate = false;
  ChangeState(ActorStatus::Born);
}
// At most one lasting effect is kept, so the former one stops first. An id of 0 just stops it.
void InteractiveAI::Show(int effectId) {
  if (shown_) shown_->Stop();
  shown_ = effectId ? EffectController::PlayUntilStopped(effectId, this, EffectPlayType::RELEASE) : nullptr;
}
void InteractiveAI::OnMouseClickEvent() {
  bool isReady = sceneInteractiveTemp && sceneInteractiveTemp->triggerType == SceneInteractiveTriggerType::TriggerClick &&
                 curState == ActorStatus::TriggerReady;
  if (isReady)
    ChangeState(ActorStatus::TriggerCast);
  else
    Tip("LevelObjClickTips");
}

bool InteractiveAI::IsConditionMet() const {
  auto& level = *LevelManagerBattle::instance;
  // Empty entries in the lists are skipped, and an empty list gives false.
  auto some = [](auto& actors, auto test) {
    return std::ranges::any_of(actors, [&](auto& actor) { return actor && test(*actor); });
  };
  auto isNear = [this](const ActorAIBase& actor) {
    // The actor's own radius extends the reach: with a warning of 300 and a radius of 40, a
    // distance of 339 counts and 340 doesn't.
    auto reach = static_cast<float>(actorInfo.warning + actor.actorInfo.colliderRadius);
    return glm::distance(Position(), actor.Position()) < reach;
  };
  auto casts = [](const ActorAIBase& actor) { return actor.IsInCastSkillState(); };
  bool monster = some(level.monsterList, isNear), hero = some(level.heroList, isNear);
  // Casting is checked without regard to distance, so an actor anywhere in the level can meet
  // these conditions.
  bool monsterCasts = some(level.monsterList, casts), heroCasts = some(level.heroList, casts);
  using enum SceneInteractiveTriggerConditions;
  switch (sceneInteractiveTemp->triggerCondition) {
    case OnHaveAI:
      return monster;
    case OnHavePlayer:
      return hero;
    case OnHaveAIOrPlayer:
      return monster || hero;
    case OnHaveAIAndPlayer:
      return monster && hero;
    case OnHaveAICastMagic:
      return monsterCasts;
    case OnHavePlayerCastMagic:
      return heroCasts;
    case OnHaveAIOrPlayerCastMagic:
      return monsterCasts || heroCasts;
    case OnHaveAIAndPlayerCastMagic:
      return monsterCasts && heroCasts;
    default:
      return false;
  }
}
void InteractiveAI::UpdateTriggerReady() {
  if (sceneInteractiveTemp->triggerType == SceneInteractiveTriggerType::TriggerCondition && IsConditionMet())
    ChangeState(ActorStatus::TriggerCast);
}
void InteractiveAI::EnterTriggerCast() {
  // Counted at the start of the cast, so UpdateTriggerCast already sees the present use.
  ++castedTimes;
  Show(0);
  stateDuration = StaticDataCenter::GetTime(sceneInteractiveTemp->effectLastTime);
  // The active skill has priority. The first passive skill is played only if there is no active
  // one, and with neither the state merely runs out its time.
  if (skillAI->skill1)
    skillAI->PlayActiveSkill(CastPlace());
  else if (auto* passive = skillAI->passiveSkills[0].get())
    skillAI->PlayPassiveSkilll(*passive);
}
// A skill point below this object in the scene overrides the object's own position.
glm::vec3 InteractiveAI::CastPlace() const {
  auto* point = Owner().GetBelow<InteractiveSkillPoint>();
  return point ? point->Owner().WorldPosition() : Position();
}
void InteractiveAI::UpdateTriggerCast() {
  if (!IsStateOver()) return;
  // A triggerTimes of 0 means no limit. With 3, the third cast makes the count 3 and the object is
  // cleared instead of cooling down.
  bool isSpent = sceneInteractiveTemp->triggerTimes != 0 && castedTimes >= sceneInteractiveTemp->triggerTimes;
  isSpent ? Clear() : ChangeState(ActorStatus::TriggerCD);
}
void InteractiveAI::EnterTriggerCD() {
  Show(sceneInteractiveTemp->effect1);
  stateDuration = StaticDataCenter::GetTime(sceneInteractiveTemp->cooldown);
}
void InteractiveAI::UpdateTriggerCD() {
  if (stateTimer >= stateDuration) ChangeState(ActorStatus::TriggerReady);
}

void BoxAI::Init(int id) {
  InitData(id);
  if (boxTemp) LoadActorAsset(boxTemp->resID);
}
void BoxAI::InitData(int boxID) {
  ActorAIBase::InitData(boxID);
  boxTemp = SceneBoxTemplateVODataCenter::GetTemplateVO(boxID, true);
  // Without a row boxTemp stays null, and Init and the click handler then do nothing further.
  if (!boxTemp) return;
  actorInfo =
      actorInfoBackUp = {.name = boxTemp->assetName, .myId = boxID, .camp = CampType::SceneInteractive, .curHp = 1, .maxHp = 1};
  actorHeight = 150;
}
void BoxAI::InitAtt() {
  ActorAIBase::InitAtt();
  ChangeState(ActorStatus::Born);
}
void BoxAI::OnMouseClickEvent() {
  // A click already works during the birth animation. Once the box is dying or disappearing it is
  // ignored, so the value can't be collected twice.
  if (boxTemp && (curState == ActorStatus::Born || curState == ActorStatus::Idle)) ChangeState(ActorStatus::Die);
}
void BoxAI::EnterBorn() {
  birthTime = Clock::GameTime();
  EffectController::PlayEffect(boxTemp->bornEffect, this, EffectPlayType::RELEASE);
  PlayFor(AniType::ChuSheng01);
}
void BoxAI::UpdateBorn() {
  if (IsStateOver()) ChangeState(ActorStatus::Idle);
}
void BoxAI::EnterIdle() {
  awaitEffect_ = EffectController::PlayUntilStopped(boxTemp->awaitEffect, this, EffectPlayType::RELEASE);
  actorAnim->PlayAni(AniType::ZhanDouDaiJi01);
  // The lifetime is in milliseconds and counts from the birth. With 10000 and a birth of 1.5 s,
  // the box waits another 8.5 s.
  stateDuration = static_cast<float>(boxTemp->lifetime) / 1000 - static_cast<float>(Clock::GameTime() - birthTime);
}
void BoxAI::UpdateIdle() {
  if (!IsStateOver()) return;
  // An expired box skips Die, so it pays nothing and shows no score.
  actorInfo.curHp = 0;
  ChangeState(ActorStatus::Disappear);
}
// Pays out on entry and moves on at once, so Die has no duration of its own.
void BoxAI::EnterDie() {
  actorInfo.curHp = 0;
  EffectController::PlayEffect(boxTemp->clickEffect, this, EffectPlayType::RELEASE);
  BattleTipsMgr::ShowScore(Position() + damageTipOffset, boxTemp->value);
  LevelManagerBattle::instance->ObtainBox(Position(), boxTemp->value);
  ChangeState(ActorStatus::Disappear);
}
void BoxAI::UpdateDisappear() {
  // The effect is missing if the box was clicked before it reached Idle.
  if (awaitEffect_) awaitEffect_->Stop();
  BoxManager::DestroyBox(*this);
}
