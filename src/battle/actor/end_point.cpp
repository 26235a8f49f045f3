/*
 * Runs the goal that monsters walk to and turns arrivals into lost hearts. StepFrame advances the
 * timer and the state, then hands moving monsters in range to ReachEndPoint together with this
 * actor. PlayOnHurt takes the loss from battleRun.heart, which every end point shares, so the
 * health bar is computed from there and not from this actor's curHp. When no hearts are left the
 * level is ended as lost and the model fades out.
 */
#include "battle/actor/end_point.h"

#include "battle/actor/monster.h"
#include "battle/hud/hp_slider.h"
#include "battle/level/level_manager_battle.h"
#include "battle/path/ground.h"
#include "core/common_define.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "show/effect_data.h"
#include "ui/audio_mgr.h"

COMPONENT(EndPointAI, Component, OnMouseClickEvent);

void EndPointAI::Init(int endPointId) {
  InitData(endPointId);
  LoadActorAsset(endPointId);
}
void EndPointAI::InitData(int actorId) {
  ActorAIBase::InitData(actorId);
  actorInfo.myId = actorInfoBackUp.myId = actorId;
  actorInfo.curHp = battleRun.heart;
  actorInfo.maxHp = battleRun.maxHeart;
  actorHeight = 500;
}
void EndPointAI::InitAtt() {
  ChangeState(ActorStatus::Idle);
  ActorAIBase::InitAtt();
  ShowLife();
}
void EndPointAI::ShowLife() {
  constexpr int guarded = 10051;
  if (actorInfo.myId == guarded)
    HpSliderMgr::ShowHpSlider(Owner(), static_cast<float>(battleRun.heart) / static_cast<float>(battleRun.maxHeart), actorHeight,
                              ESliderType::SliderEndPointHp);
}
void EndPointAI::StepFrame() {
  UpdateTimer();
  UpdateState();
  CheckEnemyInCircle();
}
void EndPointAI::CheckEnemyInCircle() {
  constexpr float range = END_POINT_RANGE;
  auto& level = LevelManagerBattle::instance;
  if (!level) return;  // the player has left the battle, and the scene is being removed
  // The loop runs over a copy, so a change to monsterList during ReachEndPoint can't invalidate
  // the iterators.
  for (auto& enemy : std::vector(level->monsterList))
    if (auto* monster = dynamic_cast<MonsterAI*>(enemy.Get());
        monster && !monster->isNpc && monster->IsMoving() && Ground::Distance2(monster->Position(), Position()) <= range * range)
      monster->ReachEndPoint(*this);
}

bool EndPointAI::PlayOnHurt(int damage) {
  TDDebug::LogAI(Str("EndPoint PlayOnHurt ", damage));
  if (damage >= 0) return true;
  // The loss is added because it is negative; the floor turns 3 hearts and -5 into 0.
  battleRun.heart = std::max(battleRun.heart + damage, 0);
  AudioMgr::PlaySound(AudioMgr::SOUND_ENDPOINT_HURT);
  LevelManagerBattle::ShowEndPointHurtEffect();
  ShowLife();
  bool stands = battleRun.heart > 0;
  if (!stands) LevelManagerBattle::instance->WinLose(false);
  ChangeState(stands ? ActorStatus::BeHurt : ActorStatus::Disappear);
  EffectController::PlayEffect(stands ? CommonDefine::EFFECT_ZHONGDIAN_HURT : CommonDefine::EFFECT_ZHONGDIAN_SIWANG, this,
                               EffectPlayType::RELEASE);
  return stands;
}
void EndPointAI::UpdateDisappear() {
  // Alpha falls with the timer: 0.25 gives 0.75, and from 1 on it stays 0.
  SetAlpha(std::max(1 - stateTimer, 0.f));
  if (IsStateOver()) HideActorObject();
}
void EndPointAI::OnMouseClickEvent() {
  // The voices have consecutive ids, and the frame number picks one of them.
  if (curState == ActorStatus::Idle)
    AudioMgr::PlaySound(AudioMgr::SOUND_ENDPOINT_VOICE1 + Clock::FrameCount() % AudioMgr::SOUND_ENDPOINT_VOICE_NUM);
}
