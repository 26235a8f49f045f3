/*
 * Drives a hero on his post: it builds his attributes from the template row, the server's bean and
 * the skin, then runs him through Enter, Update and Quit methods for each state. Idle looks for
 * enemies, AttackOrAssault chooses between striking and approaching, and AssaultBack returns him
 * to Home(). After death he passes through Grave to Disappear, or EnterReborn sets up the same
 * object again. InitAtt fixes towerPos, from which the movement limits are measured, so it has to
 * run before orders are given.
 */
#include "battle/actor/hero.h"

#include "battle/hud/battle_tips.h"
#include "battle/hud/bubbling.h"
#include "battle/hud/draw_circle.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/level/input_manager.h"
#include "battle/level/level_manager_battle.h"
#include "battle/level/level_tower_hero.h"
#include "battle/level/tower.h"
#include "battle/path/ground.h"
#include "battle/path/pathfinding_center.h"
#include "battle/skills/skill.h"
#include "core/common_define.h"
#include "core/localization.h"
#include "core/notices.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "hero/hero_attributes.h"
#include "scene/level_info.h"
#include "show/display_model_manager.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"
#include "ui/overlay.h"

COMPONENT(HeroAI, Component, OnMouseClickEvent);

void HeroAI::Init(int64_t roleKey, int heroId, int64_t key) {
  playerKey = roleKey;
  heroKey = key;
  // InitData must come first: it chooses the skin and may replace heroKey by the bean's key, and
  // both are read below.
  InitData(heroId);
  SetArtifactLoadInfo(HeroModelView::heldBy(heroKey));
  LoadActorAsset(skinTemp ? skinTemp->model : heroTemp->model);
}
void HeroAI::InitData(int actorId) {
  ActorAIBase::InitData(actorId);
  heroTemp = StaticDataCenter::Get<HeroTemplateVO>(actorId);
  // A hero without a skill row points to this shared empty one, so later reads of heroSkillTemp
  // need no null check.
  static const HeroSkillTemplateVO noSkills;
  heroSkillTemp = StaticDataCenter::Get<HeroSkillTemplateVO>(actorId);
  if (!heroSkillTemp) heroSkillTemp = &noSkills;
  // A revival comes through here too, so a revived hero starts unraised.
  isLevelUp = false;
  reportHero = WaveRecord::GetHero(playerKey, actorId);
  report = reportHero->reportActor;
  BuildActorInfo();
  buffManager.InitBuffMgr(*this);
  skillAI = Owner().GetOrAdd<SkillAIHero>();
  skillAI->InitSkillData(*this);
}

