#pragma once
#include "battle/actor/actor_info.h"
#include "battle/level/wave_record.h"
#include "engine/scene_object.h"
#include "staticdata/battle/skills.h"

class ActorAIBase;
class EffectData;
class SkillManager;
enum class AttackProperty;
struct EffectTemplateVO;

// One of up to three things that a skill does: whom it reaches, when, and what it does to them.
class SkillEffectAI : public std::enable_shared_from_this<SkillEffectAI> {
 public:
  SkillEffectAI(ActorAIBase& caster, const SkillManager& skill, const SkillPart& part, int showEffectId, bool canPlayShow);

  Handle<ActorAIBase> myActor;
  Row<SkillTemplateVO> skillTemp;
  Row<SkillControlTemplateVO> skillCtrlTemp;
  Row<SkillEffectTemplateVO> skillEffectTemp;
  Row<SkillTargetTemplateVO> skillTargetTemp;
  SkillType skillType{};
  AttackProperty attackProperty{};
  int buffId = 0, startDelay = 0;
  int showEffectId = 0;  // the effect that is seen when the skill is cast
  bool canPlayShow = false;
  bool isPlaying = false;
  int casts = 0;             // a new one takes the place of what still plays
  int skillTotalDamage = 0;  // the damage that this cast has done so far

  // A cast: false when it reaches nobody.
  bool ActiveSkillEffect(glm::vec3 pos, const Ptr<WarReportSkill>& skillReport);
  bool LaunchReport(const Ptr<WarReportSkill>& skillReport);           // begins a cast that its caller carries out
  bool ActiveBuffSkillEffect(const Ptr<WarReportSkill>& skillReport);  // a cast that hits once and at once
  void ProcessSkillEffect();                                           // hits all targets once
  void SkillEffectOver() { isPlaying = false; }                        // ends the cast; projectiles that fly already fly on
  void ShowRelease(const EffectTemplateVO& seen) const;
  void ShowPlacement() const;
  glm::vec3 ShownPlace() const;
  Ptr<WarReportSkill> reportSkill;
  Ptr<WarReportSkillEffect> report;
  void ReportHit(bool isCrit = false, int value = 0);

  // Whom it reaches.
  glm::vec3 posTarget{0};
  bool CheckInRange(const ActorAIBase& targetActor) const;
  glm::vec3 GetRandomPosInTargetRange() const;

  // What it does to one.
  void CalculateSkillDamage(ActorAIBase& actorTo);
  float GetDamage() const;
  float GetDamageBySkillEffect();  // the damage that the caster pays for with health of its own
  float GetCure() const;
  bool ProcessBuff(ActorAIBase& actor);

  bool IsDamage() const;
  bool IsSummon() const;
  int GetPreCastTime() const;  // for StaticDataCenter::GetTime
  int GetTotalDamage() const { return static_cast<int>(GetDamage()) * std::max(skillEffectTemp->amount, 1); }
  int GetTotalCure() const { return static_cast<int>(GetCure()) * std::max(skillEffectTemp->amount, 1); }
  void SkillEffectTip(std::string& text) const;
  ActorAIBase* GetCastWarningTarget(float& range) const;

 private:
  bool GetTargetPos(glm::vec3 pos);
  std::vector<ActorAIBase*> GetTargetList(bool& isSpecificTarget) const;
  std::optional<bool> ApplyTo(ActorAIBase& actor);  // whether it is hit; none for a type that can't be applied
  void AddBuffs(ActorAIBase& actor);
  void ProcessSummon();
  int clearBuffCount_ = 0;
};
