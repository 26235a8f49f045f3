/*
 * Plays one hero of a recorded duel as a state machine. Init keeps the record and the scene marks,
 * and InitAgain builds the starting state from them, so a replay needs no new Init. StepFrame then
 * advances the timer and the current state, whose Update method typically waits for a clip, a
 * movement or a time to end. The level learns of that end through isActionEnd and a call such as
 * NextRound, HeroBornOver or NextBattle; state and flag are set before the call, so that the level
 * finds both up to date.
 */
#include "pvp/replay/pvp_actor.h"

#include "battle/hud/battle_tips.h"
#include "core/common_define.h"
#include "engine/clock.h"
#include "engine/world/particles.h"
#include "hero/hero_data_center.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_panel.h"
#include "resources/asset_bundle_loader.h"
#include "scene/game_state.h"
#include "show/display_model_manager.h"
#include "show/effect_data.h"
#include "staticdata/gear/artifacts.h"
#include "staticdata/static_data_center.h"

COMPONENT(PvpActorAI, Component);

using CommonDefine::PVP_CHANGEPOS_02;

LevelManagerPVP& PvpActorAI::Level() const { return *LevelManagerPVP::instance; }
PvpPanel* PvpActorAI::Hud() const { return Level().pvpPanel; }

// Two things together make a boss: the present kind of fight has a bossLook function, and the
// hero's fightCap is -1. Otherwise the result is empty and the looks come from the tables.
std::optional<BossLook> PvpActorAI::BossOf(const HeroBean& hero) {
  auto* lookOfBoss = Main::fight.kind.bossLook;
  if (!lookOfBoss || hero.fightCap != -1) return std::nullopt;
  return lookOfBoss();
}
void PvpActorAI::Init(bool me, const HeroBean& heroBean, SceneObject* stand, SceneObject* fightTrans, SceneObject* lookAtTrans,
                      bool isSecond) {
  isCampHero = me;
  startsInSecondTeam_ = isSecond;
  thisHeroBean = heroBean;
  if (stand) {
    thisStandPos_ = stand->WorldPosition();
    standScale_ = stand->scale;
  }
  thisFightTrans_ = fightTrans;
  thisLookAtTrans_ = lookAtTrans;
  heroTemp = StaticDataCenter::Get<HeroTemplateVO>(heroBean.heroId);
  heroSkillTemp = HeroSkillTemplateVODataCenter::GetTemplateVO(heroBean.heroId);
  if (!IsKnown())
    return Log::Error(Str("PvpActorAI.Init Error: HeroTemplateVO or HeroSkillTemplateVO is null for ID=", heroBean.heroId));
  InitAgain();
}
void PvpActorAI::InitAgain() {
  if (!IsKnown()) return;
  Owner().layer = isCampHero ? "Hero" : "Enemy";
  Owner().SetActive(true);
  Owner().scale = standScale_;
  SetPosition(thisStandPos_);
  TurnTowards({isCampHero ? 1 : -1, 0, 0});
  isSecondTeam = startsInSecondTeam_;
  isInvincible = isActionEnd = false;
  curMp = 0;
  maxHp = thisHeroBean.baseHp;
  curHp = thisHeroBean.hp;
  skinTemp = HeroDataCenter::GetSkinTemplateVOBySkinList(thisHeroBean.skinList);
  // The order matters: InitData reads skinTemp for height and size, and it sets modelScale and
  // actorHeight, which the boss values below must overwrite.
  InitData(thisHeroBean.heroId);
  int model = skinTemp ? skinTemp->model : heroTemp->model;
  boss_ = BossOf(thisHeroBean);
  if (boss_) {
    modelScale = boss_->scale;
    actorHeight = boss_->scale * static_cast<float>(boss_->high > 0 ? boss_->high : heroTemp->high);
    if (boss_->model > 0) model = boss_->model;
    ShowAura();
  }
  if (auto artifact = ArtifactTemplateVODataCenter::GetTemplateVO(thisHeroBean.artifactId))
    SetArtifactLoadInfo({ArtifactDataCenter::GetArtifactGradeInMode(thisHeroBean.artifactGrade, artifact->artifactID),
                         ArtifactDataCenter::GetShowOnHeroModelID(thisHeroBean.artifactGrade, *artifact)});
  LoadActorAsset(model);
  Face();
}
void PvpActorAI::InitData(int actorId) {
  constexpr float whole = 10000, skinMargin = 50;
  ActorAIBase::InitData(0);
  killNum = 0;
  attackIndex_ = 0;
  // With -1 the first round of a replay counts as new in TakeRound, even if it has the same number
  // as the last one played.
  roundNumber_ = -1;
  stackCount_ = 0;
  actorInfo.myId = actorId;
  actorInfo.moveSpeed = ACTOR_MOVE_SPEED;
  actorInfo.curHp = actorInfo.maxHp = 1;  // not used: the record's values are in curHp and maxHp
  // PVPscale is in ten-thousandths: 12000 gives 1.2. Values of 1 or less count as not set and give
  // 1.0.
  modelScale = static_cast<float>(heroTemp->PVPscale > 1 ? heroTemp->PVPscale : 10000) / whole;
  // A skin's height is used without modelScale, less a margin of 50, so 250 gives 200. Without a
  // skin the hero's table height is scaled.
  actorHeight = skinTemp ? static_cast<float>(skinTemp->high) - skinMargin : modelScale * static_cast<float>(heroTemp->high);
  actorSize = static_cast<float>(skinTemp ? skinTemp->colliderRadius : heroTemp->colliderRadius);
  for (int id : heroSkillTemp->attackSkillPVP)
    if (auto show = id > 0 ? PvpShowTemplateVODataCenter::GetTemplateVO(id) : nullptr)
      EffectController::PreloadEffect(this, show->effectId, false);
}
void PvpActorAI::InitAtt() {
  ActorAIBase::InitAtt();
  for (auto* visual : Owner().AllBelow<Visual>()) visual->Owner().layer = Owner().layer;
  if (boss_ && boss_->faces[0] > 0 && !face_) face_ = HitPlannnerFaceCtrl::Create(*GetPoint(EffectPoint::Tou), boss_->faces);
  ResetHeroHeight();
  ChangeState(ActorStatus::Idle);
}
// Shows the fire in which bosses stand.
void PvpActorAI::ShowAura() {
  if (aura_) return ParticleSystem::Restart(*aura_);
  AssetBundleLoader::LoadEffectAsset("tongyong_boss_mohua", Bound(this, [this](const Ptr<const Asset>& asset) {
                                       // Checked again on arrival: if the aura was requested twice
                                       // before the first asset came, only one instance is made.
                                       if (!aura_ && asset) aura_ = asset->Instantiate(&Owner());
                                     }));
}
void PvpActorAI::SetFaceCtrl(HitPlannnerFaceType type) {
  if (face_) face_->SetFaceTexture(type);
}
void PvpActorAI::ResetHeroHeight() {
  constexpr float aboveBar = 24, aboveTip = 60;
  auto* head = GetPoint(EffectPoint::Tou);
  // The higher of head point and actorHeight counts. A head 180 above the hero's position and an
  // actorHeight of 200 give a bar at 224 and tips at 260.
  float high = std::max(head ? head->WorldPosition().y - Position().y : 0, actorHeight);
  barHeight_ = high + aboveBar;
  damageTipOffset = {0, high + aboveTip, 0};
}
void PvpActorAI::Face() {
  if (thisLookAtTrans_) TurnTowards(thisLookAtTrans_->WorldPosition() - Position());
}
void PvpActorAI::Clear() {
  // The entering routine runs over several frames. It is stopped first, or it could still move the
  // hero and start the fight after the clearing.
  entering_.Stop();
  ActorAIBase::Clear();
  ReleaseDictBuff();
  enemyActorAI = nullptr;
  helpInBattle = isSecondTeam = false;
}
void PvpActorAI::StepFrame() {
  if (!canUpdate || Clock::TimeScale() <= 0) return;
  UpdateTimer();
  UpdateState();
}
void PvpActorAI::EndAction(ActorStatus next) {
  // The state changes before the level is told, so that an action started by NextRound isn't
  // overwritten. UpdateDie passes the state it is already in; skipping the change keeps EnterDie
  // from running twice.
  if (next != curState) ChangeState(next);
  isActionEnd = true;
  Level().NextRound();
}

