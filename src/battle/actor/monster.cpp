/*
 * Runs a monster as a state machine: ChangeState picks a state, and its Enter, Update and Quit
 * handlers play the animation, time the step and choose the next one. Initialization copies a
 * static row into actorInfo, scales it for the current battle and hooks up the report, buffs and
 * skills. While walking, pathFinding owns the position and this class copies it to the actor,
 * fires skills at percentages of the path and hands over to portals, fights or the end point.
 * InitData has to find the row before InitAtt and the state handlers run, because they read
 * enemyTemp directly.
 */
#include "battle/actor/monster.h"

#include "battle/actor/end_point.h"
#include "battle/hud/battle_info.h"
#include "battle/hud/battle_tips.h"
#include "battle/hud/bubbling.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/hud/hp_slider.h"
#include "battle/level/level_manager_battle.h"
#include "battle/path/pathfinding_center.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"

COMPONENT(MonsterAI, Component);

void MonsterAI::Init(int monsterId, int birthTime) {
  birthIdleTime_ = StaticDataCenter::GetTime(birthTime);
  InitData(monsterId);
  if (enemyTemp) LoadActorAsset(enemyTemp->model);
}
void MonsterAI::InitPath(int pathId, float pathDist, glm::vec3 curPos) {
  pathFinding.SetPath(pathId, pathDist, curPos);
  StandOnPath();
}
// The order matters: the row comes first because BuildActorInfo reads it, and the stats are
// complete before the buffs and skills attach to this actor. FindReport is virtual, so a subclass
// can choose a different record.
void MonsterAI::InitData(int actorId) {
  ActorAIBase::InitData(actorId);
  enemyTemp = StaticDataCenter::GetMonsterTemplate(actorId);
  isBoss = enemyTemp && enemyTemp->boss > 0;
  // Clearing hasFallen_ here lets EnterDie play its one-time effects again if the same object is
  // initialized anew.
  shapeShift = hasFallen_ = false;
  report = FindReport(actorId);
  BuildActorInfo();
  buffManager.InitBuffMgr(*this);
  skillAI = Owner().GetOrAdd<SkillAIBoss>();
  skillAI->InitSkillData(*this);
}
// Keeps the record that ReportDie later writes to. An override that leaves reportMonster unset
// must override ReportDie as well, as NpcAI does.
Ptr<WarReportActor> MonsterAI::FindReport(int monsterId) {
  reportMonster = WaveRecord::GetMonster(monsterId);
  return reportMonster->reportActor;
}
void ActorAIBase::BecomeMonster(const MonsterTemplateVO& row) {
  actorInfo = {.name = NorvikLocalization::Get(row.nameID),
               .myId = row.monsterID,
               .colliderRadius = row.colliderRadius,
               .moveSpeed = static_cast<float>(row.moveSpeed),
               .taunt = row.taunt,
               .tauntPriority = row.tauntPriority,
               .range = row.range,
               .mobile = row.warning,
               .warning = row.warning,
               .attack = row.attack,
               .attackCd = StaticDataCenter::GetTime(row.attackSpeed),
               .armor = row.armor,
               .magicResistance = row.magicResistance,
               .hit = row.hit,
               .dodge = row.dodge,
               .crit = row.crit,
               .critDamage = row.critDamage,
               .tenacity = row.tenacity,
               .block = row.block,
               .blockValue = row.blockValue,
               .norvik = row.norvik,
               .curHp = row.hp,
               .maxHp = row.hp};
  SetType(static_cast<int>(row.monsterType), row.target);
  // keyTime sets the number of rounds, so the row's key frames and effects and attackEffect need
  // at least that many entries.
  for (size_t i = 0; i < keyTime.size(); ++i) {
    keyTime[i] = StaticDataCenter::GetFrameTime(row.keyFrame[i]);
    attackEffect[i] = row.attackEffects[i];
  }
  soundAttack = row.gongji;
  // The scale is in ten-thousandths and 0 stands for normal size. A row with scale 12500 and high
  // 160 gives modelScale 1.25 and actorHeight 200.
  modelScale = static_cast<float>(row.scale ? row.scale : 10000) / 10000;
  actorHeight = modelScale * static_cast<float>(row.high);
  actorSize = static_cast<float>(row.colliderRadius);
}
void MonsterAI::BuildActorInfo() {
  if (!enemyTemp) return;
  BecomeMonster(*enemyTemp);
  // cardRatio, when present, replaces enemyRatio, but not for an NPC. For that reason isNpc must
  // be set before InitData runs.
  auto& ratio = !isNpc && battleRun.cardRatio ? *battleRun.cardRatio : battleRun.enemyRatio;
  // Multiplies in 64 bits so that large hit points don't overflow, and drops the fraction at each
  // division. A value of 1000 with percent 150 and left 8000 becomes 1500 and then 1200. Small
  // values can drop to 0.
  auto scale = [&](auto& value, int percent) {
    value = static_cast<std::decay_t<decltype(value)>>(int64_t{value} * percent / 100 * ratio.left / 10000);
  };
  scale(actorInfo.maxHp, ratio.hp);
  actorInfo.maxHp = std::max<int64_t>(actorInfo.maxHp, 1);  // a monster without hit points could never die
  scale(actorInfo.attack, ratio.attack);
  scale(actorInfo.armor, ratio.armor);
  scale(actorInfo.magicResistance, ratio.magicResistance);
  // BecomeMonster filled curHp with the unscaled value, so it is set again once maxHp is final.
  actorInfo.curHp = actorInfo.maxHp;
  actorInfo.camp = CampType::Enemy;
  // Taken last, so the backup holds the scaled values and the camp. A later correction to such a
  // field has to change both copies, as NpcAI::InitData does with the camp.
  actorInfoBackUp = actorInfo;
}
void MonsterAI::InitAtt() {
  if (LevelManagerBattle::IsFormationOrFighting()) AudioMgr::PlaySound(enemyTemp->chusheng);
  ActorAIBase::InitAtt();
  if (isBoss) LevelManagerBattle::ShowBossInfo();
  BubblingMgr::CheckTimeShowBubbling(*this, enemyTemp->bubbleGroupID);
  UpdateHpSlider();
  // Outside the fight the monster just stands, and StartBattle sends it off later.
  if (!LevelManagerBattle::IsFighting()) return ChangeState(ActorStatus::Idle);
  // A carried monster must stay in Hang, since Born would take it out of its carrier's control. It
  // also skips StartBattle.
  if (summoner && curState == ActorStatus::Hang) return;
  ChangeState(ActorStatus::Born);
  StartBattle();
}
void MonsterAI::StartBattle() {
  UIBattleDynamicPanel::InitTutorialMonster(enemyTemp->monsterID);
  Fire(SkillTriggerConditions::Always);
  // A monster that has just entered Born isn't moved here, because UpdateBorn does that after the
  // animation. With waiting time left, UpdateIdle starts the walk instead.
  if (curState == ActorStatus::Idle && birthIdleTime_ <= 0) ChangeState(ActorStatus::Move);
}
void MonsterAI::Clear() {
  ActorAIBase::Clear();
  summoner = nullptr;
}

