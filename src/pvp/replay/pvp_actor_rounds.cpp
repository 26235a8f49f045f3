// What a hero does in a round.
#include "battle/scene/camera_shake.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "hero/hero_skills.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_panel.h"
#include "pvp/replay/pvp_projectile.h"
#include "scene/game_state.h"
#include "show/effect_data.h"
#include "staticdata/battle/buffs.h"
#include "staticdata/static_data_center.h"
#include "ui/audio_mgr.h"

using enum PVPRoundInfo::Flag;

// parts includes the share taken now and must be at least 1. Damage of -100 over 3 hits gives -33,
// then -67 / 2 = -33, then the remaining -34, so the shares add up to the whole.
PvpActorAI::Change PvpActorAI::Change::Take(int64_t parts) {
  Change part{damage / parts, cure / parts};
  damage -= part.damage;
  cure -= part.cure;
  return part;
}

// The first round of a record tells with what health both heroes begin.
void PvpActorAI::InitRound(const PVPRoundInfo& round) {
  TakeRound(round);
  // Here myCurehp is the health to begin with; in a round given to PlayRound the same field is the
  // health won by a cure. The same holds for enemyCurehp.
  curHp = round.myCurehp;
  maxHp = round.mymaxhp;
  curMp = 0;
  if (enemyActorAI) {
    enemyActorAI->curHp = round.enemyCurehp;
    enemyActorAI->maxHp = round.enemymaxhp;
    enemyActorAI->curMp = 0;
    enemyActorAI->RefreshHeroInfo();
  }
  RefreshHeroInfo();
}
void PvpActorAI::InitRoundMp(int mp) {
  curMp = mp;
  RefreshHeroInfo();
}
void PvpActorAI::TakeRound(const PVPRoundInfo& round) {
  round_ = round;
  if (roundNumber_ != round.round) {
    roundNumber_ = round.round;
    StopRound();
  }
}
void PvpActorAI::StopRound() { skillTemp_ = nullptr; }

void PvpActorAI::PlayRound(const PVPRoundInfo& round) {
  if (Hud()) Hud()->EnableAllSkillShow();
  TakeRound(round);
  maxHp = round.mymaxhp;
  curMp = round.mymp;
  if (enemyActorAI) enemyActorAI->curMp = round.enemymp;
  RefreshHeroHpMpSlider();
  TDDebug::LogPVP(Str("PlayRound round=", round.round, " attackType=", round.attackType, " skillID=", round.skillId,
                      " myDamageHp=", round.myDamagehp, " myCureHp=", round.myCurehp));
  // curHp isn't set here. The changes wait in these two until PlayHurt applies them, so health
  // falls when a blow lands and not when the round starts.
  my_ = {round.myDamagehp, round.myCurehp};
  enemy_ = {round.enemyDamagehp, round.enemyCurehp};
  if (round.Is(IS_BUFF)) {
    ShowBuffChanges();
    // A buff round has no state of its own: its changes are shown at once, and the level goes on
    // within the same call.
    return Level().NextRound();
  }
  // If no row is found for the id, the round is played as a normal attack.
  skillTemp_ = round.Is(IS_SKILL) ? SkillTemplateVODataCenter::GetTemplateVO(round.skillId) : nullptr;
  isSkillSuccess_ = !round.Is(IS_SKILL_FAIL);
  RefreshHeroInfo();
  if (skillTemp_) return ChangeState(ActorStatus::CastSkill);
  blowsLeft_ = std::max<int>(round.attackCount, 1);
  flying_ = 0;
  ChangeState(ActorStatus::Attack);
}
// Shows a round in which only buffs act.
void PvpActorAI::ShowBuffChanges() {
  // Nobody flinches in a buff round, but as lastHit is true, a hero whose health drops to 0 falls.
  if (my_) PlayHurt(0, my_, 0, true, false);
  if (enemy_ && enemyActorAI) {
    enemyActorAI->PlayHurt(round_.attackType, enemy_, 0, true, false);
    ShowUIDamage(enemy_.damage);
  }
  // In a buff round skillId holds the id of a buff, not of a skill.
  if (auto buff = round_.skillId > 0 ? SkillBuffTemplateVODataCenter::GetTemplateVO(round_.skillId) : nullptr)
    ShowEffect(buff->showEndId);
  Level().CheckRemoveBuff(round_);
  Level().CheckAddBuff(round_);
}

// Prepares a movement: its effects, and from the tables the time of its smoke.
void PvpActorAI::BeginMove(int showId) {
  isActionEnd = false;
  show_ = showId > 0 ? PvpShowTemplateVODataCenter::GetTemplateVO(showId) : nullptr;
  effect_ = show_ ? show_->effectId : 0;
  // Without a table row the times are 0, which keeps PlaySmoke from reading the empty show_.
  for (size_t i = 0; i < smokeTimes_.size(); ++i)
    smokeTimes_[i] = show_ ? StaticDataCenter::GetFrameTime(show_->smokeEffects[i].frame) : 0;
  auto& constants = StaticDataCenter::GetConstVO()->pvp;
  PlayFlagEffects({{IS_RESERHP, constants.suckBloodEffect}, {IS_DOUBLEHIT, constants.doubleHitEffect}});
}
void PvpActorAI::PlaySmoke() {
  for (size_t i = 0; i < smokeTimes_.size(); ++i)
    if (smokeTimes_[i] > 0 && stateTimer >= smokeTimes_[i]) {
      smokeTimes_[i] = 0;
      ShowEffect(show_->smokeEffects[i].effectId);
    }
}

