#pragma once
#include "battle/actor/actor.h"
#include "battle/path/pathfinding.h"
#include "staticdata/battle/monsters.h"

class EndPointAI;

// Walks its path to the player's end point, and fights whom it meets on the way.
class MonsterAI : public ActorAIBase {
 public:
  void Init(int monsterId, int birthTime);  // how long it waits before it walks, for StaticDataCenter::GetTime
  void InitPath(int pathId, float pathDist, glm::vec3 curPos);
  void InitData(int actorId) override;
  void InitAtt() override;
  void StartBattle() override;
  void Clear() override;

  Row<MonsterTemplateVO> enemyTemp;
  Ptr<WarReportMonster> reportMonster;
  Pathfinding pathFinding;
  float curPathDistance = 0;  // the farthest that it has been
  int GetPercentDistance() const { return percentDistanceOnPath_; }
  float RemainPathDistance() const {
    return pathFinding.myPathMark ? pathFinding.pathLength - curPathDistance : std::numeric_limits<float>::max();
  }
  int GetDistanceOnPath(ActorAIBase*) override { return pathFinding.myPathMark ? static_cast<int>(RemainPathDistance()) : 0; }

  void ReachEndPoint(EndPointAI& endPoint);
  Handle<MonsterAI> summoner;  // the monster that carries this one
  void ShiftShape() { shapeShift = true; }
  bool shapeShift = false;  // whether it has taken its other shape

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
  virtual void MoveOver(EndPointAI* endPoint);  // called when it has reached the end of its way: it escapes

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
  Handle<EndPointAI> endPoint_;  // the end point that it strikes
  float endPointHitTime_ = 0;
  bool isBossPlayDieEffect_ = false;
  bool hasFallen_ = false;  // a skill that its death sets off makes it fall a second time
  // While it prepares a skill, whatever takes it out of that ends the skill too.
  float preCastSkillTime_ = 0;
  char castPart_ = 0;  // of a skill in three parts
  Handle<EffectData> castWarning_;
};
