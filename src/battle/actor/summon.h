#pragma once
#include "battle/actor/actor.h"
#include "staticdata/battle/monsters.h"

// A fighter that a hero's skill summons for a limited time. Its attributes are a share of the hero's.
class SummonAI : public ActorAIBase {
 public:
  void InitSummonData(const SkillEffectTemplateVO& effect, glm::vec3 posBirth, ActorAIBase& summoner);  // call this before Init
  void Init(int monsterId);
  void InitAtt() override;
  void UpdateTimer() override;
  void ReportDie() override;
  bool AttackOrAssault() override;

  void EnterBorn() override { PlayFor(AniType::ChuSheng01); }
  void UpdateBorn() override;
  void EnterIdle() override { PlayFor(AniType::DaiJi01); }
  void UpdateIdle() override;
  void EnterAssault() override { PlayFor(AniType::PaoBu01); }
  void UpdateAssault() override;
  void EnterAssaultBack() override { PlayFor(AniType::PaoBu01); }
  void UpdateAssaultBack() override;
  void EnterDie() override;
  void UpdateDie() override;
  void UpdateDisappear() override;

 private:
  Handle<ActorAIBase> summoner_;
  Ptr<WarReportMonster> reportMonster_;
  glm::vec3 birthPos_{0};
  float lifeTime_ = 0, attRatio_ = 0;
  bool goesWithSummoner_ = false, isAging_ = false;
};
