#pragma once
#include "battle/actor/actor.h"
#include "battle/path/pathfinding.h"
#include "staticdata/battle/monsters.h"

class EndPointAI;

// An enemy. It follows its path to the player's end point and fights heroes on the way.
class MonsterAI : public ActorAIBase {
 public:
  // `birthTime`: how long it waits before walking, in units of StaticDataCenter::GetTime.
  void Init(int monsterId, int birthTime);
  void InitPath(int pathId, float pathDist, glm::vec3 curPos);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBattle() override;
  void Clear() override;

  Row<MonsterTemplateVO> enemyTemp;
  Ptr<WarReportMonster> reportMonster;
  Pathfinding pathFinding;
  float curPathDistance = 0;  // the farthest point that it has reached on the path
  int GetPercentDistance() const { return percentDistanceOnPath_; }
  float RemainPathDistance() const {
    return pathFinding.myPathMark ? pathFinding.pathLength - curPathDistance : std::numeric_limits<float>::max();
  }
  int GetDistanceOnPath(ActorAIBase*) override { return pathFinding.myPathMark ? static_cast<int>(RemainPathDistance()) : 0; }

  void ReachEndPoint(EndPointAI& endPoint);
  Handle<MonsterAI> summoner;  // the monster that carries or has summoned this one
  void ShiftShape() { shapeShift = true; }
  bool shapeShift = false;  // it has changed into its second form

  bool CanAttack(ActorAIBase* targetActor) override;
  bool AttackOrAssault() override;
  void CastSkill(AniType type, SkillManager& skill) override;
  void ReportDie() override;
  void HangOver() override;

  void EnterBorn() override;
  void UpdateBorn() override;
  void EnterIdle() override;
  void UpdateIdle() override;
  void EnterMove() override;
  void UpdateMove() override;
  void EnterPortal() override;
  void UpdatePortal() override;
  void QuitPortal() override;
  void EnterMovePos() override;
  void UpdateMovePos() override;
  void EnterAssault() override;
  void UpdateAssault() override;
  void EnterAssaultBack() override;
  void EnterDie() override;
  void UpdateDie() override;
  void QuitDie() override;
  void UpdateDisappear() override;
  void EnterWin() override;
  void UpdateWin() override;
  void EnterCastSkill() override;
  void UpdateCastSkill() override;
  void QuitCastSkill() override;
  void EnterReachEnd() override;
  void UpdateReachEnd() override;
  void QuitReachEnd() override;
  void EnterHang() override;
  void UpdateHang() override;

 protected:
  void BuildActorInfo();
  virtual Ptr<WarReportActor> FindReport(int monsterId);
  bool MoveOnPath(float speed);
  void BackToMyPath();
  virtual void MoveOver(EndPointAI* endPoint);  // called at the end of the path; the monster has escaped

 private:
  bool WaitToWalk();
  void StandOnPath();
  void CheckMovePathPercent();
  void CheckStartPortal();
  void EndPortal();
  void EndSlowDeath();
  void EndPreCast();

  int percentDistanceOnPath_ = 0;
  float birthIdleTime_ = 0;
  float portalSpeed_ = 0, portalStartTime_ = 0;
  bool isPortalArrived_ = false;
  Handle<EndPointAI> endPoint_;  // the end point that it is attacking
  float endPointHitTime_ = 0;
  bool isBossPlayDieEffect_ = false;
  bool hasFallen_ = false;  // prevents a second death, which a skill triggered by the first one could cause
  // Above 0 while a skill is being prepared. Leaving that state cancels the skill.
  float preCastSkillTime_ = 0;
  char castPart_ = 0;  // the present part of an animation in three parts: a, b or c
  Handle<EffectData> castWarning_;
};
