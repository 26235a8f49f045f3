#pragma once
#include <list>

#include "battle/skills/buff.h"

enum class AttackProperty { Physical, Magic, Real };

// The buffs of an actor, newest last. Only the strongest buff of each type is kept.
class BuffManager {
 public:
  void InitBuffMgr(ActorAIBase& curActor);
  void ClearBuff();  // without the effects of their ending, because the actor is gone
  void UpdateBuffEffect();
  void RecountAttributes();
  void AddBuff(const std::shared_ptr<SkillEffectAI>& source, int buffId);
  int RemoveBuff(const std::vector<int>& buffIds);  // returns the number of removed buffs
  int CalcBuff(const std::vector<int>& buffIds);
  void ModifyBuffCount(int buffId, float percent);

  Ptr<BuffInfo> Find(BuffType type) const;
  int HasBuff(BuffType type) const;  // the number of stacks of this type
  int HasBuff(int buffId) const;
  int HasAny(const std::vector<int>& buffIds) const;  // the number of stacks of the first of these buffs that the actor has
  bool ConsumeOneBuff(BuffType type);                 // uses a charge of a buff; false: the actor has none

  // The damage after the buffs have changed it.
  float ModifyHurtByRange(ActorAIBase& from, float damage) const;  // damage from nearby attackers
  float ModifyHurt(AttackProperty property, float damage) const;
  // Heals an actor by a share of the damage.
  void ModifyHurtToOther(float damage, ActorAIBase& from, ActorAIBase& to, BuffType type) const;
  void TransportDamageToConnection(float damage) const;
  void CheckCounterAttack(ActorAIBase& attacker, float damage, AttackProperty property) const;
  void CheckHaloActive(int condition, int times) const;

 private:
  std::list<Ptr<BuffInfo>> buffInfoList_;
  Handle<ActorAIBase> myActor_;
};