// Template values are set first, then the server's bean fills in the fighting values, and the skin
// overrides the size. Without a bean the hero keeps the template part and an error is logged.
void HeroAI::BuildActorInfo() {
  auto& row = *heroTemp;
  actorInfo = {.name = NorvikLocalization::Get(row.nameType),
               .myId = row.heroID,
               .myKey = heroKey,
               .colliderRadius = row.colliderRadius,
               .moveSpeed = static_cast<float>(row.moveSpeed),
               .camp = CampType::Hero,
               .taunt = row.taunt,
               .tauntPriority = row.tauntPriority,
               .range = row.range,
               .mobile = row.mobile,
               .warning = row.warning,
               .blockValue = row.blockValue};
  SetType(static_cast<int>(row.heroType), TargetBoth);
  // A melee hero needs a warning range beyond his attack range, or there would be no enemy to walk
  // to. A ranged hero doesn't approach, so noticing enemies beyond his attack range would be
  // useless.
  if (isMelee && row.range >= row.warning)
    Log::Error(Str("Melee Hero(", actorInfo.name, ") Warning Range <= Attack Range, HeroID=", row.heroID));
  if (!isMelee && row.range < row.warning)
    Log::Error(Str("Range Hero(", actorInfo.name, ") Warning Range > Attack Range, HeroID=", row.heroID));
  for (size_t i = 0; i < keyTime.size(); ++i) {
    keyTime[i] = StaticDataCenter::GetFrameTime(heroSkillTemp->keyFrame[i]);
    attackEffect[i] = heroSkillTemp->attackEffects[i];
  }
  soundAttack = heroSkillTemp->gongji;

  auto* entered = LevelTowerHero::FindHero(playerKey, heroKey);
  if (entered && !entered->heroName.empty()) actorInfo.name = entered->heroName;
  // The health left from another post is taken out of the record, so it counts once. With 300 left
  // of 1000 he starts at 300; the next rebuild, such as a revival, finds 0 and gives him the full
  // 1000.
  int64_t hpLeft = entered ? std::exchange(entered->hpLeft, 0) : 0;
  bean = entered ? entered->heroBean : LevelManagerBattle::FindHero(playerKey, heroKey, row.heroID);
  if (bean) {
    // The bean's key wins over the one passed in, and both copies must stay equal, since lookups
    // by key read actorInfo.myKey.
    heroKey = actorInfo.myKey = bean->key;
    actorInfo.maxHp = bean->hp;
    actorInfo.curHp = hpLeft > 0 ? std::min(hpLeft, actorInfo.maxHp) : actorInfo.maxHp;
    actorInfo.attack = LevelManagerBattle::HeroAttack(*bean);
    actorInfo.attackCd = StaticDataCenter::GetTime(bean->attackSpeed);
    actorInfo.armor = bean->armor;
    actorInfo.magicResistance = bean->magicResistance;
    actorInfo.hit = bean->hit;
    actorInfo.dodge = bean->dodge;
    actorInfo.crit = bean->crit;
    actorInfo.critDamage = bean->critDamage;
    actorInfo.tenacity = bean->tenacity;
    actorInfo.block = bean->block;
    actorInfo.norvik = bean->norvik;
    actorInfo.realDamage = bean->realDamage;
    actorInfo.realAvoid = bean->realAvoid;
    skinTemp = HeroDataCenter::GetSkinTemplateVOBySkinList(bean->skinList);
  } else {
    Log::Error(Str("BuildActorInfo has no HeroServerData for playerKey= ", playerKey, " heroID=", row.heroID));
  }
  int scale = skinTemp ? skinTemp->scale : row.scale, high = skinTemp ? skinTemp->high : row.high;
  if (skinTemp) actorInfo.colliderRadius = skinTemp->colliderRadius;
  // Scale is in ten-thousandths and 0 means unscaled. For example, 12000 gives 1.2, and a height
  // of 200 then becomes 240.
  modelScale = static_cast<float>(scale ? scale : 10000) / 10000;
  actorHeight = modelScale * static_cast<float>(high);
  actorSize = static_cast<float>(actorInfo.colliderRadius);
  // This copy must come last, because LevelUp and the buffs start from the values stored in it.
  actorInfoBackUp = actorInfo;
}