// A normal attack. Its blows use the hero's attack movements in turn.
void PvpActorAI::EnterAttack() {
  constexpr AniType clips[] = {AniType::GongJi01_PVP, AniType::GongJi02_PVP, AniType::GongJi03_PVP};
  auto& shows = heroSkillTemp->attackSkillPVP;
  auto move = attackIndex_;
  // With the movements {11, 12, 0} the blows use 11, 12, 11, 12: a 0 or the end of the clips leads
  // back to the first. The bound is checked before the next entry is read.
  attackIndex_ = move + 1 < std::size(clips) && shows[move + 1] > 0 ? move + 1 : 0;
  SetFaceCtrl(HitPlannnerFaceType::Attack);
  BeginMove(shows[move]);
  PlayFor(clips[move]);
  auto hits = show_ ? show_->HitFrames() : std::vector<int>();
  // The blow falls at the first hit frame, or halfway through the clip if there is none, but not
  // after the clip's end: a hit at 1.2 s in a clip of 0.9 s falls at 0.9. PlayFor must come first,
  // as stateDuration is read here.
  keyTime_ = hits.empty() ? stateDuration / 2 : std::min(StaticDataCenter::GetFrameTime(hits[0]), stateDuration);
  ShowEffect(effect_);
  hasStruck_ = endsRound_ = false;
}
void PvpActorAI::UpdateAttack() {
  PlaySmoke();
  if (!hasStruck_ && stateTimer >= keyTime_) return CastAttack();
  if (!hasStruck_ || stateTimer < stateDuration || flying_ > 0) return;
  if (endsRound_) {
    // Cleared first, so that the level is called once. The return matters too: NextRound may have
    // started a new state, which AttackIdle would overwrite. A hero still in Attack goes to
    // AttackIdle in a later frame.
    endsRound_ = false;
    return Level().NextRound();
  }
  ChangeState(ActorStatus::AttackIdle);
}
void PvpActorAI::CastAttack() {
  hasStruck_ = true;
  // Buffs are only added with the first blow.
  if (blowsLeft_ == std::max<int>(round_.attackCount, 1)) Level().CheckAddBuff(round_);
  // Lowered before the blow is sent, because ShowAttackDamage may run within this call and tests
  // blowsLeft_. With two blows the count goes 2, 1, 0 and the second ends the round.
  endsRound_ = --blowsLeft_ < 1;
  AudioMgr::PlaySound(heroSkillTemp->gongji);
  auto* effect = effect_ > 0 ? EffectController::PlayEffect(effect_, this, EffectPlayType::FLIGHT) : nullptr;
  if (effect_ > 0 && !effect && enemyActorAI) EffectController::PlayEffectPlace(effect_, enemyActorAI->Position(), {1, 0, 0, 0});
  ++flying_;
  // Without a projectile the blow arrives at once.
  if (!effect || !PvpAttackAI::ShootBulletPVP(*effect, *this, enemyActorAI)) ShowAttackDamage(effect_);
  if (endsRound_)
    CheckLastRound();
  else
    ChangeState(ActorStatus::Attack);
}

