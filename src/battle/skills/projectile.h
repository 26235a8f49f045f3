#pragma once
#include "battle/skills/skill_effect.h"
#include "show/effect_data.h"

// Carries a hit from the attacker to the target. The component belongs to the visible effect that flies.
class AttackAIBase : public Component {
 public:
  // Shoots an effect, for a normal attack (without `skill`) or for a skill. The effect or the skill defines the kind of flight.
  // Returns null if nothing flies. Some kinds need a component in the effect's asset; without it they hit at once.
  static AttackAIBase* ShootBullet(EffectData& effect, ActorAIBase& from, ActorAIBase* to, const Ptr<SkillEffectAI>& skill = {},
                                   float angle = 0);
  static AttackAIBase* ShootSkill(const Ptr<SkillEffectAI>& skill);  // shoots the projectile of a skill that was cast

  // The component in the effect's asset, for kinds of flight that this code doesn't provide.
  static AttackAIBase* HeldBy(EffectData& effect);

  bool isRunning = false;
  void Step() override;
  void Release();

 protected:
  virtual bool InitAI() { return true; }                   // false: it can't fly
  virtual void Fly(float seconds) = 0;                     // moves it by one frame
  virtual bool EndsWithItsSight() const { return false; }  // true: it ends together with its visible effect
  void Hit(ActorAIBase& target);
  SceneObject& Flying() const { return effectData_->Owner(); }
  bool MoveTo(glm::vec3 place, float seconds);                // true: the place is reached
  void MoveTilted(glm::vec3 way, float step, float degrees);  // `degrees`: how far it is tilted up
  glm::vec3 Position() const { return Flying().WorldPosition(); }
  glm::vec3 AheadOfAttacker(float distance) const;
  // Flies straight ahead until an actor comes into reach, who becomes the target. True at the end of the way.
  bool SeekAhead(float seconds);
  void ArriveAt(glm::vec3 place);  // ends a flight to a single target
  bool IsInReach(ActorAIBase& target) const;
  std::vector<Handle<ActorAIBase>> Candidates() const;  // actors of the target's side
  ActorAIBase* GetClosestTarget(glm::vec3 to);          // the nearest actor that it hasn't hit yet
  // Within the skill's range; they can be hit again later.
  std::vector<ActorAIBase*> GetClosestTargets(glm::vec3 to, size_t needCount) const;
  bool MayHitMore() const { return countMax_ <= 0 || count_ < countMax_; }

  Handle<EffectData> effectData_;
  Row<EffectTemplateVO> effectTemp_;
  Ptr<SkillEffectAI> skill_;  // null: a normal attack
  Handle<ActorAIBase> from_, to_;
  bool atHeroes_ = false;
  float speed_ = 2000, angle_ = 0;
  float radius_ = 0;  // distance at which it hits actors while passing
  int count_ = 0, countMax_ = 0;
  std::vector<Handle<ActorAIBase>> left_;  // actors that it can still hit
  glm::vec3 start_{0}, ahead_{0};          // the start, and the destination if there is no target

 private:
  void SetMoveSpeed(int speed);
  AttackAIBase* Start(EffectData& effect, const Ptr<SkillEffectAI>& skill, ActorAIBase& from, ActorAIBase* to,
                      float angle = 0);  // null: it can't fly
  template <class T>
  static T* Launch(EffectData& effect, const Ptr<SkillEffectAI>& skill, ActorAIBase& from, ActorAIBase* to, float angle = 0);
  friend class AttackLightningChainAI;
  friend class AttackFollowAI;
};

class AttackLineAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  // `isFree_`: flies to the end of its range instead of following a target.
  bool pierces_ = false, hitsInPassing_ = false, isFree_ = false;
  glm::vec3 goal_{0};
};
// Jumps from one target to the next, with a short pause at each.
class AttackBounceAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  bool FindNext();
  bool rests_ = false;
  float rest_ = 0;
  glm::vec3 place_{0};  // the place of the last target
};
// Chain lightning: each link hits at once and then creates the next one.
class AttackLightningChainAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  bool EndsWithItsSight() const override { return true; }
  void PassOn();
  float untilNext_ = 0;
  bool hasPassed_ = false;
};
// Appears directly at its target.
class AttackInstantAI : public AttackAIBase {
 protected:
  void Fly(float seconds) override;
  bool EndsWithItsSight() const override { return true; }
};
// Rises during the flight and comes down on the target, even if that has moved.
class AttackArcAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  int aspect = 1;
  float totalDistance_ = 0;
  glm::vec3 goal_{0};
};
// Flies in a slight arc to the place where its target was.
class AttackParabolaAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  float totalDistance_ = 0;
  glm::vec3 goal_{0};
};
// A beam that stays on its target and hits repeatedly.
class AttackFollowAI : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  float untilHit_ = 0;
};
// An area on the ground that hits repeatedly for some time.
class AttackGround : public AttackAIBase {
 protected:
  bool InitAI() override;
  void Fly(float seconds) override;
  float time_ = 0;
};

// Belongs to the battle's scene. There is one for all projectiles.
class AttackManager : public Component {
 public:
  static inline Handle<AttackManager> Instance;
  static AttackManager* GetInstance() { return Instance; }
  void OnCreate() override { Instance = this; }
};
// The values that a hit carries.
class AttackInfo : public Component {
 public:
  float damage = 0, percent = 0;
  Row<SkillTemplateVO> skillTemp;
  Row<SkillEffectTemplateVO> skillEffectTemp;
};
