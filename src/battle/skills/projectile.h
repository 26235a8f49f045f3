#pragma once
#include "battle/skills/skill_effect.h"
#include "show/effect_data.h"

// What brings a hit from the attacker to the target. It stands on the effect that is seen flying.
class AttackAIBase : public Component {
 public:
  // Of a normal attack, or of a skill: the kind of flight is the effect's or the skill's. Null when nothing flies; what only the
  // effect's own art could bring hits at once then.
  static AttackAIBase* ShootBullet(EffectData& effect, ActorAIBase& from, ActorAIBase* to, const Ptr<SkillEffectAI>& skill = {},
                                   float angle = 0);
  static AttackAIBase* ShootSkill(const Ptr<SkillEffectAI>& skill);  // sends out the projectile of a cast

  // The effect's art may bring one of these itself; it serves the kinds of flight that have none of their own.
  static AttackAIBase* HeldBy(EffectData& effect);

  bool isRunning = false;
  void Step() override;
  void Release();

 protected:
  virtual bool InitAI() { return true; }                   // false: it doesn't fly
  virtual void Fly(float seconds) = 0;                     // moves it by one frame
  virtual bool EndsWithItsSight() const { return false; }  // else it is seen until it ends
  void Hit(ActorAIBase& target);
  SceneObject& Flying() const { return effectData_->Owner(); }
  bool MoveTo(glm::vec3 place, float seconds);                // true when it is there
  void MoveTilted(glm::vec3 way, float step, float degrees);  // up from the way
  glm::vec3 Position() const { return Flying().WorldPosition(); }
  glm::vec3 AheadOfAttacker(float distance) const;
  // Shot at nobody it goes straight ahead, and whoever comes into its reach becomes its target. True at the end of its way.
  bool SeekAhead(float seconds);
  void ArriveAt(glm::vec3 place);  // the end of a flight to one target
  bool IsInReach(ActorAIBase& target) const;
  std::vector<Handle<ActorAIBase>> Candidates() const;  // of the target's side
  ActorAIBase* GetClosestTarget(glm::vec3 to);          // the nearest actor that this projectile hasn't hit yet
  std::vector<ActorAIBase*> GetClosestTargets(glm::vec3 to, size_t needCount) const;  // in reach of the skill; they stay
  bool MayHitMore() const { return countMax_ <= 0 || count_ < countMax_; }

  Handle<EffectData> effectData_;
  Row<EffectTemplateVO> effectTemp_;
  Ptr<SkillEffectAI> skill_;  // none: a normal attack
  Handle<ActorAIBase> from_, to_;
  bool atHeroes_ = false;
  float speed_ = 2000, angle_ = 0;
  float radius_ = 0;  // within which it hits in passing
  int count_ = 0, countMax_ = 0;
  std::vector<Handle<ActorAIBase>> left_;  // the actors that it can still hit
  glm::vec3 start_{0}, ahead_{0};          // from there, and to here when it has no target

 private:
  void SetMoveSpeed(int speed);
  AttackAIBase* Start(EffectData& effect, const Ptr<SkillEffectAI>& skill, ActorAIBase& from, ActorAIBase* to,
                      float angle = 0);  // null when it doesn't fly
  template <class T>
  static T* Launch(EffectData& effect, const Ptr<SkillEffectAI>& skill, ActorAIBase& from, ActorAIBase* to, float angle = 0);
  friend class AttackLightningChainAI;
  friend class AttackFollowAI;
};

class AttackLineAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  bool pierces_ = false, hitsInPassing_ = false, isFree_ = false;  // free: it flies on to the end of its way
  glm::vec3 goal_{0};
};
// From one to the next, with a short rest on each.
class AttackBounceAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  bool FindNext();
  bool rests_ = false;
  float rest_ = 0;
  glm::vec3 place_{0};  // the place of the actor that was hit last
};
// Lightning: each link hits at once and passes on.
class AttackLightningChainAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  bool EndsWithItsSight() const override { return true; }
  void PassOn();
  float untilNext_ = 0;
  bool hasPassed_ = false;
};
// Lies at its target from the start.
class AttackInstantAI : public AttackAIBase {
 protected:
  void Fly(float seconds) override;
  bool EndsWithItsSight() const override { return true; }
};
// Bends upwards on its way, and down again after a target that has moved on.
class AttackArcAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  int aspect = 1;
  float totalDistance_ = 0;
  glm::vec3 goal_{0};
};
// Pitched up a little, to where its target was.
class AttackParabolaAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  float totalDistance_ = 0;
  glm::vec3 goal_{0};
};
// A beam that rests on its target and hits again and again.
class AttackFollowAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  float untilHit_ = 0;
};
// A place on the ground that works for a while.
class AttackGround : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  float time_ = 0;
};

// Of the battle's scene: one for all who shoot.
class AttackManager : public Component {
 public:
  static inline Handle<AttackManager> Instance;
  static AttackManager* GetInstance() { return Instance; }
  void OnCreate() override { Instance = this; }
};
// What a hit brings along.
class AttackInfo : public Component {
 public:
  float damage = 0, percent = 0;
  Row<SkillTemplateVO> skillTemp;
  Row<SkillEffectTemplateVO> skillEffectTemp;
};