// A skill: it may darken the screen before it hits.
void PvpActorAI::EnterCastSkill() {
  auto& skill = *skillTemp_;
  BeginMove(skill.skillId);
  bool isActive = skill.skillType == SkillType::Active;
  SetFaceCtrl(HitPlannnerFaceType::Cast);
  if (skill.helpPosition == 0 && isActive) ShowEffectAt(CommonDefine::PVP_ACTIVITYSKILL);
  if (skill.helpPosition == 0 && skill.skillType == SkillType::Passive) ShowEffectAt(CommonDefine::PVP_PASSIVESKILL);
  static const std::map<int, AniType> clips = {{1, AniType::JiNeng01_PVP},      {2, AniType::JiNeng02_PVP},
                                               {5, AniType::JiNeng03_PVP},      {6, AniType::JiNeng02_PVP},
                                               {7, AniType::JiNeng01_XuLi_PVP}, {9, AniType::GongJi01_PVP}};
  auto clip = clips.find(skill.actType);
  PlayFor(skill.helpPosition != 0 ? AniType::JiNeng01_Shen : clip == clips.end() ? AniType::DaiJi01 : clip->second);
  hitTimes_.clear();
  phase_ = Phase::Before;
  darkFrom_ = darkFor_ = 0;
  if (show_) {
    darkFrom_ = StaticDataCenter::GetFrameTime(show_->zhuangbilityFrame);
    darkFor_ = StaticDataCenter::GetFrameTime(show_->blackFrame);
    for (int frame : show_->HitFrames()) hitTimes_.push_back(StaticDataCenter::GetFrameTime(frame));
    AudioMgr::PlaySound(show_->soundID);
    if (isSkillSuccess_) ShowEffect(effect_);
  } else {
    Log::Error(Str("There is no PvpShowTemplateVO: heroId ", heroTemp->heroID, " skillShowId ", skill.skillId));
    // A single hit halfway through the clip replaces the missing row, so the damage is still shown
    // and the round can end.
    hitTimes_.push_back(stateDuration / 2);
  }
  using enum EmGuideEvent;
  if (auto lesson = Main::fight.kind.skillLesson; isActive && lesson != EmGuideEvent::None) LevelManagerPVP::tryOpenGuide(lesson);
  if (!Hud()) return;
  auto name = NorvikLocalization::Get(skill.nameId);
  if (!isSkillSuccess_) name += " " + NorvikLocalization::Get("skillReleaseFailure");
  Hud()->ShowSkillName(*this, name, skill.iconId, isActive || skill.skillType == SkillType::Buff);
  auto& own = heroSkillTemp->skillPVP;
  // skillPVP is searched for the id from before the level-up, not for the one in the round. Icons
  // count from 1, so the first entry scales icon 1.
  int base = HeroDataCenter::GetSkillIDBeforLvUp(heroTemp->heroID, skill.skillId);
  auto place = std::ranges::find(own, base);
  if (base > 0 && !helpInBattle && place != own.end())
    Hud()->Side(isCampHero)->skillCtrl->ScaleSkillIcon(static_cast<int>(place - own.begin()) + 1);
}
void PvpActorAI::UpdateCastSkill() {
  if (isSkillSuccess_)
    PlaySmoke();
  else if (phase_ == Phase::Before) {
    // A failed skill goes straight to Dark with another effect, so the screen isn't darkened. It
    // lands no hits and ends without waiting for its clip.
    phase_ = Phase::Dark;
    effect_ = StaticDataCenter::GetConstVO()->pvp.suppressionSkillsEffect;
  }
  // The phases are tested one after another and not with else, so a single frame can pass through
  // several of them.
  if (phase_ == Phase::Before && stateTimer >= darkFrom_) {
    phase_ = Phase::Dark;
    ShowEffectAt(CommonDefine::EFFECT_PVP_BAOQI);
    if (darkFor_ > 0) Level().CastSkillScreenEffects(true, this);
  }
  if (phase_ == Phase::Dark && stateTimer > darkFrom_ + darkFor_) {
    constexpr int onItself = 8000004;
    Level().CastSkillScreenEffects(false);
    // For this one skill, when only its user is hurt, the effect is placed at the user instead of
    // the opponent.
    bool staysHere = !enemyActorAI || (skillTemp_->skillId == onItself && my_.damage != 0 && enemy_.damage == 0);
    if (effect_ > 0) EffectController::PlayEffect(effect_, this, EffectPlayType::FLIGHT);
    if (effect_ > 0) EffectController::PlayEffectPlace(effect_, staysHere ? Position() : enemyActorAI->Position(), {1, 0, 0, 0});
    phase_ = Phase::Hits;
  }
  if (phase_ == Phase::Hits && isSkillSuccess_ && !hitTimes_.empty() && stateTimer > hitTimes_.front()) StrikeWithSkill();
  if (phase_ == Phase::Hits && (!isSkillSuccess_ || hitTimes_.empty())) {
    CheckLastRound();
    Level().CheckAddBuff(round_);
    phase_ = Phase::After;
  }
  // Going on to EndAction would replace the state Die with AttackIdle.
  if (curState != ActorStatus::CastSkill) return Level().CheckRemoveBuff(round_);  // the hero has died from reflected damage
  if (phase_ != Phase::After || (isSkillSuccess_ && stateTimer < stateDuration)) return;
  Level().CheckRemoveBuff(round_);
  EndAction(ActorStatus::AttackIdle);
}
// Each hit takes its share of the remaining damage, so that the last one takes the rest.
void PvpActorAI::StrikeWithSkill() {
  // Counted before the present hit is removed, so that the last hit divides by 1.
  auto hits = static_cast<int64_t>(hitTimes_.size());
  hitTimes_.pop_front();
  if (enemyActorAI) {
    auto part = enemy_.Take(hits);
    enemyActorAI->PlayHurt(round_.attackType, part, effect_, hits == 1, true);
    ShowUIDamage(part.damage);
  }
  if (my_) PlayHurt(0, my_.Take(hits), effect_, hits == 1, false);
  if (!show_) return;
  CameraMoveEffect::ShakeCamera(*show_);
  AudioMgr::PlaySound(show_->hitSoundID);
}
void PvpActorAI::QuitCastSkill() {
  // Repeated here because the state can also be left early; the screen must not stay dark then.
  Level().CastSkillScreenEffects(false);
  if (helpInBattle) Level().HelpActorBack();
}
