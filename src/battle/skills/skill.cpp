/*
 * Builds an actor's skills from the data tables, decides when they may run and follows them until
 * they end. CreateSkill makes one effect per used part of the row. Passive skills ask
 * CheckPassiveSkillTrigger whether an event fires them, and StartSkillEffects then activates the
 * parts and starts the cooldown. UpdateSkill has to run every frame, as it counts CDTime down and
 * notices the end of a cast. CDTime and wasPlaying_ link these steps.
 */
#include "battle/skills/skill.h"

#include "battle/actor/actor.h"
#include "battle/hud/dynamic_panel.h"
#include "battle/level/level_manager_battle.h"
#include "core/localization.h"
#include "core/td_debug.h"
#include "engine/clock.h"
#include "staticdata/static_data_center.h"

using StaticDataCenter::GetPercent;
using enum SkillTriggerConditions;

std::unique_ptr<SkillManager> SkillManager::CreateSkill(ActorAIBase& actor, SkillType type, int skillId, int cdModifier) {
  auto row = skillId > 0 ? SkillTemplateVODataCenter::GetTemplateVO(skillId, true) : nullptr;
  auto control = row ? SkillControlTemplateVODataCenter::GetTemplateVO(skillId, true) : nullptr;
  if (!row || !control) return nullptr;
  auto skill = std::make_unique<SkillManager>();
  // The first part's trigger belongs to the whole passive skill. With trigger 0 there is no
  // trigger row, and CheckPassiveSkillTrigger never fires the skill.
  if (int trigger = row->parts[0].triggerId; type == SkillType::Passive && trigger != 0) {
    skill->skillTriggerTemp = SkillTriggerTemplateVODataCenter::GetTemplateVO(trigger);
    if (!skill->skillTriggerTemp) {
      Log::Error(Str("SkillId=", skillId, " 的 TriggerId=", trigger, " 不在SkillTriggerTemplateVO表中。"));
      return nullptr;
    }
  }
  skill->skillTemp = row;
  skill->skillCtrlTemp = control;
  skill->skillType = type;
  skill->myActor_ = &actor;
  skill->consumeMana = row->consume;
  skill->skillCooldown = StaticDataCenter::GetTime(std::abs(row->cooldown)) * (1 + GetPercent(cdModifier));
  // The sign is a flag: -5 gives the same length as 5, but the cooldown already runs when the
  // skill is created. The length must be set before.
  if (row->cooldown < 0) skill->StartSkillCD();
  bool canPlayShow = true;  // only the first part of a skill shows the effect
  for (size_t i = 0; i < row->parts.size(); ++i) {
    auto& part = row->parts[i];
    // An unused part leaves an empty entry, so loops over effects test for null. The index must
    // stay that of the row's part, because StartSkillEffects looks up the trigger with it.
    if (part.effectId <= 0) continue;
    if (!SkillEffectTemplateVODataCenter::GetTemplateVO(part.effectId)) {
      Log::Error(Str("SkillEffectTemplateVO 中沒有effectId=", part.effectId, " 的記錄"));
      continue;
    }
    int skin = actor.SkinEffect(i);
    // The flag goes to the first part that is really created, even if earlier parts of the row are
    // empty.
    skill->effects[i] =
        Make<SkillEffectAI>(actor, *skill, part, skin > 0 ? skin : row->effectId, std::exchange(canPlayShow, false));
    // A monster with this skill carries another one, which the skill drops later.
    if (skill->effects[i]->skillEffectTemp->type == SkillEffectPoint::SummonShow && LevelManagerBattle::IsFighting())
      LevelManagerBattle::instance->CreateSummon(*skill->effects[i]->skillEffectTemp, actor.Position(), actor);
  }
  return skill;
}

bool SkillManager::CanCast() const { return CDTime <= 0 && LevelManagerBattle::CurrentMana() >= consumeMana; }
bool SkillManager::IsPlaying() const {
  return std::any_of(effects.begin(), effects.end(), [](auto& effect) { return effect && effect->isPlaying; });
}
bool SkillManager::IsSummon() const {
  return std::any_of(effects.begin(), effects.end(), [](auto& effect) { return effect && effect->IsSummon(); });
}
int SkillManager::SkillDamage() const {
  int damage = 0;
  for (auto& effect : effects) damage += effect ? effect->GetTotalDamage() : 0;
  return damage;
}

