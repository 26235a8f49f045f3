/*
 * Carries out a single buff on its carrier: it changes attributes, heals or hurts over time, sets
 * states, spreads halos and links actors. BuffManager calls InitBuffInfo once and then UpdateBuff
 * until that returns false, followed by RemoveBuff; GiveWay takes the place of RemoveBuff when
 * another buff of the type comes. ProcessBuff is one action. It reads actorInfoBackUp and writes
 * actorInfo, and RestoreBuff copies values back. The time and buffCount together decide when the
 * next action is due, so whatever changes the count also moves the schedule.
 */
#include "battle/skills/buff.h"

#include "battle/actor/actor.h"
#include "battle/hud/battle_tips.h"
#include "battle/level/level_manager_battle.h"
#include "battle/skills/skill_effect.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "show/effect_data.h"
#include "staticdata/static_data_center.h"

using enum BuffType;

static EffectData* Show(int effectId, ActorAIBase* on, EffectPlayType type) {
  return EffectController::PlayUntilStopped(effectId, on, type);
}

// Here each stack counts with the full percentValue, unlike in GetPercentValue.
float BuffInfo::Share() const { return StaticDataCenter::GetPercent(stackNum * buffTempVO->percentValue); }
float BuffInfo::GetPercentValue(float baseValue) const {
  auto& row = *buffTempVO;
  // Only the first stack brings percentValue; each further one adds moreLvBuffEffect, while
  // numberValue counts for every stack. Three stacks with 20, 5 and 4 give 30 percent of the base
  // plus 12.
  int moreLayers = std::max(stackNum - 1, 0) * row.moreLvBuffEffect;
  return StaticDataCenter::GetPercent(row.percentValue + moreLayers) * baseValue + static_cast<float>(row.numberValue * stackNum);
}
float BuffInfo::GetModifyPercentValue(float baseValue) const {
  // With a share of 0.2, one stack and a numberValue of 5, a base of 100 becomes 125.
  return (1 + Share()) * baseValue + static_cast<float>(buffTempVO->numberValue * stackNum);
}

void BuffInfo::InitBuffInfo(ActorAIBase& carrier) {
  myActor = &carrier;
  auto& row = *buffTempVO;
  auto& source = *skillEffectAISource;
  // Without a caster the base stays 0, and only numberValue has an effect. The attack is taken
  // once, so later stacks don't refresh it.
  if (source.myActor) {
    auto attack = static_cast<float>(source.myActor->AttackDamage());
    bool heals = row.percentValue > 0 || row.numberValue >= 1;
    // Damage includes the carrier's damage modifiers of this moment. The limit of 0 keeps strong
    // protection from turning damage into healing.
    baseAttack_ = heals ? attack : std::max(carrier.buffManager.ModifyHurt(source.attackProperty, attack), 0.f);
  }
  // A halo without a trigger is always active. Others wait at 0 until CheckHaloActiveCondition
  // sets a number of spreads.
  haloActive_ = row.auraTrigger < 1 ? std::numeric_limits<int>::max() : 0;
  AddBuff();
}
void BuffInfo::AddBuff() {
  if (skillEffectAISource->reportSkill) report = WaveRecord::GetBuff(skillEffectAISource->reportSkill, buffTempVO->buffId);
  if (report) report->type = static_cast<int16_t>(buffTempVO->type);
  // Starting again means that the first action also waits for startTime once more. At the stack
  // limit this renewal is all that happens.
  buffCount = 0;
  buffTime_ = 0;
  if (stackNum < buffTempVO->stack) ++stackNum;
}

