#pragma once
#include <list>

#include "battle/skills/buff.h"

enum class AttackProperty { Physical, Magic, Real };

// The buffs of an actor, the newest last. Of one type the stronger stays.
class BuffManager {
 public:
  void InitBuffMgr(ActorAIBase& curActor);
  void ClearBuff();  // without their endings: the actor is gone
  void UpdateBuffEffect();
  void RecountAttributes();
  void AddBuff(const std::shared_ptr<SkillEffectAI>& source, int buffId);
  int RemoveBuff(const std::vector<int>& buffIds);  // how many
  int CalcBuff(const std::vector<int>& buffIds);
  void ModifyBuffCount(int buffId, float percent);

  Ptr<BuffInfo> Find(BuffType type) const;
  int HasBuff(BuffType type) const;  // how many layers of this type there are
  int HasBuff(int buffId) const;
  int HasAny(const std::vector<int>& buffIds) const;  // the layers of the first of these buffs that the actor has
  bool ConsumeOneBuff(BuffType type);                 // uses one of its charges

  // What the buffs make of a damage.
  float ModifyHurtByRange(ActorAIBase& from, float damage) const;  // from near
  float ModifyHurt(AttackProperty property, float damage) const;
  void ModifyHurtToOther(float damage, ActorAIBase& from, ActorAIBase& to, BuffType type) const;  // heals somebody with a share
  void TransportDamageToConnection(float damage) const;
  void CheckCounterAttack(ActorAIBase& attacker, float damage, AttackProperty property) const;
  void CheckHaloActive(int condition, int times) const;

 private:
  std::list<Ptr<BuffInfo>> buffInfoList_;
  Handle<ActorAIBase> myActor_;
};