// Some weapons are only visible once their hero has reached his place.
static void ShowLateWeapons(const SceneObject& hero, bool visible) {
  for (auto* point : hero.AllBelow<WeaponPoint>())
    if (!point->showOnBorn) point->Owner().SetActive(visible);
}
// Entering: all heroes run to their places.
void PvpActorAI::StartBorn() { ChangeState(ActorStatus::Born); }
void PvpActorAI::EnterBorn() {
  isActionEnd = false;
  SetFaceCtrl(HitPlannnerFaceType::Idle);
  ShowLateWeapons(Owner(), false);
  actorAnim->PlayAni(AniType::PaoBu01);
}
void PvpActorAI::UpdateBorn() {
  if (!MoveTo(thisStandPos_)) return;
  ChangeState(ActorStatus::AttackIdle);
  isActionEnd = true;
  Face();
  Level().HeroBornOver();
}
void PvpActorAI::QuitBorn() {
  ShowLateWeapons(Owner(), true);
  SetInvisible(isSecondTeam);
}
void PvpActorAI::ShowSecondTeamOtherEffect() {
  // Undoes what AddBuff did: it switches new effects off while the hero is in the second team.
  for (auto& [id, effect] : dictBuff_)
    if (effect) effect->Owner().SetActive(true);
}
void PvpActorAI::ComeForward() {
  isSecondTeam = false;
  SetInvisible(false);
  ShowSecondTeamOtherEffect();
  EffectController::PlayEffectRelease(CommonDefine::EFFECT_PVP_SECONDTEAM_APEAR, thisStandPos_);
}