bool BuffInfo::UpdateBuff() {
  auto& row = *buffTempVO;
  buffTime_ += Clock::DeltaTime();
  float start = StaticDataCenter::GetTime(row.startTime), interval = StaticDataCenter::GetTime(row.interval);
  // Action number n, counted from 0, is due at start + n * interval: with 1 and 2 seconds at 1, 3
  // and 5. Without an interval there is one action, and the buff then stays until it is removed. A
  // call carries out one action at most, so after a long frame the others follow in later calls.
  bool isDue = buffTime_ >= start + interval * static_cast<float>(buffCount) && (interval > 0 || buffCount == 0);
  if (isDue) {
    // The end is tested when a further action would be due, so the last action keeps its whole
    // interval. With an amount of 3 in the example above, the buff ends at 7 seconds. An amount of
    // 0 sets no end.
    if (interval > 0 && row.amount != 0 && buffCount >= row.amount) return false;
    // A new stack sets the count back to 0; the second test keeps the effect from being started
    // twice.
    if (buffCount == 0 && !buffEffect_) buffEffect_ = Show(row.showId, myActor, EffectPlayType::RELEASE);
    ProcessBuff();
  }
  if (row.type == Temptation) ShowTemptation();
  // Tried on each update until a partner is found, since actors move and others get the buff
  // later.
  if (row.type == Connection && !linksTo) Connect();
  return true;
}

// The attributes that a type of buff changes.
static std::vector<int ActorInfo::*> Attributes(BuffType type) {
  switch (type) {
    case Attack:
      return {&ActorInfo::attack};
    case AttackRange:
      return {&ActorInfo::range, &ActorInfo::warning};
    case Armor:
      return {&ActorInfo::armor};
    case MagicDef:
      return {&ActorInfo::magicResistance};
    case Hit:
      return {&ActorInfo::hit};
    case Dodge:
      return {&ActorInfo::dodge};
    case Crit:
      return {&ActorInfo::crit};
    case CritDamage:
      return {&ActorInfo::critDamage};
    case Toughness:
      return {&ActorInfo::tenacity};
    case Parry:
      return {&ActorInfo::block};
    case Norvik:
      return {&ActorInfo::norvik};
    default:
      return {};
  }
}

