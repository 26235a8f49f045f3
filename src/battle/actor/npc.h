#pragma once
#include "battle/actor/monster.h"

// A monster that fights for the player. It follows a path or stands at its mark, and fights the enemies it meets. The battle is
// won when it reaches the end of the path and lost when it dies. If it only has to survive, its remaining hit points are the
// result.
class NpcAI : public MonsterAI {
 public:
  float guardAngle = 180;  // the direction in which it looks when it stands
  void Init(int monsterId, int pathId);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBattle() override;
  void ReportDie() override { ++reportHero->reportActor->dieCount; }
  Ptr<WarReportHero> reportHero;

  bool CanAttack(ActorAIBase* targetActor) override { return ActorAIBase::CanAttack(targetActor); }
  bool AttackOrAssault() override { return ActorAIBase::AttackOrAssault(); }
  void CastSkill(AniType type, SkillManager& skill) override;  // its skills can't be interrupted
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