// The next fighter disappears from his place and appears at the spot of the fight.
void PvpActorAI::StartBattle() { entering_ = Enter(); }
Routine PvpActorAI::Enter() {
  // The hero vanishes after 0.05 s, the effect at the new place follows 0.1 s later and the hero
  // another 0.1 s after that. With the last 0.5 s the fight starts about 0.75 s after the call.
  constexpr float flash = 0.05f, away = 0.1f, before = 0.5f;
  isActionEnd = false;
  if (Hud()) Hud()->Side(isCampHero)->ShowDamage(0, Level().RoundIndex(), thisHeroBean.heroKey);
  ShowEffectAt(PVP_CHANGEPOS_02);
  co_await RealSeconds(flash);
  SetInvisible(true);
  co_await RealSeconds(away);
  if (thisFightTrans_) Level().PlayHeroBornEffect(thisFightTrans_->WorldPosition(), Owner().scale, PVP_CHANGEPOS_02);
  co_await RealSeconds(away);
  if (thisFightTrans_) {
    SetPosition(thisFightTrans_->WorldPosition());
    Owner().scale = thisFightTrans_->scale;
  }
  Face();
  SetInvisible(false);
  co_await RealSeconds(before);
  ChangeState(ActorStatus::AttackIdle);
  isActionEnd = true;
  ResetHeroHeight();
  RefreshHeroHpMpSlider();
  if (Hud()) Hud()->Side(isCampHero)->ResetBuffListBindObj(*this);
  Level().StartFight();
}