void BuffInfo::ChangeAttributes() {
  auto& row = *buffTempVO;
  auto &now = myActor->actorInfo, &without = myActor->actorInfoBackUp;
  // Several stacks can lower a value by more than 100 percent. Then it becomes 0 instead of negative.
  auto with = [this](auto value) { return std::max(GetModifyPercentValue(static_cast<float>(value)), 0.f); };
  switch (row.type) {
    case MaxHP:
      now.maxHp = std::max<int64_t>(static_cast<int64_t>(with(without.maxHp)), 1);
      break;
    case MoveSpeed:
      now.moveSpeed = with(without.moveSpeed);
      break;
    case AttackSpeed:
      // More speed means a shorter cooldown: a share of 0.25 turns 1 second into 0.8. The limit of
      // 0.01 prevents division by zero or a negative cooldown when slowing reaches 100 percent.
      now.attackCd = without.attackCd / std::max(1 + Share(), 0.01f);
      break;
    case Attack:
      // An attack buff applies only to actors who attack with the matching property. RestoreBuff
      // makes the same test.
      if (row.attribute != static_cast<int>(myActor->attackProperty)) break;
      [[fallthrough]];
    case AttackRange:
    case Armor:
    case MagicDef:
      for (auto attribute : Attributes(row.type)) now.*attribute = static_cast<int>(with(without.*attribute));
      break;
    case Hit:  // these are ratings, so the share is added instead of multiplied
    case Dodge:
    case Crit:
    case CritDamage:
    case Toughness:
    case Parry:
    case Norvik:
      for (auto attribute : Attributes(row.type))
        now.*attribute = static_cast<int>(static_cast<float>(without.*attribute) + Share());
      break;
    case Attack_WarningRage:
      // The result is the share itself, not the old value plus the share: 0.5 turns a range of 600
      // into 300.
      now.range = std::max(static_cast<int>(GetPercentValue(static_cast<float>(without.range))), 0);
      now.warning = std::max(static_cast<int>(GetPercentValue(static_cast<float>(without.warning))), 0);
      break;
    default:
      break;
  }
}
void BuffInfo::ProcessBuff() {
  if (report) ++report->buffCount;
  auto& row = *buffTempVO;
  auto& actor = *myActor;
  // States last for one interval, so the next action renews them just as they run out.
  float lasts = StaticDataCenter::GetTime(row.interval);
  ++buffCount;
  ChangeAttributes();
  switch (row.type) {
    case CurHP:
    case CurHPPrecent: {
      // CurHP takes its share from the caster's attack, CurHPPrecent from the carrier's maximum
      // health. The sign decides the direction: a share of -0.05 with 2000 health gives -100, so
      // 100 damage.
      float value = GetPercentValue(row.type == CurHP ? baseAttack_ : static_cast<float>(actor.actorInfo.maxHp));
      value > 0 ? actor.CalculateBuffCure(*this, value) : actor.CalculateBuffDamage(*this, -value);
      break;
    }
    case Dizziness:
      if (actor.IsAvaliable()) actor.BeDizziness(lasts);
      break;
    case Silence:
      actor.BeSilence(lasts);
      break;
    case Temptation:
      actor.BeTempted(lasts);
      break;
    case Confusion:
      actor.ChangeState(ActorStatus::Confusion);
      break;
    case Banish:
      actor.ChangeState(ActorStatus::Idle);
      actor.BeInvisible(true, lasts);
      actor.SetInvisible(true);
      actor.UpdateHpSlider();
      break;
    case ChangeSkillCd:
      // Works like attack speed above: a share of 0.25 gives the factor 0.8. RestoreBuff sets it
      // back to 1.
      if (actor.skillAI) actor.skillAI->ChangeCDSpeed(1 / std::max(1 + Share(), 0.01f));
      break;
    case SkillEffect:
      // For this type percentValue is the id of a passive skill, not a percentage.
      if (auto* passive = actor.skillAI ? actor.skillAI->GetPassiveSkill(row.percentValue) : nullptr)
        actor.skillAI->PlayPassiveSkilll(*passive);
      else
        TDDebug::LogSkill(Str("Buff触发的技能未在改人物身上找到，SkillId=", row.percentValue));
      break;
    case BuffReduce:
      for (int id : row.offsetGain) actor.buffManager.ModifyBuffCount(id, StaticDataCenter::GetPercent(row.percentValue));
      break;
    case Halo:
      SpreadHalo();
      break;
    case BeDamageTransform:
    case DamageTransform:
    case Connection:
    case AttackRangeChangeDamage:
      buffCount = 1;
      break;  // these buffs last until they are removed
    default:
      break;  // nothing to do: other code checks whether the actor has the buff
  }
}
void BuffInfo::RestoreBuff() {
  auto& row = *buffTempVO;
  auto& actor = *myActor;
  auto &now = actor.actorInfo, &without = actor.actorInfoBackUp;
  switch (row.type) {
    case MaxHP:
      now.maxHp = without.maxHp;
      // Health gained under a higher maximum can't be kept: 1200 of 1200 becomes 1000 of 1000.
      now.curHp = std::min(now.curHp, now.maxHp);
      break;
    case MoveSpeed:
      now.moveSpeed = without.moveSpeed;
      break;
    case AttackSpeed:
      now.attackCd = without.attackCd;
      break;
    case ChangeSkillCd:
      if (actor.skillAI) actor.skillAI->ChangeCDSpeed(1);
      break;
    case Confusion:
      // A dead actor must not be brought back into a fighting state, so only living ones change.
      if (actor.IsAlive()) actor.ChangeState(ActorStatus::AssaultBack);
      break;
    case Temptation:
      actor.BeTempted(0);
      break;
    case Banish:
      actor.BeInvisible(false);
      actor.SetInvisible(false);
      actor.UpdateHpSlider();
      if (actor.IsAlive()) actor.ChangeState(ActorStatus::AttackIdle);
      break;
    case Halo:
      TakeHaloBack();
      break;
    case Attack:
      if (row.attribute != static_cast<int>(actor.attackProperty)) break;  // the buff hasn't changed anything
      [[fallthrough]];
    default:
      for (auto attribute : Attributes(row.type)) now.*attribute = without.*attribute;
  }
}
// Callers take the buff off the manager's list first, so searches made during this work no longer
// find it.
void BuffInfo::RemoveBuff() {
  EffectController::PlayEffect(buffTempVO->showEndId, myActor, EffectPlayType::RELEASE);
  RestoreBuff();
  Drop();
}
void BuffInfo::GiveWay() {
  // The new attack buff may be for another attack property and the new halo may give other buffs,
  // so neither would overwrite the old changes. For other attributes the new buff's first action
  // does that.
  if (buffTempVO->type == Attack || buffTempVO->type == Halo) RestoreBuff();
  Drop();
}
void BuffInfo::TakeHaloBack() {
  if (buffTempVO->type != Halo) return;
  // Searches the whole side regardless of distance, as actors may have moved since the last
  // spread.
  for (auto& other : Side())
    if (other) other->buffManager.RemoveBuff(buffTempVO->auraBuff);
}
void BuffInfo::Drop() {
  for (auto* effect : {&buffEffect_, &effectTemptation_})
    if (*effect) (*effect)->Stop();
  // The shared link is taken out of the partner's list before it is stopped below. The partner's
  // own effect isn't in our list and therefore goes on.
  for (auto& partner : partners)  // the effect of a link belongs to both actors and ends for both
    if (auto theirs = partner ? partner->buffManager.Find(Connection) : nullptr)
      std::erase_if(theirs->links, [this](auto& link) { return std::ranges::find(links, link) != links.end(); });
  for (auto& link : links)
    if (link) link->Stop();
  links.clear();
  partners.clear();
}
void BuffInfo::ResetBuffCount(float percent) {
  if (buffTempVO->amount == 0) return;  // the buff lasts until it is removed, so no actions are left to use up
  // The cut is a share of the full amount, not of what is left. With an amount of 8 and 0.25 it is
  // 6: a count of 1 becomes 7, and a count of 3 stops at 8.
  int cut = static_cast<int>((1 - percent) * static_cast<float>(buffTempVO->amount));
  buffCount = std::min(buffCount + cut, buffTempVO->amount);
}
void BuffInfo::CalcBuff() {
  // The number is fixed before the loop because ProcessBuff changes buffCount, for some types even
  // backwards. An amount of 5 with 2 done gives three actions, or fewer if the carrier dies.
  for (int left = buffTempVO->amount - buffCount; left > 0 && myActor->IsAlive(); --left) ProcessBuff();
  RemoveBuff();
}