void HeroAI::InitAtt() {
  readyEffect_ = nullptr;
  // A revived hero is the same object and keeps his post, guard place and direction from before.
  if (!isReborn) {
    towerCtrl = Owner().Parent() ? Owner().Parent()->Get<TowerCtrl>() : nullptr;
    towerPos = guardPosition = towerCtrl ? towerCtrl->Owner().WorldPosition() : Position();
    if (towerCtrl) {
      // It may have been saved on another field, since the waves of a level can have different ones. Then no way may lead there.
      auto kept = towerCtrl->LoadGuardPos();
      CheckPointInMoveRange(kept, true);
      std::vector<glm::vec3> way;
      // Only the result matters here; the way itself is thrown away. If the kept place can't be
      // reached from the post, the tower's own guard point is used.
      bool isReached = PathfindingCenter::CalculatePath(towerPos, kept, way) == EmPathfindingError::success;
      SetGuardPosition(isReached ? kept : towerCtrl->GuardPoint());
      auto ahead = guardPosition - towerPos;
      if (ahead.x != 0 && ahead.z != 0) guardAngle = glm::degrees(std::atan2(ahead.x, ahead.z));
    }
    if (playerKey == 0) LevelUp();
  }
  TurnTowards({0, 0, -1});
  ActorAIBase::InitAtt();
  UpdateHpSlider();  // he may have been wounded on another post
  // A hero who is set up after the end takes the pose for the result and skips his birth.
  if (LevelManagerBattle::IsEnd()) return WinLose(battleRun.isBattleWin);
  // In this state he is sent to his place without the birth effect, the bubble or StartBattle.
  if (LevelManagerBattle::Is(EBattleState::ANIMATION)) return StartBorn();
  if (!LevelManagerBattle::IsFormationOrFighting()) return;
  StartBorn();
  EffectController::PlayEffect(CommonDefine::EFFECT_HERO_BIRTH, this, EffectPlayType::RELEASE);
  if (LevelManagerBattle::IsFighting()) StartBattle();
  BubblingMgr::CheckTimeShowBubbling(*this, heroTemp->bubbleGroupID);
}
void HeroAI::StartBorn() {
  // SetAssemblePos does the actual sending, inside the condition. It returns false for ranged
  // heroes, so isMelee is tested first to keep them out of the error log.
  if (isMelee && !SetAssemblePos(guardPosition, true) && towerCtrl)
    Log::Error(Str("Wave:", Main::waveID, " Tower:", towerCtrl->towerID, " guardPosition is illegal: ", guardPosition.x, ", ",
                   guardPosition.z));
  reportHero->towerIndex = static_cast<int16_t>(towerCtrl ? towerCtrl->towerID : -1);
}
// A melee hero may still be walking to his place, so his state is left alone; only a ranged hero
// is put into Idle.
void HeroAI::StartBattle() {
  if (!isMelee) {
    ChangeState(ActorStatus::Idle);
    FaceToAngle(guardAngle);
  }
  Fire(SkillTriggerConditions::Always);
}
// Clearing the handle matters as much as stopping: StepFrame starts a new glow only while the
// handle is empty.
static void End(Handle<EffectData>& effect) {
  if (effect) effect->Stop();
  effect = nullptr;
}
// The hero glows while the active skill is ready.
void HeroAI::StepFrame() {
  constexpr int skillReady = 30;
  ActorAIBase::StepFrame();
  auto* skill = skillAI ? skillAI->skill1.get() : nullptr;
  bool isReady = skill && skill->CDTime <= 0 && canUpdate && IsAlive() && LevelManagerBattle::IsFighting();
  if (isReady && !readyEffect_) readyEffect_ = EffectController::PlayUntilStopped(skillReady, this, EffectPlayType::RELEASE);
  if (!isReady) End(readyEffect_);
  // These effects are moved to the hero's position in each frame, so that they follow him when he
  // walks.
  for (auto* effect : {&readyEffect_, &selectEffect_})
    if (*effect) (*effect)->Owner().SetWorldPosition(Position());
}

void HeroAI::Clear() {
  // The hero may be sold while his great skill is shown, and the other actors must go on.
  if (isInSkillCastScreenEffect_) EndScreenEffect();
  StopEffects();
  UIBattleDynamicPanel::HideHeroSkillIcon(*this);
  ActorAIBase::Clear();
}
void HeroAI::StopEffects() {
  for (auto* effect : {&readyEffect_, &selectEffect_, &graveEffect_}) End(*effect);
}