// Counts down while the fight is going on. True when the monster may start walking.
bool MonsterAI::WaitToWalk() {
  // Time spent outside the fight doesn't shorten the wait.
  if (birthIdleTime_ > 0 && LevelManagerBattle::IsFighting()) birthIdleTime_ -= Clock::DeltaTime();
  return birthIdleTime_ <= 0;
}
void MonsterAI::EnterBorn() { PlayFor(AniType::ChuSheng01); }
void MonsterAI::UpdateBorn() {
  // Called before the animation is checked, so the wait runs during the birth too. With a wait of
  // 3 s and an animation of 1 s, the monster idles for the remaining 2 s.
  bool isTime = WaitToWalk();
  if (stateTimer >= stateDuration) ChangeState(isTime ? ActorStatus::Move : ActorStatus::Idle);
}
void MonsterAI::EnterIdle() { PlayFor(AniType::ZhanDouDaiJi01); }
void MonsterAI::UpdateIdle() {
  // The first test makes this a one-time start on the frame when the wait runs out. Without it, a
  // monster that idles later because it is tempted would walk off at once.
  if (birthIdleTime_ > 0 && WaitToWalk()) return ChangeState(ActorStatus::Move);
  if (isInvisible <= 0 && isTempted > 0) LookingForEnemy();
}