void BuffInfo::ProcessCounterAttack(ActorAIBase& actorTarget, float damage) {
  actorTarget.CalculateBuffDamage(*this, GetPercentValue(damage));
}
void BuffInfo::ConvertDamageToSomebody(float damage, const std::vector<Handle<ActorAIBase>>& actorsTo) const {
  // Only percentValue counts here; stacks and numberValue don't raise the healing.
  int amount = static_cast<int>(StaticDataCenter::GetPercent(buffTempVO->percentValue) * damage);
  for (auto& actor : actorsTo) {
    if (!actor->IsAlive()) continue;  // healing would revive a dying actor
    actor->Cure(amount);
    BattleTipsMgr::ShowCure(actor->Position() + actor->damageTipOffset, amount);
  }
}
void BuffInfo::ReportHit(int value) const {
  if (!report) return;
  ++report->hitCount;
  // Damage and healing share one signed total: a cure of 50 and a hit of 80 leave -30.
  report->totalValue -= value;
}
void BuffInfo::ReportCure(int value) const {
  if (!report) return;
  ++report->hitCount;
  report->totalValue += value;
}

std::vector<Handle<ActorAIBase>> BuffInfo::Side() const {
  constexpr int heroes = 1;
  // The sides are absolute: 1 means the heroes even when a monster carries the buff, and other
  // values mean the monsters.
  return buffTempVO->auraTarget == heroes ? LevelManagerBattle::GetHeroList() : LevelManagerBattle::GetMonsterList();
}

