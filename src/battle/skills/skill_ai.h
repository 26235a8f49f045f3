#pragma once
#include "battle/skills/skill.h"
#include "engine/routine.h"

enum class AniType;

// The skills of an actor: an active one, and passive ones that events trigger. Only one plays at a time, and none begins while
// the active one is playing.
class SkillAIBase : public Component {
 public:
  Handle<ActorAIBase> myActor;
  std::unique_ptr<SkillManager> skill1;  // the active skill
  std::array<std::unique_ptr<SkillManager>, 3> passiveSkills;

  virtual void InitSkillData(ActorAIBase& actor);
  virtual void InitPassiveSkillData() {}  // called again when a hero is raised, who then has better skills
  void ChangeCDSpeed(float newPercent) { skillCDSpeed = newPercent; }
  bool UpdateSkill();  // plays one frame; true while a skill is playing
  // Tells the passive skills about an event. True if one of them was played.
  bool CheckAndPlayPassiveTigger(SkillTriggerConditions event, int param = 0);
  bool PlayPassiveSkilll(SkillManager& passive);
  SkillManager* GetPassiveSkill(int skillId) const;
  // The player casts the skill, at a place or in a direction.
  bool PlayHeroSkill(glm::vec3 pos);
  bool PlayHeroSkillDir(glm::vec3 dir);
  bool PlayActiveSkill(glm::vec3 pos);
  bool PlayActiveSkillDir(glm::vec3 dir);
  bool CanActiveSkill() const;
  void Interrupt();
  void InterruptPassive();

  // Load the effects in advance, so that the first cast isn't delayed.
  void PreloadActiveEffect();
  void PreloadPassiveEffect();

  // Plays a part of a skill, from the caster's effect to the last hit.
  Routine Play(Ptr<SkillEffectAI> effect);

 protected:
  void SetSkills(int active, std::array<int, 3> passive);
  void SetPassiveSkills(std::array<int, 3> passive);

 private:
  void PlayEffectAudio(const SkillControlTemplateVO& control);
  Routine PlayLater(int soundId, float seconds);
  float skillCDSpeed = 1;
};

class SkillAIBoss : public SkillAIBase {
 public:
  void InitSkillData(ActorAIBase& actor) override;
};
class SkillAIHero : public SkillAIBase {
 public:
  void InitSkillData(ActorAIBase& actor) override;
  void InitPassiveSkillData() override;
  static int getPveHeroLvUpSkill(int skillId);  // the better version for a raised hero, or the same skill if there is none
  // For sorting the skill bar: the strongest skill comes first.
  int skillOrder() const { return skill1 ? skill1->SkillDamage() : 0; }
};
class SkillAIPvpHero : public SkillAIBase {
 public:
  void InitSkillData(ActorAIBase& actor) override;
};
class SkillAIInteractive : public SkillAIBase {
 public:
  void InitSkillData(ActorAIBase& actor) override;
};