// Following the path.
void MonsterAI::StandOnPath() {
  SetPosition(pathFinding.myPosition);
  curPathDistance = pathFinding.myDistance;
  auto way = pathFinding.nextPosition - pathFinding.myPosition;
  TurnTowards(way);
  // Set directly, without firing OnPathPercent for the part that was skipped. A monster placed at
  // 400 on a path of 1000 starts at 40, and the next percentage to fire is 41.
  percentDistanceOnPath_ = static_cast<int>(curPathDistance * 100 / pathFinding.pathLength);
}
void MonsterAI::EnterMove() { actorAnim->PlayAni(AniType::PaoBu01); }
void MonsterAI::UpdateMove() {
  // Enemies come before walking: when LookingForEnemy returns true, no step is taken in this
  // frame. The portal is checked only if the path isn't finished, because otherwise MoveOver has
  // already run.
  if (!LookingForEnemy() && MoveOnPath(actorInfo.moveSpeed)) CheckStartPortal();
}
bool MonsterAI::MoveOnPath(float speed) {
  pathFinding.MoveOnPath(speed);
  SetPosition(pathFinding.myPosition);
  // Being pushed or led back doesn't reduce the progress.
  curPathDistance = std::max(curPathDistance, pathFinding.myDistance);
  LookTo(pathFinding.nextPosition);
  CheckMovePathPercent();
  // Standing exactly at pathLength still counts as on the path. The walk ends once the distance
  // exceeds it.
  if (curPathDistance <= pathFinding.pathLength) return true;
  MoveOver(nullptr);
  return false;
}
// Fires once for each whole percent passed, even if one frame covers several: going from 10 to 13
// fires 11, 12 and 13. If Fire returns true at 11, the loop stops and the last line moves the
// counter to 13, so 12 and 13 are dropped and not caught up on the next frame.
void MonsterAI::CheckMovePathPercent() {
  int now = static_cast<int>(curPathDistance * 100 / pathFinding.pathLength);
  while (percentDistanceOnPath_ < now) {
    ++percentDistanceOnPath_;
    if (Fire(SkillTriggerConditions::OnPathPercent, percentDistanceOnPath_)) break;
  }
  percentDistanceOnPath_ = std::max(percentDistanceOnPath_, now);
}
// Percentages gained by rejoining the path farther along fire here as if they had been walked.
void MonsterAI::BackToMyPath() {
  pathFinding.BackToPath(Position(), curPathDistance);
  curPathDistance = std::max(curPathDistance, pathFinding.myDistance);
  CheckMovePathPercent();
}

void MonsterAI::CheckStartPortal() {
  if (!pathFinding.IsInPortal()) return;
  pathFinding.myPathMark->ShowStartEffect();
  // A portal without a transfer time skips the Portal state and its invisibility. EnterPortal also
  // relies on a time above 0, since it divides by a part of it.
  if (pathFinding.myPathMark->transferTime > 0)
    ChangeState(ActorStatus::Portal);
  else
    EndPortal();
}
void MonsterAI::EnterPortal() {
  auto& path = *pathFinding.myPathMark;
  isPortalArrived_ = false;
  stateDuration = path.transferTime;
  portalStartTime_ = 0;
  float lasts = path.transferTime;
  if (path.portalType == PortalType::Invisible) SetInvisible(true);
  if (path.portalType == PortalType::Fly) actorAnim->PlayAniWithTime(AniType::ZhanDouDaiJi01, path.transferTime);
  if (path.portalType == PortalType::Jump) {  // the monster crouches first, and lands before the time is over
    actorAnim->PlayAniWithTime(AniType::TiaoYue01, path.transferTime);
    // With a transfer time of 9, the monster crouches until 2, flies for 3, lands at 5 and stays
    // in the state until 9.
    portalStartTime_ = path.transferTime * 2 / 9;
    lasts = path.transferTime * 3 / 9;
  }
  // The speed covers the whole distance within the flying part, not within the whole state.
  portalSpeed_ = path.GetPortalDistance() / lasts;
  // Applies to each portal type, unlike SetInvisible above. QuitPortal takes back both.
  BeInvisible(true, path.transferTime);
  UpdateHpSlider();
}
void MonsterAI::UpdatePortal() {
  // Arriving stops the movement but not the state, which lasts until the transfer time is over.
  if (!isPortalArrived_ && stateTimer >= portalStartTime_) {
    isPortalArrived_ = pathFinding.MoveToEndPortal(portalSpeed_);
    SetPosition(pathFinding.myPosition);
    LookTo(pathFinding.myPathMark->endPosVec3());
  }
  if (stateTimer >= stateDuration) ChangeState(ActorStatus::Move);
}
// Finishes the transfer through EndPortal, so the actor's position and progress are taken from the
// path again before it becomes visible.
void MonsterAI::QuitPortal() {
  EndPortal();
  SetInvisible(false);
  BeInvisible(false);
  UpdateHpSlider();
}
void MonsterAI::EndPortal() {
  pathFinding.MoveToEndPortal(0);
  StandOnPath();
}