// A halo gives its buffs to the actors inside, and removes them from those who leave.
void BuffInfo::CheckHaloActiveCondition(int condition, int times) {
  // Sets the number of spreads instead of adding to it.
  if (condition == buffTempVO->auraTrigger) haloActive_ = times;
}
void BuffInfo::SpreadHalo() {
  if (haloActive_ < 1) return;
  // ProcessBuff has just counted this action. Taking it back also leaves the action due, so an
  // active halo spreads again on the next update and follows moving actors.
  --buffCount;  // spreading a halo doesn't use up the buff
  auto& row = *buffTempVO;
  for (auto& other : Side()) {
    bool isIn = glm::distance(other->Position(), myActor->Position()) <= static_cast<float>(row.auraRadius);
    // Giving a held buff again adds a stack up to its limit and restarts its time.
    if (!isIn)
      other->buffManager.RemoveBuff(row.auraBuff);
    else
      for (int id : row.auraBuff)
        if (id > 0) other->buffManager.AddBuff(skillEffectAISource, id);
  }
  if (row.auraTrigger >= 1) --haloActive_;
}

void BuffInfo::ShowTemptation() {
  auto& caster = skillEffectAISource->myActor;
  bool lasts = caster && caster->IsAlive() && myActor->IsAlive();
  // The effect ends as soon as either of the two dies, even if the buff itself still runs.
  if (!lasts && effectTemptation_) std::exchange(effectTemptation_, nullptr)->Stop();
  if (!lasts || effectTemptation_) return;
  effectTemptation_ = Show(buffTempVO->showId, caster, EffectPlayType::HITDAMAGE);
  if (effectTemptation_)
    effectTemptation_->SetConnection(caster->GetPoint(EffectPoint::Tou), myActor->GetPoint(EffectPoint::Tou));
}

void BuffInfo::AddConnection(const Handle<ActorAIBase>& partner, EffectData* link) {
  partners.push_back(partner);
  links.push_back(link);
}
void BuffInfo::Connect() {
  Handle<ActorAIBase> chosen;
  Ptr<BuffInfo> theirs;
  float least = 2 * static_cast<float>(buffTempVO->auraRadius);
  float reach = least;
  for (auto& other : Side()) {
    auto connection = other == myActor ? nullptr : other->buffManager.Find(Connection);
    float distance = glm::distance(other->Position(), myActor->Position());
    bool isFree = connection && !connection->linksTo;  // a partner who isn't linked to anyone yet is preferred
    // A free partner may be anywhere within twice the radius, and the first one in the list ends
    // the search. Among those who already link to someone, the nearest wins.
    if (!connection || connection->isLinkedTo || distance > (isFree ? reach : least)) continue;
    chosen = other;
    theirs = connection;
    least = distance;
    if (isFree) break;
  }
  // Two actors need only one link; the second one waits for a third actor.
  if (!chosen || std::ranges::find(partners, chosen) != partners.end()) return;
  // Each actor has one outgoing and one incoming link, so the links can form a chain or a ring.
  linksTo = theirs->isLinkedTo = true;
  auto* link = Show(buffTempVO->showId, myActor, EffectPlayType::HITDAMAGE);
  if (link) link->SetConnection(&myActor->Owner(), &chosen->Owner());
  AddConnection(chosen, link);
  theirs->AddConnection(myActor, link);
  // The link above is in both lists, but each of these two effects belongs to one actor only.
  links.push_back(Show(buffTempVO->showId, myActor, EffectPlayType::FLIGHT));
  theirs->links.push_back(Show(buffTempVO->showId, chosen, EffectPlayType::FLIGHT));
}

std::string BuffInfo::BuffTip(const SkillBuffTemplateVO& buff, int attack) {
  if (buff.type != CurHP && buff.type != CurHPPrecent) return "";
  int value = static_cast<int>(static_cast<float>(attack) * StaticDataCenter::GetPercent(buff.percentValue) +
                               static_cast<float>(buff.numberValue));
  // Shows the total of all actions for one stack: 25 per action and an amount of 4 give 100.
  // Damage is passed as a negative number.
  return Str(NorvikLocalization::Get(value < 1 ? "pve_damage_overtime" : "pve_cure_overtime"), value * buff.amount);
}
