/*
 * Chooses an actor's skills from the static tables, starts them on a player's order or a battle
 * event, and plays each part of a cast through its timed phases. The InitSkillData versions differ
 * mainly in where the skill ids come from, and a slot may stay null. A cast calls
 * StartSkillEffects first; sound and animation follow only if that succeeds. Play then takes one
 * SkillEffectAI through release, flight, placement and its repeated hits.
 */
#include "battle/skills/skill_ai.h"

#include "battle/actor/hero.h"
#include "battle/hud/bubbling.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/level/level_manager_battle.h"
#include "battle/skills/projectile.h"
#include "core/localization.h"
#include "show/effect_data.h"
#include "staticdata/battle/monsters.h"
#include "staticdata/shared/scene_objects.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"

COMPONENT(SkillAIBase, Component);
COMPONENT(SkillAIBoss, SkillAIBase);
COMPONENT(SkillAIHero, SkillAIBase);
COMPONENT(SkillAIPvpHero, SkillAIBase);
COMPONENT(SkillAIInteractive, SkillAIBase);

// The overriding versions call this first, because SetSkills and SetPassiveSkills dereference
// myActor.
void SkillAIBase::InitSkillData(ActorAIBase& actor) {
  myActor = &actor;
  skillCDSpeed = 1;
}
void SkillAIBase::SetSkills(int active, std::array<int, 3> passive) {
  skill1 = SkillManager::CreateSkill(*myActor, SkillType::Active, active);
  SetPassiveSkills(passive);
}
void SkillAIBase::SetPassiveSkills(std::array<int, 3> passive) {
  for (size_t i = 0; i < passive.size(); ++i)
    passiveSkills[i] = SkillManager::CreateSkill(*myActor, SkillType::Passive, passive[i]);
}
static void Preload(const SkillManager& skill, ActorAIBase* actor) {
  for (auto& effect : skill.effects)
    if (effect) EffectController::PreloadEffect(actor, effect->showEffectId, false);
}
void SkillAIBase::PreloadActiveEffect() {
  if (!myActor) return Log::Error("PreloadEffect Error: actor = null");
  if (!skill1) return;
  Preload(*skill1, myActor);
  for (int sound : {skill1->skillCtrlTemp->SoundID, skill1->skillCtrlTemp->hitSoundID}) AudioMgr::LoadSound(sound);
}
void SkillAIBase::PreloadPassiveEffect() {
  for (auto& passive : passiveSkills)
    if (passive) Preload(*passive, myActor);
}
void SkillAIBoss::InitSkillData(ActorAIBase& actor) {
  SkillAIBase::InitSkillData(actor);
  if (auto row = StaticDataCenter::GetMonsterTemplate(actor.actorInfo.myId))
    SetSkills(row->skill[0], {row->skill[1], row->skill[2], row->skill[3]});
}
void SkillAIHero::InitSkillData(ActorAIBase& actor) {
  SkillAIBase::InitSkillData(actor);
  auto* hero = dynamic_cast<HeroAI*>(&actor);
  auto row = StaticDataCenter::Get<HeroSkillTemplateVO>(actor.actorInfo.myId);
  if (!hero || !row) return;
  int active = HeroDataCenter::GetSkillIDByHeroLv(row->skill[0], hero->bean ? hero->bean->lv : 0);
  // A hero's active skill is created only here, so InitPassiveSkillData can run again without
  // replacing it or its cool-down.
  skill1 = SkillManager::CreateSkill(actor, SkillType::Active, active, battleRun.waveData.activeSkillCD);
  InitPassiveSkillData();
}
int SkillAIHero::getPveHeroLvUpSkill(int skillId) {
  auto skill = SkillTemplateVODataCenter::GetTemplateVO(skillId);
  return skill && skill->pveUpgradeSkillId != 0 ? skill->pveUpgradeSkillId : skillId;
}
// Passive skills depend on the hero's level. The first two also require that the hero has learned them.
void SkillAIHero::InitPassiveSkillData() {
  auto* hero = dynamic_cast<HeroAI*>(myActor.Get());
  auto row = hero ? StaticDataCenter::Get<HeroSkillTemplateVO>(hero->actorInfo.myId) : nullptr;
  if (!row) return;
  auto known = [&](size_t i) {
    int id = HeroDataCenter::GetSkillIDByHeroLv(row->skill[i], hero->bean ? hero->bean->lv : 0);
    // The check uses the id for the hero's level, before the raised version replaces it. The third
    // passive skill and heroes with a playerKey of 0 skip it.
    if (i < 3 && hero->playerKey != 0 && !hero->CanUseSkill(id)) return 0;
    return hero->isLevelUp ? getPveHeroLvUpSkill(id) : id;
  };
  SetPassiveSkills({known(1), known(2), known(3)});
}
// Heroes from other players' line-ups have no active skill here.
void SkillAIPvpHero::InitSkillData(ActorAIBase& actor) {
  SkillAIBase::InitSkillData(actor);
  auto row = StaticDataCenter::Get<HeroSkillTemplateVO>(actor.actorInfo.myId);
  // An id of 0 leaves the slot without a skill. Here all three passive skills need CanUseSkill,
  // and the hero's level doesn't change the ids.
  auto known = [&](size_t i) { return row && actor.CanUseSkill(row->skill[i]) ? row->skill[i] : 0; };
  SetSkills(0, {known(1), known(2), known(3)});
}
void SkillAIInteractive::InitSkillData(ActorAIBase& actor) {
  SkillAIBase::InitSkillData(actor);
  auto row = StaticDataCenter::Get<SceneInteractiveTemplateVO>(actor.actorInfo.myId);
  if (!row) return;
  bool isActive = row->triggerType == SceneInteractiveTriggerType::TriggerClick;
  SetSkills(isActive ? row->skillId : 0, {isActive ? 0 : row->skillId, 0, 0});
}

