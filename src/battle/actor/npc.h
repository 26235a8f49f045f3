#pragma once
#include "battle/actor/monster.h"

// A monster by its row, but on the player's side: it walks its path, or stands where it was placed, and fights whom it meets. The
// battle is won when it arrives, and lost when it falls; where it is only to hold out, what is left of it counts.
class NpcAI : public MonsterAI {
 public:
  float guardAngle = 180;  // to which it looks, standing
  void Init(int monsterId, int pathId);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBattle() override;
  void ReportDie() override { ++reportHero->reportActor->dieCount; }
  Ptr<WarReportHero> reportHero;

  bool CanAttack(ActorAIBase* targetActor) override { return ActorAIBase::CanAttack(targetActor); }
  bool AttackOrAssault() override { return ActorAIBase::AttackOrAssault(); }
  void CastSkill(AniType type, SkillManager& skill) override;  // nobody can break it
  void EnterCastSkill() override { PlayFor(skillAnimType); }
  void UpdateCastSkill() override;
  void UpdateBorn() override;
  void EnterIdle() override;
  void UpdateIdle() override;
  void UpdateMove() override;
  void UpdateAssault() override;
  void EnterAssaultBack() override;
  void UpdateAssaultBack() override;
  void EnterDie() override;
  void UpdateDie() override;
  void UpdateDisappear() override {}

 protected:
  Ptr<WarReportActor> FindReport(int monsterId) override;
  void MoveOver(EndPointAI* endPoint) override;

 private:
  bool HasPath() const { return pathFinding.myPathMark; }
  bool TryMove();
};