// Whether the caster or a friend nearby is hurt.
bool SkillManager::HurtFriendNear() const {
  auto* friends = myActor_->GetFriendList();
  if (!friends || !effects[0] || !effects[0]->skillTargetTemp) return false;
  auto radius = static_cast<float>(effects[0]->skillTargetTemp->castRadius);
  return std::any_of(friends->begin(), friends->end(), [&](auto& actor) {
    return actor->IsAlive() && actor->actorInfo.curHp != actor->actorInfo.maxHp &&
           glm::distance(actor->Position(), myActor_->Position()) <= radius;
  });
}
static bool IsBelow(const ActorInfo& info, int share) {
  // An actor exactly at the share doesn't count as below it.
  return static_cast<float>(info.maxHp) * GetPercent(share) > static_cast<float>(info.curHp);
}

bool SkillManager::CheckPassiveSkillTrigger(SkillTriggerConditions event, int param) {
  // The frame check lets the skill fire once per frame at most, even if the event is reported
  // several times or the skill causes it itself.
  if (!skillTriggerTemp || skillTriggerTemp->condition != event || CDTime > 0 || triggerFrame_ == Clock::FrameCount())
    return false;
  int parameter = skillTriggerTemp->parameter;
  auto* target = myActor_->attackTarget.Get();
  auto fires = [&] {
    switch (event) {
      case BeHpPercent:
        // The health triggers fire only while the skill hasn't fired before, or they would repeat
        // for as long as the health stays low.
        return triggerCount_ == 0 && target && target->IsAvaliable() && IsBelow(target->actorInfo, parameter);
      case OnHppercent:
        return triggerCount_ == 0 && IsBelow(myActor_->actorInfo, parameter);
      case OnDie:
        return true;
      case OnKill:
      case AttackTime:
      case AttackCount:
      case CalcBuffCount:
      case RemoveBuffCount:
        return param >= parameter;
      case OnCastSkill:
      case BeforeSkill:
        return param == parameter;
      case OnPathPercent:
        // The parameter is in hundredths: 2500 fires at 25, 50, 75 and 100, and also at 0. Values
        // below 100 would lead to a division by zero.
        return parameter >= 100 && param % (parameter / 100) == 0;
      case OnSomeOneHpNotEnough:
        return HurtFriendNear();
      case NonOfUse:
        // Never fires by an event. The beam of a normal attack looks for skills with this trigger
        // itself.
        return false;
      default:
        return ActorAIBase::IsProbability(parameter);
    }
  };
  if (!fires()) return false;
  // Recorded only when it fires, so a failed check costs nothing. Calling this just to look would
  // use up the trigger.
  ++triggerCount_;
  triggerFrame_ = Clock::FrameCount();
  return true;
}
// The trigger's name, or its number if it has none. For log messages.
static std::string NameOf(SkillTriggerConditions condition) {
  auto& names = EnumNames::Names<SkillTriggerConditions>();
  auto number = static_cast<size_t>(condition);
  // A negative value becomes a huge number here and fails the range check. Names that don't start
  // with a letter count as missing.
  bool isNamed = number < names.size() && std::isalpha(static_cast<unsigned char>(names[number].front()));
  return isNamed ? std::string(names[number]) : std::to_string(static_cast<int>(condition));
}
// Whether the condition for another part of the skill is fulfilled.
bool SkillManager::CheckSkillEffectTrigger(int triggerId) const {
  // A part without a trigger runs whenever the skill does.
  if (triggerId == 0) return true;
  auto trigger = SkillTriggerTemplateVODataCenter::GetTemplateVO(triggerId, true);
  if (!trigger) return false;
  auto* target = myActor_->attackTarget.Get();
  switch (trigger->condition) {
    case BeHpPercent:
      return target && target->IsAvaliable() && IsBelow(target->actorInfo, trigger->parameter);
    case OnHppercent:
      // Unlike in CheckPassiveSkillTrigger, the health conditions hold again at every cast.
      return IsBelow(myActor_->actorInfo, trigger->parameter);
    case OnSomeOneHpNotEnough:
      return HurtFriendNear();
    case OnCastSkill:
      // The parameter is a chance here, while for a passive skill it is compared with the event's
      // value.
      return ActorAIBase::IsProbability(trigger->parameter);
    default:
      Log::Error(Str("Illegal Value: condition=", NameOf(trigger->condition), ", triggerId=", triggerId,
                     " in skillId=", skillTemp->skillId));
      return false;
  }
}

