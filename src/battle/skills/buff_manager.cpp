/*
 * Holds the buffs of one actor and tells how they change the damage he takes or passes on. AddBuff
 * keeps at most one buff of each type, which is why a search by type can stop at the first match.
 * Buffs leave the list before their closing work runs, because that work can reach this or another
 * manager again through halos and links. InitBuffMgr has to come first, since it sets the actor on
 * whom the other methods rely.
 */
#include "battle/skills/buff_manager.h"

#include "battle/actor/actor.h"
#include "engine/clock.h"
#include "staticdata/static_data_center.h"

void BuffManager::InitBuffMgr(ActorAIBase& curActor) {
  myActor_ = &curActor;
  ClearBuff();
}
void BuffManager::ClearBuff() {
  // The list is emptied first, so a halo that takes its buffs back from its own carrier finds
  // nothing here. Attributes aren't restored and end effects aren't played.
  for (auto& buff : std::exchange(buffInfoList_, {})) {
    buff->TakeHaloBack();
    buff->Drop();
  }
}
// Called when the attributes without buffs have changed, for example after raising a hero.
void BuffManager::RecountAttributes() {
  for (auto& buff : buffInfoList_)
    if (buff->buffCount > 0) buff->ChangeAttributes();
}

void BuffManager::AddBuff(const std::shared_ptr<SkillEffectAI>& source, int buffId) {
  auto row = myActor_ && myActor_->IsAvaliable() ? SkillBuffTemplateVODataCenter::GetTemplateVO(buffId, true) : nullptr;
  if (!row || (myActor_->isBoss && row->bossImmune == 1)) return;
  if (auto held = Find(row->type)) {
    int now = held->buffTempVO->percentValue, next = row->percentValue;
    bool isSame = held->buffTempVO->buffId == buffId;
    // A weaker buff is refused. For a positive percentValue the larger one is stronger, otherwise
    // the smaller: a held 30 refuses 20, and a held -30 refuses -20. Equal strength with another
    // id replaces the old buff.
    if (!isSame && (next >= 1 ? now > next : now < next)) return;
    buffInfoList_.remove(held);
    if (isSame) {
      // The renewed buff moves to the end and counts as the newest in the update order.
      buffInfoList_.push_back(held);
      return held->AddBuff();
    }
    held->GiveWay();
  }
  auto buff = Make<BuffInfo>();
  buff->buffTempVO = row;
  buff->skillEffectAISource = source;
  buffInfoList_.push_back(buff);
  buff->InitBuffInfo(*myActor_);
}
void BuffManager::UpdateBuffEffect() {
  if (Clock::DeltaTime() == 0) return;  // in a pause a halo would go on giving its buffs, which act each time
  // In this order the oldest buff changes the attributes last.
  for (auto& buff : std::list(buffInfoList_) | std::views::reverse) {
    if (std::find(buffInfoList_.begin(), buffInfoList_.end(), buff) == buffInfoList_.end() || buff->UpdateBuff()) continue;
    buffInfoList_.remove(buff);
    buff->RemoveBuff();
  }
}

// Removes the buffs with these ids from the list, and calls `act` for each. Returns how many of the ids it found; an id that is
// listed twice counts twice.
template <class Act>
static int TakeOut(std::list<Ptr<BuffInfo>>& list, const std::vector<int>& ids, Act act) {
  std::vector<Ptr<BuffInfo>> taken;
  int found = 0;
  list.remove_if([&](auto& buff) {
    auto listed = std::ranges::count(ids, buff->buffTempVO->buffId);
    if (listed > 0) taken.push_back(buff);
    found += static_cast<int>(listed);
    return listed > 0;
  });
  // Only now is the list complete again, so `act` may lead to further changes of it.
  for (auto& buff : taken) act(*buff);
  return found;
}
int BuffManager::RemoveBuff(const std::vector<int>& buffIds) {
  int count = TakeOut(buffInfoList_, buffIds, [](auto& buff) { buff.RemoveBuff(); });
  // The trigger is fired even when nothing was found, with a count of 0.
  myActor_->Fire(SkillTriggerConditions::RemoveBuffCount, count);
  return count;
}
int BuffManager::CalcBuff(const std::vector<int>& buffIds) {
  // The remaining actions run while the buff is already off the list.
  int count = TakeOut(buffInfoList_, buffIds, [](auto& buff) { buff.CalcBuff(); });
  myActor_->Fire(SkillTriggerConditions::CalcBuffCount, count);
  return count;
}
void BuffManager::ModifyBuffCount(int buffId, float percent) {
  for (auto& buff : buffInfoList_)
    if (buff->buffTempVO->buffId == buffId) buff->ResetBuffCount(percent);
}