// The first skill that is playing ends the call, so those after it get no update in this frame:
// while passive 0 plays, passives 1 and 2 wait.
bool SkillAIBase::UpdateSkill() {
  if (skill1 && skill1->UpdateSkill(skillCDSpeed)) return true;
  for (auto& passive : passiveSkills)
    if (passive && passive->UpdateSkill(skillCDSpeed)) return true;
  return false;
}
SkillManager* SkillAIBase::GetPassiveSkill(int skillId) const {
  for (auto& passive : passiveSkills)
    if (passive && passive->skillTemp->skillId == skillId) return passive.get();
  return nullptr;
}

// Slots are tried in order, and the first passive skill that accepts the event decides the result.
// If its cast then fails, the later ones aren't asked.
bool SkillAIBase::CheckAndPlayPassiveTigger(SkillTriggerConditions event, int param) {
  if (skill1 && skill1->IsPlaying()) return false;
  // OnDie skips the IsAvaliable check, so that a dying actor can still react, but CannotCastSkill
  // blocks that event too.
  if ((event != SkillTriggerConditions::OnDie && !myActor->IsAvaliable()) || myActor->CannotCastSkill()) return false;
  for (auto& passive : passiveSkills) {
    if (!passive || !passive->CheckPassiveSkillTrigger(event, param)) continue;
    // Another passive skill may replace this one. Each can be triggered only once in a frame.
    if (CheckAndPlayPassiveTigger(SkillTriggerConditions::BeforeSkill, passive->skillTemp->skillId)) {
      // The replaced skill was triggered but not cast, so its cool-down is started here to count
      // it as used.
      passive->StartSkillCD();
      return true;
    }
    return PlayPassiveSkilll(*passive);
  }
  return false;
}
bool SkillAIBase::PlayPassiveSkilll(SkillManager& passive) {
  if (!passive.StartSkillEffects(myActor->Position())) return false;
  PlayEffectAudio(*passive.skillCtrlTemp);
  CheckAndPlayPassiveTigger(SkillTriggerConditions::OnCastSkill, passive.skillTemp->skillId);
  // A dead actor gets its CastSkill call only for an OnDie skill.
  if (passive.Condition() == SkillTriggerConditions::OnDie || myActor->IsAlive()) {
    int act = passive.skillTemp->actType;
    myActor->CastSkill(act == 3    ? AniType::JiNeng01
                       : act == 4  ? AniType::JiNeng02
                       : act == 10 ? AniType::GongJi01
                                   : AniType::DaiJi01,
                       passive);
  }
  return true;
}