// Sends a helper to the fight or back. He is invisible on the way.
void PvpActorAI::HelpInOrOut(bool helpIn) {
  ShowEffectAt(CommonDefine::EFFECT_PVP_DISAPEAR);
  helpInBattle = helpIn;
  portalAimPos_ = helpIn ? thisHelpPos_ : thisStandPos_;
  actorInfo.moveSpeed = ACTOR_MOVE_SPEED * 3;
  ChangeState(ActorStatus::Portal);
}
void PvpActorAI::EnterPortal() {
  isActionEnd = false;
  SetInvisible(true);
}
void PvpActorAI::UpdatePortal() {
  if (!MoveTo(portalAimPos_)) return;
  // Set before the state changes: EnterAttackIdle may start the helper's round at once, and a flag
  // set afterwards could mark that round as finished.
  isActionEnd = true;
  ChangeState(ActorStatus::AttackIdle);
}
void PvpActorAI::QuitPortal() {
  ShowEffectAt(CommonDefine::EFFECT_PVP_APEAR);
  actorInfo.moveSpeed = ACTOR_MOVE_SPEED;
  SetInvisible(isSecondTeam && !helpInBattle);
  Face();
}
void PvpActorAI::EnterAttackIdle() {
  SetFaceCtrl(HitPlannnerFaceType::Idle);
  actorAnim->CrossFadeAni(AniType::ZhanDouDaiJi01);
  // Only a helper who has just arrived starts the round here. On the way back helpInBattle is
  // already false.
  if (preState == ActorStatus::Portal && helpInBattle) Level().PlayHelpRound();
}

// Hurt, dead, and alive again.
void PvpActorAI::EnterBeHurt() {
  isActionEnd = false;
  SetFaceCtrl(HitPlannnerFaceType::Damage);
  PlayFor(AniType::BeiJi01);
  ShowEffectAt(CommonDefine::PVP_BEHIT);
}
void PvpActorAI::UpdateBeHurt() {
  // The target reports its end by itself. In a normal attack the attacker calls NextRound as well,
  // so the level can get two calls for one round.
  if (IsStateOver()) EndAction(ActorStatus::AttackIdle);
}
void PvpActorAI::EnterDie() {
  StackBomb();
  isActionEnd = false;
  PlayFor(AniType::SiWang01);
  if (!Hud()) return;
  if (!isReborn) Hud()->Side(isCampHero)->SetHeroNumInfoWhenDie();
  Hud()->Side(isCampHero)->RemoveAllBuff(*this);
  Hud()->HideHpAndMpSlikder_Pvp(*this);
}
void PvpActorAI::UpdateDie() {
  // The hero stays in Die after its part has ended, so isActionEnd keeps NextRound from being
  // called again in later frames.
  if (!IsStateOver() || isActionEnd) return;
  if (isReborn) {
    isReborn = false;
    return ChangeState(ActorStatus::Reborn);
  }
  EndAction(ActorStatus::Die);
}
void PvpActorAI::EnterReborn() {
  constexpr int rises = 6;
  stateDuration = 1;
  ShowEffect(rises);
}
void PvpActorAI::UpdateReborn() {
  if (IsStateOver()) EndAction(ActorStatus::AttackIdle);
}

// The end of a duel. A loser who still stands falls first.
void PvpActorAI::WinLose(bool isWin) {
  if (InLoseState()) return;
  // A loser who still stands goes to Die; a later call finds it there and moves it on to Lose.
  ChangeState(isWin ? ActorStatus::Win : curState == ActorStatus::Die ? ActorStatus::Lose : ActorStatus::Die);
}
void PvpActorAI::EnterWin() {
  isActionEnd = true;
  actorAnim->PlayAni(AniType::ZhanDouDaiJi01);
}
void PvpActorAI::EnterLose() {
  constexpr int gone = 5;
  isActionEnd = false;
  stateDuration = 1;
  ShowEffect(gone);
}
void PvpActorAI::UpdateLose() {
  if (!IsStateOver()) return;
  // By the time NextBattle runs, IsGone is already true for this hero.
  ChangeState(ActorStatus::LoseIdle);
  isActionEnd = true;
  Level().NextBattle();
}

void PvpActorAI::ShowEffect(int effectId) {
  if (effectId > 0) EffectController::PlayEffect(effectId, this, EffectPlayType::RELEASE);
}
void PvpActorAI::ShowEffectAt(int effectId) { EffectController::PlayEffectRelease(effectId, Position()); }