// Raising and selling the hero.
int HeroAI::GetLevelUpRes(size_t lv) const { return lv < heroTemp->lvupRes.size() ? heroTemp->lvupRes[lv] : 0; }
bool HeroAI::HasResToLevelUp() const { return !isLevelUp && battleRun.heroRes >= GetLevelUpRes(0); }
// The share is in ten-thousandths: at 8000, a build price of 150 returns 120. Outside the fight
// the full price comes back. The price of raising is added with the same share, and each part is
// rounded down by itself.
int HeroAI::GetHeroSellGold() const {
  constexpr int all = 10000;
  int share = LevelManagerBattle::IsFighting() ? StaticDataCenter::GetConstVO()->battle.battleSellPercent : all;
  auto back = [&](int64_t price) { return static_cast<int>(price * share / all); };
  return back(heroTemp->buildRes) + (isLevelUp ? back(GetLevelUpRes(0)) : 0);
}
// Takes no resource itself, so a caller that wants payment has to collect it. A second call
// changes nothing.
void HeroAI::LevelUp() {
  if (isLevelUp) return;
  isLevelUp = true;
  auto& constants = *StaticDataCenter::GetConstVO();
  auto raise = [&](int ActorInfo::*value, int over) {  // changes the basic attributes, from which buffs calculate
    // The product is formed in 64 bits, since attack times the factor could overflow an int. If
    // chance is 10000, a factor of 15000 turns 200 into 300.
    actorInfoBackUp.*value = static_cast<int>(int64_t{actorInfoBackUp.*value} * over / constants.chance);
    actorInfo.*value = actorInfoBackUp.*value;
  };
  raise(&ActorInfo::attack, constants.battle.artifactenhanceitemid);
  raise(&ActorInfo::range, constants.battle.standbyApplication01);
  raise(&ActorInfo::warning, constants.battle.standbyApplication01);
  // Must follow the raises: it calculates the buffed values anew from the changed basic ones.
  buffManager.RecountAttributes();
  if (skillAI) {
    skillAI->InitPassiveSkillData();
    skillAI->PreloadPassiveEffect();
  }
  Fire(SkillTriggerConditions::Always);
  // An open ring is adjusted to the new range. The ring of a melee hero shows his mobile range,
  // which raising doesn't change.
  if (!isMelee) DrawCircle::ResetTowerCircleRange(circleId_, static_cast<float>(actorInfo.range));
  ++battleRun.report.upLvNum;
}

// The place that the hero guards.
void HeroAI::SetGuardPosition(glm::vec3 pos) {
  // With force the place is pulled into range and never refused, so the result can be ignored.
  CheckPointInMoveRange(pos, true);
  guardPosition = pos;
}
// Moves the place into the hero's range. A place chosen by the player may lie slightly outside; if it is too far away the result
// is false.
bool HeroAI::CheckPointInMoveRange(glm::vec3& pos, bool force) const {
  constexpr float tolerance = 100;
  auto reach = static_cast<float>(heroTemp->mobile);
  float distance = std::sqrt(Ground::Distance2(pos, towerPos));
  if (distance <= reach) return true;
  // The place is moved even when the answer is false. With a reach of 300, a point 360 away is
  // pulled to 300 and accepted, while one 450 away is pulled to 300 too but refused unless forced.
  // The distance can't be 0 here, since it is above the reach.
  pos = towerPos + (pos - towerPos) * (reach / distance);
  return force || distance <= reach + tolerance;
}
// Nothing is stored until both checks have passed, so a refused order leaves the old way and guard
// place as they were. Ranged heroes are refused without a tip.
bool HeroAI::SetAssemblePos(glm::vec3 newGuardPos, bool force) {
  if (!isMelee) return false;
  newGuardPos.y = 0;
  const char* refusal = nullptr;
  std::vector<glm::vec3> way;
  if (!CheckPointInMoveRange(newGuardPos, force))
    refusal = "Battle_Error3";
  else if (PathfindingCenter::CalculatePath(Position(), newGuardPos, way) != EmPathfindingError::success)
    refusal = "Battle_Error2";
  if (refusal) {
    Tip(refusal);
    return false;
  }
  pathFindingList_ = std::move(way);
  guardPosition = newGuardPos;
  if (!force) AudioMgr::PlaySound(heroSkillTemp->yidong);
  // A hero who is unavailable, dizzy or showing his great skill keeps his state; the new way and
  // guard place are stored all the same.
  if ((IsAvaliable() || !isInited) && !isInSkillCastScreenEffect_ && isDizziness <= 0) ChangeState(ActorStatus::Move);
  return true;
}
// The distance is squared, so 100 means within 10 units of home.
bool HeroAI::InGuardPosition() const { return Ground::Distance2(Position(), Home()) <= 100; }
// Returns true once no points are left. The frame that reaches the last point still returns false,
// and the next one ends the move. Dizziness also returns false, so that the move is paused and not
// finished.
bool HeroAI::MoveByPathFinding() {
  if (isDizziness > 0) return false;
  if (!isMelee || pathFindingList_.empty()) return true;
  LookTo(pathFindingList_.front());
  if (MoveTo(pathFindingList_.front())) pathFindingList_.erase(pathFindingList_.begin());
  return false;
}

