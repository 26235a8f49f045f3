#pragma once
#include "battle/path/path_mark.h"

enum class EmPathfindingError;

// How one actor follows a path: it always walks straight to a point a little ahead of it.
struct Pathfinding {
  int pathFindingId = -1;
  Handle<PathMark> myPathMark;
  float pathLength = 0;
  float myDistance = 0;  // along the path
  glm::vec3 myPosition{0};
  float nextDistance = 0;
  glm::vec3 nextPosition{0};
  bool isPortalPassed = false;

  void SetPath(int pathId, float pathDist, glm::vec3 curPos);
  void GetMyPath(float pathDist, glm::vec3 curPos);  // from a place near the path
  void BackToPath(glm::vec3 curPos, float curDistance);
  void MoveOnPath(float speed);  // one frame's step
  glm::vec3 PointOnPath(float passedDistance) const { return myPathMark->InterpPathByDistance(passedDistance); }
  bool IsInPortal() const { return !isPortalPassed && myPathMark->IsInPortal(myDistance); }
  bool MoveToEndPortal(float speed);  // true at the exit; speed 0 is there at once
  bool IsPointInPathArea(glm::vec3 point) const { return myPathMark->PolygonArea().IsPointInside(point); }
  static EmPathfindingError FindPathToTargetPosition(glm::vec3 startPos, glm::vec3 targetPos, std::vector<glm::vec3>& outPath);
  // A road point, counted from 1, and its distance; -1 for one that isn't there.
  void GetPathPointByIndex(int index, glm::vec3& posVec3, float& posDist) const;
};
