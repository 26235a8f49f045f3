#pragma once
#include "battle/level/wave_record.h"
#include "engine/scene_object.h"
#include "staticdata/battle/buffs.h"

class ActorAIBase;
class EffectData;
class SkillEffectAI;

// Something that a skill has left on an actor for a while. Changed attributes are always reckoned from what the actor has without
// any buff, so they never add up.
struct BuffInfo {
  Row<SkillBuffTemplateVO> buffTempVO;
  Handle<ActorAIBase> myActor;
  Ptr<SkillEffectAI> skillEffectAISource;  // the skill that has left the buff, with the actor who cast it
  int stackNum = 0;
  int buffCount = 0;  // how often it has acted, or the charges that are used up
  Ptr<WarReportBuff> report;

  void InitBuffInfo(ActorAIBase& carrier);
  void AddBuff();     // again: one more layer, and from its beginning
  bool UpdateBuff();  // false when it is over
  void RemoveBuff();
  void Drop();     // removes its effects and links, but sets no attributes back
  void GiveWay();  // to a stronger one of its type, which may not touch the same
  void TakeHaloBack();
  void ChangeAttributes();  // as its type says
  bool ConsumeBuff() { return ++buffCount < buffTempVO->amount; }
  void ResetBuffCount(float percent);  // leaves it that share of its actions
  void CalcBuff();                     // does at once what it had still to do
  void CheckHaloActiveCondition(int condition, int times);
  void ProcessCounterAttack(ActorAIBase& actorTarget, float damage);                                   // gives it a share back
  void ConvertDamageToSomebody(float damage, const std::vector<Handle<ActorAIBase>>& actorsTo) const;  // heals them with a share
  void ReportHit(int value) const;  // adds the health that a tick has taken to the battle's report
  void ReportCure(int value) const;

  float GetPercentValue(float baseValue) const;        // the buff's share of that value
  float GetModifyPercentValue(float baseValue) const;  // the value with it
  static std::string BuffTip(const SkillBuffTemplateVO& buff, int attack);

  // All connected actors of a side take the damage of each. Everybody links to one other, the nearest that is free.
  std::vector<Handle<ActorAIBase>> partners;
  std::vector<Handle<EffectData>> links;
  void AddConnection(const Handle<ActorAIBase>& partner, EffectData* link);
  bool InConnecting() const { return !partners.empty(); }
  bool linksTo = false, isLinkedTo = false;
  std::vector<Handle<ActorAIBase>> Side() const;  // the actors whom a halo or a connection is for, whoever carries it

 private:
  void ProcessBuff();
  void RestoreBuff();
  void SpreadHalo();
  void Connect();
  void ShowTemptation();
  float Share() const;
  float buffTime_ = 0;
  float baseAttack_ = 0;  // the attack by which healing and damage over time are reckoned
  int haloActive_ = 0;
  Handle<EffectData> buffEffect_, effectTemptation_;
};