// Fighting.
bool HeroAI::CanAttack(ActorAIBase* targetActor) {
  // The limit for melee heroes is measured from the post and not from where they stand, so an
  // enemy can't lure them further and further away.
  return targetActor && (!isMelee || IsTargetInMobileRange(*targetActor, towerPos)) && ActorAIBase::CanAttack(targetActor);
}
// Expects attackTarget to be set. False means that neither a strike nor an approach was possible
// and the target was dropped.
bool HeroAI::AttackOrAssault() {
  if (CanStrike()) {
    ChangeState(ActorStatus::Attack);
    return true;
  }
  if (IsTargetInAlertRange(*attackTarget, 0)) {
    bool canReach = !isMelee;
    if (isMelee && IsTargetInMobileRange(*attackTarget, towerPos)) {
      std::vector<glm::vec3> way;
      // The way only shows whether the target can be reached; UpdateAssault then heads straight
      // for the target's current position.
      auto error = PathfindingCenter::CalculatePath(Position(), attackTarget->Position(), way);
      canReach = error == EmPathfindingError::success;
      auto busy = attackTarget->curState;
      bool isMonster = attackTarget->actorInfo.camp == CampType::Enemy;  // a tempted hero's targets are heroes
      if (error == EmPathfindingError::failed_outOfRoad && isMonster &&
          (busy == ActorStatus::Idle || busy == ActorStatus::Attack)) {
        TDDebug::LogAI("err == EmPathfindingError.failed_outOfRoad");
        // canReach stays false, so the hero lets this target go for now.
        attackTarget->ChangeState(ActorStatus::MovePos);  // sends the monster back to the road
      }
    }
    if (canReach) {
      ChangeState(ActorStatus::Assault);
      return true;
    }
  }
  RemoveAttackTarget();
  return false;
}
// Ranged heroes shoot only from their post. If one was pulled or pushed away, he returns first.
void HeroAI::NextAttack() {
  if (!isMelee && !InGuardPosition()) return ChangeState(ActorStatus::AssaultBack);
  // The current target comes first, then the way home, and a new enemy is sought only at home. If
  // LookingForEnemy succeeds, no state is set here.
  if (CheckTargetAvailable(ASSAULT_MORE_RANGE))
    ChangeState(CanStrike() ? ActorStatus::Attack : ActorStatus::Assault);
  else if (!InGuardPosition())
    ChangeState(ActorStatus::AssaultBack);
  else if (!LookingForEnemy())
    ChangeState(ActorStatus::Idle);
}
void HeroAI::UpdateBorn() {
  if (stateTimer >= stateDuration) ChangeState(ActorStatus::Idle);
}
void HeroAI::EnterIdle() {
  if (!LevelManagerBattle::IsFighting()) FaceToCamera();
  actorAnim->PlayAni(AniType::ZhanDouDaiJi01);
}
void HeroAI::UpdateIdle() {
  // isInvisible is a count; an invisible hero doesn't start fights by himself.
  if (isInvisible <= 0) LookingForEnemy();
}
void HeroAI::EnterMove() {
  actorAnim->PlayAni(AniType::PaoBu01);
  // A walking hero can't be held in melee, so his attackers are released. QuitMove has to allow it
  // again, however the move ends.
  isMeleeCanLock = false;
  RemoveMeleeAttacker();
}
void HeroAI::UpdateMove() {
  if (!MoveByPathFinding()) return;
  if (towerCtrl) towerCtrl->HideHeroFlagDelay();
  ChangeState(ActorStatus::Idle);
}
void HeroAI::QuitMove() { isMeleeCanLock = true; }
void HeroAI::EnterAssault() { actorAnim->PlayAni(AniType::PaoBu01); }
void HeroAI::UpdateAssault() {
  if (CheckTargetAvailable(ASSAULT_MORE_RANGE)) {
    bool isInRange = IsTargetInAttackRange();
    // A melee hero chases until the target leaves the area around his post. A ranged hero gives up
    // as soon as it is out of attack range, so in this state he merely turns towards it.
    bool gaveUp = isMelee ? !IsTargetInMobileRange(*attackTarget, towerPos) : !isInRange;
    if (gaveUp)
      RemoveAttackTarget();
    else if (isInRange && IsTargetInAttackDirection())
      return ChangeState(ActorStatus::Attack);
    else {
      LookTo(attackTarget->Position());
      if (!isInRange) MoveTo(attackTarget->Position());
    }
  }
  // Reached without a target when it was just given up or was no longer available. A ranged hero
  // already at his post needs no way back.
  if (!attackTarget) ChangeState(isMelee || !InGuardPosition() ? ActorStatus::AssaultBack : ActorStatus::Idle);
}
void HeroAI::EnterAssaultBack() { actorAnim->PlayAni(AniType::PaoBu01); }
void HeroAI::UpdateAssaultBack() {
  // MoveTo returns true on arrival, and only then does he look for enemies again.
  if (!MoveTo(Home()))
    LookTo(Home());
  else if (!LookingForEnemy())
    ChangeState(ActorStatus::Idle);
}

