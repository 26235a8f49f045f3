// What a hit changes, and how hits and buffs are shown.
#include "battle/duel/pvp_data_center.h"
#include "battle/hud/battle_tips.h"
#include "battle/scene/camera_shake.h"
#include "core/bounds.h"
#include "core/common_define.h"
#include "pvp/replay/level_manager_pvp.h"
#include "pvp/replay/pvp_actor.h"
#include "pvp/replay/pvp_panel.h"
#include "show/effect_data.h"
#include "staticdata/battle/buffs.h"
#include "staticdata/static_data_center.h"

using enum PVPRoundInfo::Flag;

// A blow of a normal attack arrives. With the last one the attacker has finished, and gets the damage that is reflected.
void PvpActorAI::ShowAttackDamage(int effectId) {
  --flying_;
  // blowsLeft_ was lowered when the blow was cast and flying_ just now, so a last blow that
  // overtakes an earlier one isn't taken for the end.
  bool isLast = blowsLeft_ < 1 && flying_ == 0;
  if (isLast) {
    isActionEnd = true;
    // my_ is emptied so that the reflected damage is shown once. It can make the hero fall at 0
    // health but not flinch, as hurtHit is false.
    if (my_) PlayHurt(0, std::exchange(my_, {}), effectId, true, false);
  }
  if (!enemyActorAI) return;
  // A count of 0 is taken as one blow, which also avoids a division by 0.
  auto blows = std::max<int64_t>(round_.attackCount, 1);
  Change part{enemy_.damage / blows, enemy_.cure / blows};
  enemyActorAI->PlayHurt(round_.attackType, part, effectId, isLast, true);  // with the last blow the target may die
  ShowUIDamage(part.damage);
  if (isLast) Level().CheckRemoveBuff(round_);
}

// type: the flags of the attacker's round. A hero only dies with the last hit.
void PvpActorAI::PlayHurt(int type, Change change, int effectId, bool lastHit, bool hurtHit) {
  // While a helper acts, a hit on it is passed to the fighter of its side, whose health is the one
  // that counts.
  auto* inBattle = helpInBattle ? Level().Fighter(isCampHero) : nullptr;
  if (inBattle && inBattle != this) return inBattle->PlayHurt(type, change, effectId, lastHit, hurtHit);
  auto is = [&](PVPRoundInfo::Flag flag) { return (type & flag) != 0; };
  // Losses are added, so they come as negative numbers: 100 health with -130 gives 0, or 1 for an
  // invincible hero, who therefore can't die below. The upper bound of at least 1 keeps the range
  // valid when maxHp is 0.
  curHp = std::clamp<int64_t>(MUtils::Sum(MUtils::Sum(curHp, change.damage), change.cure), isInvincible ? 1 : 0,
                              std::max<int64_t>(maxHp, 1));
  auto at = Position() + damageTipOffset;
  bool isTalker = boss_ && PvpDataCenter::pvpType == EmPVPType::HitPlannner;
  if (is(IS_DODGE)) {
    BattleTipsMgr::ShowDodge(at);
    if (isTalker) LevelManagerPVP::showBossTalk(LevelManagerPVP::Talk::Dodge);
  }
  if (change.cure != 0) {
    BattleTipsMgr::ShowCure(at, change.cure);
    PlayHealEffect(effectId);
  }
  if (change.damage != 0) {
    // The pair must be tested before the single flags, or a blocked critical hit would be shown as
    // a plain critical one.
    if (is(IS_CRIT) && is(IS_BLOCK))
      BattleTipsMgr::ShowCritAndBlock(at, change.damage);
    else if (is(IS_CRIT))
      BattleTipsMgr::ShowCrit(at, change.damage);
    else if (is(IS_BLOCK))
      BattleTipsMgr::ShowParry(at, change.damage);
    else if (is(IS_SKILL) || is(IS_BUFF))
      BattleTipsMgr::ShowDamageSkill(at, change.damage);
    else
      BattleTipsMgr::ShowDamage(at, change.damage);
    constexpr int range = 200, duration = 200;
    if (is(IS_SKILL) && !is(IS_CRIT) && !is(IS_BLOCK))
      CameraMoveEffect::ShakeCamera(CameraMoveEffect::UpDown, range, duration, 4);
    if (isTalker && curHp > 0) LevelManagerPVP::showBossTalk(LevelManagerPVP::Talk::TakeDamage);
    // Health may reach 0 with an earlier hit; until the last one the hero only flinches. One that
    // is already in Die isn't sent there again.
    bool dies = lastHit && curHp == 0;
    if (curState != ActorStatus::Die && (dies || hurtHit)) ChangeState(dies ? ActorStatus::Die : ActorStatus::BeHurt);
    if (effectId > 0) PlayHitEffect(effectId);
  }
  if (lastHit && enemyActorAI) {
    auto& constants = StaticDataCenter::GetConstVO()->pvp;
    // These flags are read from the opponent's own round_, not from type, and their effects play
    // on the opponent.
    enemyActorAI->PlayFlagEffects(
        {{IS_MITAMABUFF, constants.releaseAgainBuffEffect}, {IS_RESEANGERY, constants.restoredEnergyEffect}});
    if (enemyActorAI->round_.Is(IS_REFECTDAMAGE)) ShowEffect(constants.strikeBackEffect);
  }
  RefreshHeroInfo();
  RefreshHeroHpMpSlider();
}
void PvpActorAI::PlayFlagEffects(std::initializer_list<std::pair<PVPRoundInfo::Flag, int>> effects) {
  for (auto& [flag, effect] : effects)
    if (round_.Is(flag)) ShowEffect(effect);
}
void PvpActorAI::ShowUIDamage(int64_t damage) {
  if (Hud()) Hud()->Side(isCampHero)->ShowDamage(damage, Level().RoundIndex(), thisHeroBean.heroKey);
}
void PvpActorAI::RefreshHeroInfo() {
  // A helper leaves the panel alone, so it goes on showing the values of the fighter.
  if (Hud() && !helpInBattle && Level().CheckIsInBattle(*this)) Hud()->Side(isCampHero)->SetHeroInfo(curHp, maxHp, curMp);
}
void PvpActorAI::RefreshHeroHpMpSlider() {
  bool isOver = Level().state == LevelManagerPVP::STATE_BATTLE_OVER;
  if (Hud() && !isOver && curHp > 0 && Level().CheckIsInBattle(*this)) Hud()->ShowHpAndMpSlikder_Pvp(*this);
}
// The last blow of a duel counts as one more kill for the hero who strikes it.
void PvpActorAI::CheckLastRound() {
  if (!Level().IsLastRound() || !Level().CheckLastAttackWinLose(isCampHero)) return;
  ++killNum;
  if (!Hud()) return;
  Hud()->Side(isCampHero)->SetHeroKillCombo(killNum);
  Hud()->Side(!isCampHero)->SetHeroKillCombo(0);
}

