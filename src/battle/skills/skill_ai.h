#pragma once
#include "battle/skills/skill.h"
#include "engine/routine.h"

enum class AniType;

// An actor's skills: the active one, and the passive ones that events fire. One plays at a time, and while the active one does,
// no other begins.
class SkillAIBase : public Component {
 public:
  Handle<ActorAIBase> myActor;
  std::unique_ptr<SkillManager> skill1;  // the active one
  std::array<std::unique_ptr<SkillManager>, 3> passiveSkills;

  virtual void InitSkillData(ActorAIBase& actor);
  virtual void InitPassiveSkillData() {}  // a hero that is raised has better ones
  void ChangeCDSpeed(float newPercent) { skillCDSpeed = newPercent; }
  bool UpdateSkill();  // plays one frame; true while a skill plays
  // Something happened that may fire a passive skill; true when one was played.
  bool CheckAndPlayPassiveTigger(SkillTriggerConditions event, int param = 0);
  bool PlayPassiveSkilll(SkillManager& passive);
  SkillManager* GetPassiveSkill(int skillId) const;
  // The player's cast, at a place or in a direction.
  bool PlayHeroSkill(glm::vec3 pos);
  bool PlayHeroSkillDir(glm::vec3 dir);
  bool PlayActiveSkill(glm::vec3 pos);
  bool PlayActiveSkillDir(glm::vec3 dir);
  bool CanActiveSkill() const;
  void Interrupt();
  void InterruptPassive();

  // So that the first cast waits for nothing.
  void PreloadActiveEffect();
  void PreloadPassiveEffect();

  // A part of a skill, from what is seen of the cast to its last hit.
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
  static int getPveHeroLvUpSkill(int skillId);  // the better skill of a raised hero; itself when there is none
  int skillOrder() const { return skill1 ? skill1->SkillDamage() : 0; }  // the mightier stands first on the bar
};
class SkillAIPvpHero : public SkillAIBase {
 public:
  void InitSkillData(ActorAIBase& actor) override;
};
class SkillAIInteractive : public SkillAIBase {
 public:
  void InitSkillData(ActorAIBase& actor) override;
};