// Casting skills.
bool HeroAI::CanUseSkill(int skillId) {
  // Only skills in the server's list for this hero count, so without a bean he can use none.
  return skillId != 0 && bean && std::any_of(bean->heroSkillList.begin(), bean->heroSkillList.end(), [&](auto& skill) {
           return skill.skillId == skillId;
         });
}
void HeroAI::CastSkill(AniType type, SkillManager& skill) {
  if (!IsAlive(skill.Condition())) return;
  // While a great skill is shown, all others stand still. An actor hit by it must not start another great skill.
  bool isAnothers = battleRun.inCastSkillScreenEffect && !isInSkillCastScreenEffect_;
  // JiNeng01 normally darkens the screen. While another hero's great skill is shown it is cast
  // like an ordinary skill, without stopping the battle again.
  if (type != AniType::JiNeng01 || isAnothers) {
    if (IsInCastSkillState()) return;
    skillAnimType = type;
    return ChangeState(ActorStatus::CastSkill);
  }
  blackScreenTime_ = StaticDataCenter::GetTime(skill.skillCtrlTemp->blackTime);
  // The animation must be chosen before the change of state, because EnterCastSkill plays it.
  skillAnimType = type;
  ChangeState(ActorStatus::CastSkill);
  // Set after the change of state: if he was casting already, QuitCastSkill would otherwise see
  // the flag and end the new display at once.
  isInSkillCastScreenEffect_ = true;
  auto* burst = EffectController::PlayEffectRelease(CommonDefine::EFFECT_PVE_BAOQI, Position());
  LevelManagerBattle::instance->CastSkillScreenEffects(*this, true);
  if (burst) LevelManagerBattle::instance->SetCastSkillEffects(burst->Owner());
}
void HeroAI::EnterCastSkill() {
  PlayFor(skillAnimType);
  if (skillAnimType == AniType::JiNeng01) AudioMgr::PlaySound(heroSkillTemp->jineng);
}
void HeroAI::UpdateCastSkill() {
  if (CheckTargetAvailable(ATTACK_MORE_RANGE)) LookTo(attackTarget->Position());
  // While the screen is dark only its own time is checked. The ordinary update takes over once
  // EndScreenEffect has cleared the flag.
  if (!isInSkillCastScreenEffect_)
    ActorAIBase::UpdateCastSkill();
  else if (stateTimer > blackScreenTime_)
    EndScreenEffect();
}
// If he is torn out of the cast, for example by death, the display must end here, or the others
// would go on standing still.
void HeroAI::QuitCastSkill() {
  if (isInSkillCastScreenEffect_) EndScreenEffect();
}
void HeroAI::EndScreenEffect() {
  skillAnimType = AniType::None;
  isInSkillCastScreenEffect_ = false;
  LevelManagerBattle::instance->CastSkillScreenEffects(*this, false);
}

