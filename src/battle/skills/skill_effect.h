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

// One of up to three parts of a skill: its targets, its timing and its effect.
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
  int showEffectId = 0;  // the visible effect of the cast
  bool canPlayShow = false;
  bool isPlaying = false;
  int casts = 0;             // number of casts; a new cast ends the one that is still playing
  int skillTotalDamage = 0;  // damage dealt by the present cast

  // Casts this part. False: it reaches nobody.
  bool ActiveSkillEffect(glm::vec3 pos, const Ptr<WarReportSkill>& skillReport);
  bool LaunchReport(const Ptr<WarReportSkill>& skillReport);           // begins a cast whose steps the caller carries out
  bool ActiveBuffSkillEffect(const Ptr<WarReportSkill>& skillReport);  // casts it with a single, immediate hit
  void ProcessSkillEffect();                                           // hits all targets once
  void SkillEffectOver() { isPlaying = false; }                        // ends the cast; projectiles in flight go on
  void ShowRelease(const EffectTemplateVO& seen) const;
  void ShowPlacement() const;
  glm::vec3 ShownPlace() const;
  Ptr<WarReportSkill> reportSkill;
  Ptr<WarReportSkillEffect> report;
  void ReportHit(bool isCrit = false, int value = 0);

  // The targets.
  glm::vec3 posTarget{0};
  bool CheckInRange(const ActorAIBase& targetActor) const;
  glm::vec3 GetRandomPosInTargetRange() const;

  // The effect on a target.
  void CalculateSkillDamage(ActorAIBase& actorTo);
  float GetDamage() const;
  float GetDamageBySkillEffect();  // damage that the caster pays for with his own hit points
  float GetCure() const;
  bool ProcessBuff(ActorAIBase& actor);

  bool IsDamage() const;
  bool IsSummon() const;
  int GetPreCastTime() const;  // in units of StaticDataCenter::GetTime
  int GetTotalDamage() const { return static_cast<int>(GetDamage()) * std::max(skillEffectTemp->amount, 1); }
  int GetTotalCure() const { return static_cast<int>(GetCure()) * std::max(skillEffectTemp->amount, 1); }
  void SkillEffectTip(std::string& text) const;
  ActorAIBase* GetCastWarningTarget(float& range) const;

 private:
  bool GetTargetPos(glm::vec3 pos);
  std::vector<ActorAIBase*> GetTargetList(bool& isSpecificTarget) const;
  std::optional<bool> ApplyTo(ActorAIBase& actor);  // whether the actor is hit; empty: this type has no direct effect
  void AddBuffs(ActorAIBase& actor);
  void ProcessSummon();
  int clearBuffCount_ = 0;
};