// Fighting.
bool MonsterAI::CanAttack(ActorAIBase* targetActor) {
  // The null check has to come first, as the next test reads the target's position. Targets across
  // a road edge are refused even if the base class would accept them.
  return targetActor && !PathfindingCenter::IsCrossRoadEdge(Position(), targetActor->Position()) &&
         ActorAIBase::CanAttack(targetActor);
}
// Against a standing target of the hero camp, the monster asks for its own place around it, so
// that attackers spread out. A moving target, or one with no free place, is left to the base
// class.
bool MonsterAI::AttackOrAssault() {
  if (attackTarget->isCampHero && !attackTarget->IsMoving()) {
    auto size = static_cast<float>(actorInfo.colliderRadius);
    auto distance = static_cast<float>(attackTarget->actorInfo.colliderRadius + actorInfo.range);
    // The monster gives up its former place first, so that it doesn't count as occupied in the new
    // search.
    attackTarget->dataList.Remove(posingData);
    posingData = EnemyPositioning(attackTarget->dataList, attackTarget->Position(), Position(), size, distance);
    if (posingData) {
      nextStepPos = posingData->pos;
      ChangeState(ActorStatus::MovePos);
      return true;
    }
  }
  return ActorAIBase::AttackOrAssault();
}
void MonsterAI::EnterMovePos() { actorAnim->PlayAni(AniType::PaoBu01); }
void MonsterAI::UpdateMovePos() {
  // Once the target is lost, the monster gives up the reserved spot and goes back to its path.
  if (!CheckTargetAvailable(ASSAULT_MORE_RANGE)) return ChangeState(ActorStatus::AssaultBack);
  LookTo(nextStepPos);
  if (MoveTo(nextStepPos)) ChangeState(ActorStatus::Assault);
}
void MonsterAI::EnterAssault() { actorAnim->PlayAni(AniType::PaoBu01); }
// Attacking needs both range and direction. Within range but facing away, the monster turns on the
// spot; out of range it also walks.
void MonsterAI::UpdateAssault() {
  if (!CheckTargetAvailable(ASSAULT_MORE_RANGE)) return ChangeState(ActorStatus::AssaultBack);
  bool isInRange = IsTargetInAttackRange();
  if (isInRange && IsTargetInAttackDirection()) return ChangeState(ActorStatus::Attack);
  if (!isInRange) MoveTo(attackTarget->Position());
  LookTo(attackTarget->Position());
}
// A state that is left as soon as it is entered. A tempted monster stays in Idle, where UpdateIdle
// goes on searching, and doesn't return to its path.
void MonsterAI::EnterAssaultBack() {
  if (isTempted > 0) return ChangeState(ActorStatus::Idle);
  BackToMyPath();
  ChangeState(ActorStatus::Move);
}
// If a skill takes long to prepare, a bar shows the progress and a mark shows where it will hit. Until it is ready the skill can
// be interrupted.
void MonsterAI::CastSkill(AniType type, SkillManager& skill) {
  // A new cast is refused during a wind-up, because changing the state would cancel the skill
  // being prepared.
  if (!IsAlive(skill.Condition()) || CannotCastSkill() || preCastSkillTime_ > 0) return;
  skillAnimType = type;
  // EnterCastSkill reads skillAnimType, so that is set before. preCastSkillTime_ is set
  // afterwards, or QuitCastSkill of an earlier cast could take the new wind-up for an interrupted
  // one.
  ChangeState(ActorStatus::CastSkill);
  auto& first = skill.effects[0];
  int windUp = first ? first->GetPreCastTime() : 0;
  // The threshold is at least 1, so a wind-up of 0 returns here even if the constant is 0. That
  // also covers a missing first effect, which is dereferenced below.
  if (windUp < std::max(StaticDataCenter::GetConstVO()->battle.interruptCast, 1)) return;
  preCastSkillTime_ = StaticDataCenter::GetTime(windUp);
  float range = 0;
  if (auto* target = first->GetCastWarningTarget(range))
    castWarning_ = EffectController::PlayUntilStopped(CommonDefine::EFFECT_WARNING, target, EffectPlayType::RELEASE);
  // GetCastWarningTarget fills in the range, and the mark is made twice as wide: 300 gives a scale
  // of 600.
  if (castWarning_) castWarning_->SetLocalScale(range * 2);
}
void MonsterAI::EnterCastSkill() {
  castPart_ = actorAnim->HasAniABC(skillAnimType) ? 'a' : 0;
  if (castPart_)
    stateDuration = actorAnim->PlayAniABC(skillAnimType, castPart_);
  else
    PlayFor(skillAnimType);
}
void MonsterAI::UpdateCastSkill() {
  if (preCastSkillTime_ > 0) {
    if (stateTimer > preCastSkillTime_)
      EndPreCast();
    else
      HpSliderMgr::ShowCastSlider(Owner(), stateTimer / preCastSkillTime_, actorHeight,
                                  isBoss ? ESliderType::SliderBossCastSkill : ESliderType::SliderEnemyCastSkill);
  }
  // The cast goes on while the wind-up runs or the skill is still working. Part b repeats during
  // that time and is cut short when it ends, whereas part a plays to its end. With a of 1 s, b of
  // 1 s and a wind-up of 2.5 s, b starts at 1 and 2, and c follows just after 2.5 if the skill
  // isn't working any more.
  bool lasts = isCastingSkill || preCastSkillTime_ > 0;
  if (!IsStateOver() && (lasts || castPart_ != 'b')) return;
  if (castPart_ == 'a' || castPart_ == 'b') {
    castPart_ = lasts ? 'b' : 'c';
    // stateTimer keeps running across the parts, so each new end is counted from the present time.
    // A single animation repeats the same way, for at least 0.1 s, so that one without length
    // doesn't restart each frame.
    stateDuration = stateTimer + actorAnim->PlayAniABC(skillAnimType, castPart_);
  } else if (lasts)
    stateDuration = stateTimer + std::max(actorAnim->PlayAni(skillAnimType), 0.1f);
  else
    ActorAIBase::UpdateCastSkill();
}
// Shared by a completed and an interrupted wind-up. Setting the time to 0 tells QuitCastSkill that
// there is nothing left to cancel.
void MonsterAI::EndPreCast() {
  preCastSkillTime_ = 0;
  HpSliderMgr::HideCastSlider(Owner());
  if (castWarning_) castWarning_->Stop();
  castWarning_ = nullptr;
}
void MonsterAI::QuitCastSkill() {
  if (preCastSkillTime_ <= 0) return;
  if (skillAI) skillAI->Interrupt();
  BattleTipsMgr::ShowCastInterrupt(Position() + damageTipOffset);
  EndPreCast();
}