Ptr<BuffInfo> BuffManager::Find(BuffType type) const {
  for (auto& buff : buffInfoList_)
    if (buff->buffTempVO->type == type) return buff;
  return nullptr;
}
int BuffManager::HasBuff(BuffType type) const {
  auto buff = Find(type);
  // The answer is the number of stacks, so it serves both as a yes or no and as an amount.
  return buff ? buff->stackNum : 0;
}
int BuffManager::HasBuff(int buffId) const {
  for (auto& buff : buffInfoList_)
    if (buff->buffTempVO->buffId == buffId) return buff->stackNum;
  return 0;
}
int BuffManager::HasAny(const std::vector<int>& buffIds) const {
  // The order of the ids decides: the first one held gives the result, and stacks of several buffs
  // aren't added up.
  for (int id : buffIds)
    if (int layers = HasBuff(id)) return layers;
  return 0;
}
bool BuffManager::ConsumeOneBuff(BuffType type) {
  auto buff = Find(type);
  if (!buff) return false;
  // With an amount of 3, the third use removes the buff. That use still counts, so the result is
  // true.
  if (!buff->ConsumeBuff()) {
    buffInfoList_.remove(buff);
    buff->RemoveBuff();
  }
  return true;
}

float BuffManager::ModifyHurtByRange(ActorAIBase& from, float damage) const {
  auto buff = Find(BuffType::AttackRangeChangeDamage);
  if (!buff) return damage;
  // Attackers nearer than half their reach count as close. A range of 200 and a collider radius of
  // 50 give 251, so the buff works below 125.5.
  auto reach = static_cast<float>(from.actorInfo.range + myActor_->actorInfo.colliderRadius + 1);
  return glm::distance(from.Position(), myActor_->Position()) < reach / 2 ? buff->GetModifyPercentValue(damage) : damage;
}
float BuffManager::ModifyHurt(AttackProperty property, float damage) const {
  if (property == AttackProperty::Real) return damage;
  auto own = property == AttackProperty::Physical ? BuffType::PhyAddition : BuffType::MagAddition;
  // The changes build on each other: shares of 0.2 and 0.1 turn 100 into 120 and then 132. The
  // result can be negative, so InitBuffInfo limits it itself.
  for (auto& buff : buffInfoList_)
    if (auto type = buff->buffTempVO->type; type == own || type == BuffType::DamAddition)
      damage = buff->GetModifyPercentValue(damage);
  return damage;
}
void BuffManager::ModifyHurtToOther(float damage, ActorAIBase& from, ActorAIBase& to, BuffType type) const {
  auto buff = Find(type);
  if (!buff) return;
  // These are the values of auraTarget for this kind of buff; Side() reads the same field
  // differently. Near and friend or enemy are meant from the view of the actor who was hurt.
  enum { FriendsNear = 1, EnemiesNear, TheHurt, TheAttacker };
  auto& row = *buff->buffTempVO;
  std::vector<Handle<ActorAIBase>> healed;
  if (row.auraTarget == TheHurt) healed = {&to};
  if (row.auraTarget == TheAttacker) healed = {&from};
  if (auto* side = row.auraTarget == FriendsNear   ? to.GetFriendList()
                   : row.auraTarget == EnemiesNear ? to.GetEnemyList()
                                                   : nullptr)
    for (auto& actor : *side)
      if (glm::distance(actor->Position(), to.Position()) <= static_cast<float>(row.auraRadius)) healed.push_back(actor);
  buff->ConvertDamageToSomebody(damage, healed);
}
void BuffManager::TransportDamageToConnection(float damage) const {
  auto buff = Find(BuffType::Connection);
  if (!buff || damage <= 0 || !buff->InConnecting()) return;
  // Everyone connected on this side takes the full damage, even without a direct link to this
  // actor. With three connected, a hit of 50 costs the other two 50 each.
  for (auto& partner : buff->Side()) {
    auto theirs = partner->buffManager.Find(BuffType::Connection);
    if (partner == myActor_ || !theirs || !theirs->InConnecting()) continue;
    partner->Hurt(myActor_, damage);
    partner->ShowDamageNumber(static_cast<int>(damage));
  }
}
void BuffManager::CheckCounterAttack(ActorAIBase& attacker, float damage, AttackProperty property) const {
  auto buff = Find(BuffType::CounterAttack);
  // Only damage of the property named in the buff is returned.
  if (buff && buff->buffTempVO->attribute == static_cast<int>(property)) buff->ProcessCounterAttack(attacker, damage);
}
void BuffManager::CheckHaloActive(int condition, int times) const {
  if (auto halo = Find(BuffType::Halo)) halo->CheckHaloActiveCondition(condition, times);
}
