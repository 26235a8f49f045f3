#pragma once
#include "battle/path/path_mark.h"

enum class EmPathfindingError;

// Moves an actor along a path. The actor always walks straight towards a point slightly ahead of him.
struct Pathfinding {
  int pathFindingId = -1;
  Handle<PathMark> myPathMark;
  float pathLength = 0;
  float myDistance = 0;  // distance covered on the path
  glm::vec3 myPosition{0};
  float nextDistance = 0;
  glm::vec3 nextPosition{0};
  bool isPortalPassed = false;

  void SetPath(int pathId, float pathDist, glm::vec3 curPos);
  void GetMyPath(float pathDist, glm::vec3 curPos);  // joins the path near `pathDist`
  void BackToPath(glm::vec3 curPos, float curDistance);
  void MoveOnPath(float speed);  // moves by one frame
  glm::vec3 PointOnPath(float passedDistance) const { return myPathMark->InterpPathByDistance(passedDistance); }
  bool IsInPortal() const { return !isPortalPassed && myPathMark->IsInPortal(myDistance); }
  bool MoveToEndPortal(float speed);  // true: the exit is reached; with speed 0 at once
  bool IsPointInPathArea(glm::vec3 point) const { return myPathMark->PolygonArea().IsPointInside(point); }
  static EmPathfindingError FindPathToTargetPosition(glm::vec3 startPos, glm::vec3 targetPos, std::vector<glm::vec3>& outPath);
  // A road point, counted from 1, and its distance on the path; -1: there is no such point.
  void GetPathPointByIndex(int index, glm::vec3& posVec3, float& posDist) const;
};