Ptr<WarReportSkill> SkillManager::Report() {
  // Fetched at the first use and then shared by the parts of the skill.
  if (!report_) report_ = myActor_->GetSkillReport(skillTemp->skillId);
  return report_;
}
bool SkillManager::StartSkillEffects(glm::vec3 pos) {
  bool started = false;
  for (size_t i = 0; i < effects.size(); ++i) {
    // The first part's trigger isn't tested here, because it decides about the skill as a whole.
    // ActiveSkillEffect stands last, so a part whose condition fails isn't activated.
    if (!effects[i] || (i > 0 && !CheckSkillEffectTrigger(skillTemp->parts[i].triggerId)) ||
        !effects[i]->ActiveSkillEffect(pos, Report()))
      continue;
    started = true;
    myActor_->skillAI->Play(effects[i]);
  }
  // If no part could start, the cast costs neither mana nor cooldown and isn't counted in the
  // report.
  if (!started) return false;
  TDDebug::LogSkill(Str(myActor_->actorInfo.name, " cast skillId=", skillTemp->skillId));
  ++Report()->castCount;
  StartSkillCD();
  // Set here so that UpdateSkill notices the end even of a skill that is over before its next
  // call.
  wasPlaying_ = true;
  if (myActor_->isCampHero)
    LevelManagerBattle::ChangeMana(-consumeMana);
  else if (myActor_->isInteractive)
    LevelManagerBattle::ShowManaBall(myActor_->Position(), -consumeMana);
  return true;
}
bool SkillManager::UpdateSkill(float cdSpeed) {
  // The cooldown stands still while skills can't be cast. A cdSpeed of 2 takes off 0.1 in a frame
  // of 0.05 seconds, and the result never falls below 0.
  if (CDTime > 0 && LevelManagerBattle::CanCastSkill()) CDTime = std::max(CDTime - Clock::DeltaTime() * cdSpeed, 0.f);
  bool plays = IsPlaying();
  // True only in the update in which the last part has ended, so the total damage is shown once
  // per cast.
  if (wasPlaying_ && !plays && skillType == SkillType::Active) {
    int total = 0;
    for (auto& effect : effects) total += effect ? effect->skillTotalDamage : 0;
    if (total > 0) UIBattleDynamicPanel::ShowBattleTips(total, effects[0] ? effects[0]->ShownPlace() : myActor_->Position());
  }
  return wasPlaying_ = plays;
}
void SkillManager::Interrupt() {
  for (auto& effect : effects)
    if (effect) effect->SkillEffectOver();
  // Without this the next update would take the interruption for a normal end and show the damage.
  wasPlaying_ = false;
}
void SkillManager::ForceProcessBuffOnSelf() {
  for (auto& effect : effects)
    if (effect) {
      // This way bypasses StartSkillEffects along with trigger, cooldown and mana, so each part
      // gets the report here before its buffs are processed.
      effect->LaunchReport(Report());
      effect->ProcessBuff(*myActor_);
    }
}

std::string SkillManager::SkillTip() const {
  using NorvikLocalization::Get;
  int damage = 0, cure = 0;
  for (auto& effect : effects)
    if (effect) {
      damage += effect->GetTotalDamage();
      cure += effect->GetTotalCure();
    }
  std::string text;
  // The numbers are sums over the parts, and a sum of 0 is left out. Each part adds its own text
  // after them.
  if (damage != 0) text += Str(Get("pve_damage"), damage);  // the texts end with a separator that suits the language
  if (cure != 0) text += Str(Get("pve_cure"), cure);
  for (auto& effect : effects)
    if (effect) effect->SkillEffectTip(text);
  return text;
}
