#pragma once
#include "battle/level/wave_record.h"
#include "engine/scene_object.h"
#include "staticdata/battle/buffs.h"

class ActorAIBase;
class EffectData;
class SkillEffectAI;

// A temporary effect of a skill on an actor. Changed attributes are always calculated from the attributes without buffs, so
// changes don't accumulate.
struct BuffInfo {
  Row<SkillBuffTemplateVO> buffTempVO;
  Handle<ActorAIBase> myActor;
  Ptr<SkillEffectAI> skillEffectAISource;  // the skill that caused the buff, with its caster
  int stackNum = 0;
  int buffCount = 0;  // how often the buff has acted, or how many charges were used
  Ptr<WarReportBuff> report;

  void InitBuffInfo(ActorAIBase& carrier);
  void AddBuff();     // adds a stack, and starts the time again
  bool UpdateBuff();  // false: the buff is over
  void RemoveBuff();
  void Drop();     // removes effects and links, but doesn't restore attributes
  void GiveWay();  // called when a stronger buff of the same type replaces this one; restores what the new one may not change
  void TakeHaloBack();
  void ChangeAttributes();  // changes the attributes for the buff's type
  bool ConsumeBuff() { return ++buffCount < buffTempVO->amount; }
  void ResetBuffCount(float percent);  // uses up actions, so that this share of them is left
  void CalcBuff();                     // carries out all remaining actions at once
  void CheckHaloActiveCondition(int condition, int times);
  void ProcessCounterAttack(ActorAIBase& actorTarget, float damage);  // returns a share of the damage to the attacker
  // Heals these actors by a share of the damage.
  void ConvertDamageToSomebody(float damage, const std::vector<Handle<ActorAIBase>>& actorsTo) const;
  void ReportHit(int value) const;  // adds a tick's damage to the battle's report
  void ReportCure(int value) const;

  float GetPercentValue(float baseValue) const;        // the share of the value that the buff stands for
  float GetModifyPercentValue(float baseValue) const;  // the value after the buff's change
  static std::string BuffTip(const SkillBuffTemplateVO& buff, int attack);

  // Connected actors of a side share all damage. Each is linked to one other actor: the nearest without a link.
  std::vector<Handle<ActorAIBase>> partners;
  std::vector<Handle<EffectData>> links;
  void AddConnection(const Handle<ActorAIBase>& partner, EffectData* link);
  bool InConnecting() const { return !partners.empty(); }
  bool linksTo = false, isLinkedTo = false;
  std::vector<Handle<ActorAIBase>> Side() const;  // the actors to whom a halo or a connection applies

 private:
  void ProcessBuff();
  void RestoreBuff();
  void SpreadHalo();
  void Connect();
  void ShowTemptation();
  float Share() const;
  float buffTime_ = 0;
  float baseAttack_ = 0;  // the caster's attack, from which healing and damage over time are calculated
  int haloActive_ = 0;
  Handle<EffectData> buffEffect_, effectTemptation_;
};