// Death. A flame moves back to the post; until it arrives the hero can be revived.
void HeroAI::EnterDie() {
  PlayFor(AniType::SiWang01);
  AudioMgr::PlaySound(heroSkillTemp->siwang);
  BeTempted(0);  // returns the hero to his own side, where a revival looks for him
  Clear();
  // Dying puts the active skill on cooldown, so a quick death and revival doesn't give it for
  // free.
  if (skillAI && skillAI->skill1) skillAI->skill1->StartSkillCD();
  if (towerCtrl) towerCtrl->HideHeroFlagDelay();
}
void HeroAI::UpdateDie() {
  if (IsStateOver()) ChangeState(ActorStatus::Grave);
}
void HeroAI::EnterGrave() {
  HideActorObject();
  fireAt_ = Position();
  graveEffect_ = EffectController::PlayUntilStopped(CommonDefine::EFFECT_GRAVEFIRE, fireAt_);
  EffectController::PlayEffect(CommonDefine::EFFECT_HERO_DEATH, this, EffectPlayType::RELEASE);
}
void HeroAI::UpdateGrave() {
  constexpr float speed = 200;
  auto way = towerPos - fireAt_;
  float left = glm::length(way), step = speed * Clock::DeltaTime();
  // At speed 200 a frame of 0.05 s is a step of 10; with 40 left the flame covers a quarter of the
  // way. Requiring more than one step also keeps the division away from zero. If the effect is
  // gone, the time for a revival ends at once.
  if (graveEffect_ && left > step) {
    fireAt_ += way * (step / left);
    return graveEffect_->Owner().SetWorldPosition(fireAt_);
  }
  ChangeState(ActorStatus::Disappear);
  HeroDieOutTower();
}
void HeroAI::QuitGrave() {
  // Set on each way out of the grave. For a revival it has to be true before EnterReborn, since
  // InitAtt then keeps the post and guard place.
  isReborn = true;
  StopEffects();
}
void HeroAI::HeroDieOutTower() {
  if (towerCtrl && LevelManagerBattle::IsFighting()) LevelTowerHero::HeroOut(*towerCtrl);
}
// The model is unchanged as a rule, so LoadActorAsset just shows the hidden one again and runs
// InitAtt. Idle is set afterwards and replaces whatever state that left.
void HeroAI::EnterReborn() {
  Init(playerKey, actorInfo.myId, heroKey);
  ChangeState(ActorStatus::Idle);
}

// Shows the range of the selected hero. Melee heroes, who can leave their post, also get a ring of their own.
void HeroAI::ShowSelect() {
  auto* field = &LevelManagerBattle::instance->levelInfo()->Owner();
  // The melee ring shows how far the guard place may be moved, the other one how far the hero
  // shoots.
  circleId_ = isMelee ? DrawCircle::DrawTowerCircleMelee(field, static_cast<float>(heroTemp->mobile), towerPos)
                      : DrawCircle::DrawTowerCircle(field, static_cast<float>(actorInfo.range), towerPos);
  End(selectEffect_);
  if (isMelee && IsAlive())
    selectEffect_ = EffectController::PlayUntilStopped(CommonDefine::EFFECT_MELEE_HERO_SELECT, this, EffectPlayType::RELEASE);
}
void HeroAI::HideSelect() {
  // The id is reset to 0, so a later LevelUp doesn't address a ring that is already hidden.
  DrawCircle::HideTowerCircle(std::exchange(circleId_, 0));
  End(selectEffect_);
}
void HeroAI::OnMouseClickEvent() {
  if (towerCtrl) InputManager::ClickTower(&towerCtrl->Owner());
}