// Death.
void MonsterAI::ReportDie() { reportMonster->Died(static_cast<float>(Clock::GameTime() - birthTime)); }
void MonsterAI::EnterDie() {
  constexpr int seldom = 3000;
  bool other = actorAnim->HasAnim("SiWang02") && IsProbability(seldom);
  PlayFor(other ? AniType::SiWang02 : AniType::SiWang01);
  // Entering the state again replays the animation but not the effects, the boss's slow death or
  // the money below.
  if (std::exchange(hasFallen_, true)) return;
  EffectController::PlayEffect(enemyTemp->dieEffect, this, EffectPlayType::RELEASE);
  AudioMgr::PlaySound(enemyTemp->siwang);
  Clear();
  UpdateHpSlider();
  isBossPlayDieEffect_ = isBoss;
  if (isBoss) LevelManagerBattle::BossDieEffect(true);
  if (enemyTemp->killRes > 0) BattleInfo::ShowMoneyBall(GetPoint(EffectPoint::Tou)->WorldPosition(), enemyTemp->killRes);
}
// The flag pairs each BossDieEffect(true) with one BossDieEffect(false), whether the time runs out
// in UpdateDie or the state is left earlier.
void MonsterAI::EndSlowDeath() {
  if (isBossPlayDieEffect_) {
    isBossPlayDieEffect_ = false;
    LevelManagerBattle::BossDieEffect(false);
  }
}
void MonsterAI::UpdateDie() {
  if (stateTimer >= LevelManagerBattle::BOSS_DIE_SLOW_TIME) EndSlowDeath();
  if (stateTimer < stateDuration) return;
  LevelManagerBattle::EnemyKilled(*this);
  ChangeState(ActorStatus::Disappear);
  if (isBoss) LevelManagerBattle::BossDie(*this);
}
void MonsterAI::QuitDie() { EndSlowDeath(); }
void MonsterAI::UpdateDisappear() {
  // Fades evenly: after 0.5 s of a 2 s state the alpha is 0.75.
  SetAlpha(1 - stateTimer / stateDuration);
  if (!IsStateOver()) return;
  LevelManagerBattle::DestroyMonster(*this);
  // This check still receives the monster, so DestroyMonster has to leave the object readable
  // until the method returns.
  LevelManagerBattle::CheckEnemyDieWinLose(*this);
}