bool SkillAIBase::CanActiveSkill() const {
  return skill1 && skill1->CanCast() && myActor->IsAvaliable() && !myActor->CannotCastSkill();
}
bool SkillAIBase::PlayHeroSkill(glm::vec3 pos) {
  if (!CanActiveSkill()) return false;
  auto& first = skill1->effects[0];
  bool crossesScreen = first && first->skillTargetTemp && first->skillTargetTemp->castRange == SkillRangeType::ThroughScreen;
  // Across the screen, pos.y is a height on the screen, which CheckInRange compares with the
  // target's, so it must be kept. Otherwise pos is a place on the ground.
  if (!crossesScreen) pos.y = 0;
  myActor->TurnTowards(crossesScreen ? glm::vec3(0, 0, -1) : pos - myActor->Position());
  myActor->RemoveAttackTarget();
  if (!PlayActiveSkill(pos)) return false;
  if (auto* hero = dynamic_cast<HeroAI*>(myActor.Get()))
    BubblingMgr::StartShowBubbling(BubbleDialogueOpenEvent::PlaySkill, Main::waveID, hero->heroTemp->heroID);
  return true;
}
bool SkillAIBase::PlayHeroSkillDir(glm::vec3 dir) {
  if (!CanActiveSkill()) return false;
  myActor->TurnTowards(dir);
  myActor->RemoveAttackTarget();
  return PlayActiveSkillDir(dir);
}
// Only the direction counts: the skill is aimed one unit ahead of the actor. dir must not be zero,
// as normalizing divides by its length.
bool SkillAIBase::PlayActiveSkillDir(glm::vec3 dir) { return PlayActiveSkill(myActor->Position() + glm::normalize(dir)); }
// Dereferences skill1 unchecked, so CanActiveSkill must have passed before. Passive skills are
// interrupted only after a successful start; a failed cast leaves them playing.
bool SkillAIBase::PlayActiveSkill(glm::vec3 pos) {
  if (!skill1->StartSkillEffects(pos)) return false;
  InterruptPassive();
  if (auto& name = skill1->skillTemp->nameId; !name.empty())
    UIBattleDynamicPanel::ShowSkillName(*myActor, NorvikLocalization::Get(name));
  PlayEffectAudio(*skill1->skillCtrlTemp);
  myActor->CastSkill(AniType::JiNeng01, *skill1);
  return true;
}
void SkillAIBase::Interrupt() {
  if (skill1) skill1->Interrupt();
  InterruptPassive();
}
void SkillAIBase::InterruptPassive() {
  for (auto& passive : passiveSkills)
    if (passive) passive->Interrupt();
}
// flyTimeSound is in milliseconds: 250 delays the sound by 0.25 seconds, and 0 or less plays it at
// once.
void SkillAIBase::PlayEffectAudio(const SkillControlTemplateVO& control) {
  if (control.flyTimeSound < 1)
    AudioMgr::PlaySound(control.SoundID);
  else
    PlayLater(control.SoundID, static_cast<float>(control.flyTimeSound) / 1000);
}
Routine SkillAIBase::PlayLater(int soundId, float seconds) {
  co_await Seconds(seconds);
  AudioMgr::PlaySound(soundId);
}

// If the skill is interrupted or cast again, this cast ends at its next step; projectiles in flight go on. The time of each phase
// is calculated from the start, so delays don't add up.
Routine SkillAIBase::Play(Ptr<SkillEffectAI> effect) {
  auto seen = EffectTemplateVODataCenter::GetTemplateVO(effect->showEffectId);
  auto& control = *effect->skillCtrlTemp;
  auto special = effect->skillTargetTemp->specialEffect;
  // isPlaying alone isn't enough, since a second cast sets it again. If this cast is number 4 and
  // the next makes casts 5, the older routine stops. ActiveSkillEffect must therefore run before
  // Play.
  auto goesOn = [effect, cast = effect->casts] { return effect->isPlaying && effect->casts == cast; };
  double due = myActor->OwnTime();
  // Each phase adds its length to due, not to the present time. Lengths of 0.2, 0.3 and 0.1
  // seconds end at 0.2, 0.5 and 0.6, even if the routine wakes late in between.
  auto after = [&](int time) { return Until(myActor->At(due += StaticDataCenter::GetTime(time))); };
  auto has = [&](std::string EffectTemplateVO::*picture, int time) { return seen && !((*seen).*picture).empty() && time >= 0; };
  if (has(&EffectTemplateVO::release, control.releaseTime)) {
    co_await after(control.releaseTime);
    if (!goesOn()) co_return;
    effect->ShowRelease(*seen);
  }
  if (has(&EffectTemplateVO::flight, control.flyTime)) {
    co_await after(control.flyTime);
    if (!goesOn()) co_return;
    // The projectile is launched while this lambda is built. An empty handle counts as landed, so
    // a projectile that is gone can't hold up the skill forever.
    std::function<bool()> hasLanded = [flying = Handle(AttackAIBase::ShootSkill(effect))] {
      return !flying || !flying->isRunning;
    };
    // The projectiles of these skills deal the damage themselves.
    using enum SkillSpecialEffect;
    if (special == Bounce || special == ChainLightning || special == MultiShot || special == Penetrate || special == Ground) {
      // ProcessSkillEffect, which otherwise counts the effect, isn't reached on this path.
      ++effect->report->effectCount;
      effect->SkillEffectOver();
      co_return;
    }
    // Waiting for the landing leaves due unchanged. If the flight takes 1 second and the next
    // delay is 0.3, that delay is already over on landing.
    if (special == None) co_await Until(hasLanded);
  }
  if (has(&EffectTemplateVO::placement, control.placeTime)) {
    co_await after(control.placeTime);
    if (!goesOn()) co_return;
    if (effect->canPlayShow) effect->ShowPlacement();
  }
  co_await after(effect->startDelay);
  // An amount of 3 with a duration of 500 hits at 0, 500 and 1000 after startDelay; an amount of 0
  // or 1 hits once. No wait follows the last hit.
  for (int hits = 1; goesOn(); ++hits) {
    effect->ProcessSkillEffect();
    if (hits >= effect->skillEffectTemp->amount) break;
    co_await after(effect->skillEffectTemp->duration);
  }
  // An older routine must not end the cast that replaced it.
  if (goesOn()) effect->SkillEffectOver();
}
