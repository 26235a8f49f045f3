#pragma once
#include "battle/skills/skill_effect.h"

// A skill of an actor, with its cool-down.
class SkillManager {
 public:
  // Null when the tables don't know the skill.
  static std::unique_ptr<SkillManager> CreateSkill(ActorAIBase& actor, SkillType type, int skillId, int cdModifier = 0);

  Row<SkillTemplateVO> skillTemp;
  Row<SkillTriggerTemplateVO> skillTriggerTemp;  // the event that triggers a passive skill
  Row<SkillControlTemplateVO> skillCtrlTemp;
  SkillType skillType{};
  std::array<Ptr<SkillEffectAI>, 3> effects;
  SkillTriggerConditions Condition() const {
    return skillTriggerTemp ? skillTriggerTemp->condition : SkillTriggerConditions::Always;
  }

  int consumeMana = 0;
  float skillCooldown = 0, CDTime = 0;  // seconds; CDTime is the remaining time
  float CDPercent() const { return skillCooldown > 0 ? CDTime / skillCooldown : 0; }
  void StartSkillCD() { CDTime = skillCooldown; }
  void ClearSkillCD() { CDTime = 0; }
  bool CanCast() const;

  bool CheckPassiveSkillTrigger(SkillTriggerConditions event, int param);
  bool StartSkillEffects(glm::vec3 pos);  // casts the skill; false: it had no effect
  bool UpdateSkill(float cdSpeed);        // true while the skill is still playing
  void Interrupt();
  void ForceProcessBuffOnSelf();
  bool IsPlaying() const;
  bool IsSummon() const;
  int SkillDamage() const;
  std::string SkillTip() const;

 private:
  bool CheckSkillEffectTrigger(int triggerId) const;
  bool HurtFriendNear() const;
  Ptr<WarReportSkill> Report();
  Handle<ActorAIBase> myActor_;
  Ptr<WarReportSkill> report_;
  int triggerCount_ = 0, triggerFrame_ = -1;
  bool wasPlaying_ = false;
};