// Reaching the end point.
void MonsterAI::ReachEndPoint(EndPointAI& endPoint) {
  TDDebug::LogAI(Str(actorInfo.name, " ReachEndPoint"));
  // Drops the fight, so the end point is the only thing it still strikes.
  RemoveAttackTarget();
  endPoint_ = &endPoint;
  ChangeState(ActorStatus::ReachEnd);
}
void MonsterAI::EnterReachEnd() {
  PlayFor(AniType::GongJi01);
  // The blow lands on the first key frame, but no later than the animation's end. A key time of
  // 0.8 with an animation of 0.5 gives 0.5.
  endPointHitTime_ = std::min(stateDuration, keyTime[0]);
}
void MonsterAI::UpdateReachEnd() {
  if (!endPoint_) return MoveOver(nullptr);
  LookTo(endPoint_->Position());
  if (stateTimer >= endPointHitTime_) MoveOver(endPoint_);
}
void MonsterAI::QuitReachEnd() { endPoint_ = nullptr; }
void MonsterAI::MoveOver(EndPointAI* endPoint) {
  TDDebug::LogAI(Str(actorInfo.name, " Escape ", endPoint ? endPoint->Owner().name : ""));
  if (!endPoint) endPoint = LevelManagerBattle::FindClosestEndPoint(Position());
  // If PlayOnHurt returns false, WinLose takes over and the rest is skipped, so the monster
  // neither disappears nor is counted.
  if (endPoint && !endPoint->PlayOnHurt(-enemyTemp->damage)) return WinLose(true);
  if (enemyTemp->damage > 0) {
    EffectController::PlayEffectRelease(CommonDefine::EFFECT_ZHONGDIAN_LIGHTNING, Position());
    actorAnim->PlayAni(AniType::SiWang01);
  }
  ChangeState(ActorStatus::Disappear);
  Clear();
  UpdateHpSlider();
  // An escaped monster is counted here because it goes to Disappear without passing through Die
  // and EnemyKilled.
  if (LevelManagerBattle::instance) ++battleRun.enemyDiedNum;
}
void MonsterAI::EnterWin() { PlayFor(AniType::ZhanDouDaiJi01); }
void MonsterAI::UpdateWin() {
  if (IsStateOver()) ChangeState(ActorStatus::Win);
}

// The monster is carried by another one, and falls when its carrier dies.
void MonsterAI::EnterHang() { PlayFor(AniType::ZhanDouDaiJi01); }
void MonsterAI::UpdateHang() {
  if (summoner) {
    // Renewed each frame, so it doesn't run out during a long ride.
    BeInvisible(true, 10);
    auto head = GetPoint(EffectPoint::Tou)->WorldPosition() - Position();
    // Places the body so that its Tou point meets the carrier's Jiao point. If Tou is 150 above
    // the monster's position and Jiao is at height 500, the monster is put at 350.
    SetPosition(summoner->GetPoint(EffectPoint::Jiao)->WorldPosition() - head);
    Owner().rotation = summoner->Owner().rotation;
    if (!summoner->IsAvaliable()) HangOver();
    return;
  }
  constexpr float fallSpeed = 800;
  auto at = Position();
  if (at.y == 0) return ChangeState(ActorStatus::AttackIdle);  // the carrier walked on the ground, so there is nothing to fall
  // Stops at exactly 0, which the test above needs to end the state on the next frame. A fall from
  // 400 takes 0.5 s.
  at.y = std::max(at.y - fallSpeed * Clock::DeltaTime(), 0.f);
  SetPosition(at);
}
void MonsterAI::HangOver() {
  // Takes over the carrier's progress, so that the remaining distance is right where it drops.
  // This must happen before the carrier is forgotten.
  if (summoner) curPathDistance = summoner->curPathDistance;
  summoner = nullptr;
  // Above the path the state stays Hang, and UpdateHang lets the monster fall now that it has no
  // carrier. Anywhere else it dies.
  if (pathFinding.IsPointInPathArea(Position())) return BeInvisible(false);
  actorInfo.curHp = 0;
  ChangeState(ActorStatus::Die);
}
