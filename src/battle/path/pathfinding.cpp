/*
 * Moves one actor along a PathMark. SetPath chooses the path and the start; MoveOnPath then chases
 * a target that it keeps pushing ahead on the curve, and BackToPath picks a new target for an
 * actor away from the road. myPosition and myDistance describe the actor, nextPosition and
 * nextDistance the target, and each pair has to change together.
 */
#include "battle/path/pathfinding.h"

#include "battle/path/pathfinding_center.h"
#include "engine/clock.h"

static float Stride(float speed) {
  // A longer frame counts as 0.2 seconds, so at a speed of 300 a step is at most 60.
  constexpr float longestStep = 0.2f;
  return std::min(Clock::DeltaTime(), longestStep) * speed;
}

void Pathfinding::SetPath(int pathId, float pathDist, glm::vec3 curPos) {
  isPortalPassed = false;
  if (pathId != pathFindingId || !myPathMark) {
    myPathMark = PathfindingCenter::GetEnemyPathData(pathId);
    if (!myPathMark) {
      Log::Error(Str("Path Id = ", pathId, " is not exited"));
      myPathMark = PathfindingCenter::Paths().at(0);
    }
    pathLength = myPathMark->pathLength;
    // Takes the id of the path in use, so after a fallback another request for the missing id
    // looks it up again.
    pathFindingId = myPathMark->id;
  }
  // A distance of 0 means the start of the path, and curPos is then ignored.
  if (pathDist != 0) return GetMyPath(pathDist, curPos);
  myPosition = myPathMark->pathPointList[1];
  myDistance = 0;
  nextDistance = 1;
  nextPosition = PointOnPath(nextDistance);
}
void Pathfinding::GetMyPath(float pathDist, glm::vec3 curPos) {
  int next = 0;
  myDistance = myPathMark->GetMyPathDistance(pathDist, curPos, next);
  myPosition = curPos;
  GetPathPointByIndex(next, nextPosition, nextDistance);
}
void Pathfinding::BackToPath(glm::vec3 curPos, float curDistance) {
  nextDistance = myPathMark->GetClosestPathPoint(curPos, curDistance);
  nextPosition = PointOnPath(nextDistance);
  myDistance = nextDistance - glm::distance(curPos, nextPosition);
  myPosition = curPos;
}

void Pathfinding::MoveOnPath(float speed) {
  float step = Stride(speed);
  myDistance += step;
  auto way = nextPosition - myPosition;
  float left = glm::length(way);
  // The comparison also covers a gap of 0, which would otherwise be a divisor.
  myPosition = left <= step ? nextPosition : myPosition + way * (step / left);
  if (nextDistance - myDistance >= step) return;
  // Renewed once the target is less than a step ahead: with a step of 5, a distance of 100 and a
  // target at 103, the new target is 110.
  nextDistance = myDistance + 2 * step;
  nextPosition = PointOnPath(nextDistance);
}

bool Pathfinding::MoveToEndPortal(float speed) {
  auto way = myPathMark->endPosVec3() - myPosition;
  // The way leads straight to the portal's end, not along the curve. A speed of 0 arrives at once.
  if (float left = glm::length(way); speed != 0 && Stride(speed) < left) {
    myPosition += way * (Stride(speed) / left);
    return false;
  }
  myPathMark->ShowEndEffect();
  myDistance = myPathMark->endDistance;
  myPosition = PointOnPath(myDistance);
  nextDistance = myDistance + 1;
  nextPosition = PointOnPath(nextDistance);
  isPortalPassed = true;
  return true;
}

EmPathfindingError Pathfinding::FindPathToTargetPosition(glm::vec3 startPos, glm::vec3 targetPos,
                                                         std::vector<glm::vec3>& outPath) {
  return PathfindingCenter::CalculatePath(startPos, targetPos, outPath);
}
void Pathfinding::GetPathPointByIndex(int index, glm::vec3& posVec3, float& posDist) const {
  bool exists = index >= 1 && index <= myPathMark->PointCount();
  // A distance of -1 marks an index that is no road point; posVec3 then keeps its old value.
  posDist = exists ? myPathMark->pathLengthList[static_cast<size_t>(index)] : -1;
  if (exists) posVec3 = myPathMark->pathPointList[static_cast<size_t>(index)];
}