// Buffs.
void PvpActorAI::AddBuff(int buffId) {
  auto row = SkillBuffTemplateVODataCenter::GetTemplateVO(buffId, true);
  if (!row) return;
  if (row->type == BuffType::PvpInvincible) isInvincible = true;
  if (row->showId != 0) {
    if (row->type == BuffType::PvpRevive) isReborn = true;
    auto& effect = dictBuff_[buffId];
    // A buff that is added again restarts its effect instead of getting a second one.
    if (effect) {
      effect->Play();
    } else {
      effect = EffectController::PlayEffect(row->showId, this, EffectPlayType::RELEASE, true);
      if (effect) effect->LastUntilStopped();
      // The second team waits unseen, so the effect stays off until ComeForward switches it on.
      if (effect && isSecondTeam) effect->Owner().SetActive(false);
    }
  }
  if (Hud()) Hud()->Side(isCampHero)->AddBuff(*row, *this);
}
void PvpActorAI::RemoveBuff(int buffId) {
  if (Hud()) Hud()->Side(isCampHero)->RemoveBuff(buffId, *this);
  auto row = SkillBuffTemplateVODataCenter::GetTemplateVO(buffId);
  if (row && (row->type == BuffType::PvpInvincible || row->type == BuffType::PvpCrackHp)) isInvincible = false;
  auto shown = dictBuff_.find(buffId);
  // Buffs without a showId were never entered in the map.
  if (shown == dictBuff_.end()) return;
  if (shown->second) shown->second->Stop();
  dictBuff_.erase(shown);
}
void PvpActorAI::UpdateBuff(int buffId) {
  if (Hud()) Hud()->Side(isCampHero)->UpdateBuff(buffId, *this);
}
void PvpActorAI::ReleaseDictBuff() {
  for (auto& [id, effect] : std::exchange(dictBuff_, {}))
    if (effect) effect->Stop();
  Destroy(aura_.Get());
  // The empty handle makes ShowAura load the fire anew when a boss is set up again.
  aura_ = nullptr;
  stackCount_ = 0;
}
// A hero who falls while it carries enough bomb buffs explodes.
void PvpActorAI::StackBomb() {
  auto row = SkillBuffTemplateVODataCenter::GetTemplateVO(CommonDefine::BUFF_PVP_BOMBBUFFID);
  // A stack of 0 in the table switches the explosion off; a stack of 5 needs a count of 5 or more.
  if (!row || row->stack == 0 || stackCount_ < row->stack) return;
  // Back to 0, so that a hero who is reborn doesn't explode at the next fall unless a new count
  // has been set.
  stackCount_ = 0;
  EffectController::PlayEffectRelease(CommonDefine::EFFECT_PVP_BOMB, thisStandPos_);
}
