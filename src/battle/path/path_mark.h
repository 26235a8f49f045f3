#pragma once
#include "battle/path/polygon_area.h"

class EffectData;
class PathEntranceMark;

// An end of a portal, with the lights that stand over it.
class PathPortalMark : public InstanceMark {
 public:
  void OnStart() override;
  void OnDestroyed() override;
  void ShowEffect();  // played when an actor goes through the portal

 private:
  Handle<EffectData> always_;
};

// A road point or a corner that is an object of its own, for who moves them about in a scene. The number in its name is its
// place.
class PathPointMark : public InstanceMark {
 public:
  static int IntFromString(std::string_view str);  // the first number in it, else 0
  static void SortPathPointByName(std::vector<PathPointMark*>& pathPoints);
};
class RoadMapPointMark : public PathPointMark {};

enum class EmPathType { oneway, loop, none };
enum class PortalType { Invisible, Jump, Fly };  // how one looks who crosses

// A way that monsters walk: a smooth curve through the road's points. Distances along it count from the first one.
class PathMark : public InstanceMark {
 public:
  SETTING(EmPathType, pathType, EmPathType::oneway);
  SETTING(std::vector<float>, roadPoints, {});  // x, z of each, at least two; or there are PathPointMarks below it
  SETTING(float, pathWidth, 100);
  SETTING(bool, showPathLine, true);    // footprints show the way before the fight
  SETTING(bool, isMapRoadPath, false);  // only drawn; no monster takes it
  OPTIONAL_CHILD(PathEntranceMark, entranceMark);
  // A stretch that monsters don't walk but jump over, fly over, or cross unseen.
  OPTIONAL_CHILD(PathPortalMark, portalStart);
  OPTIONAL_CHILD(PathPortalMark, portalEnd);
  SETTING(float, startDistance, 0);
  SETTING(float, endDistance, 0);  // 0: there is no portal
  SETTING(float, transferTime, 0);
  SETTING(PortalType, portalType, PortalType::Invisible);

  void InitData();
  glm::vec3 InterpPath(float t) const;               // 0 at the first road point, 1 at the last
  glm::vec3 InterpPathByDistance(float dist) const;  // before its ends it goes straight on, behind the last point it stays there
  int GetNextPathPoint(float curDist) const;         // the first road point ahead, counted from 1
  float GetMyPathDistance(float curDist, glm::vec3 curPos, int& nextPoint) const;
  float GetClosestPathPoint(glm::vec3 curPos, float curDist) const;
  float GetDistance2ToPath(float curDist, glm::vec3 pos) const;
  static float PointSegmentDist(glm::vec3 p, glm::vec3 p1, glm::vec3 p2);  // squared
  static float PointLineDist(glm::vec3 point, glm::vec3 point1, glm::vec3 point2);

  bool IsInPortal(float dist) const { return endDistance > 0 && dist >= startDistance && dist <= endDistance; }
  float GetPortalDistance() const;
  glm::vec3 endPosVec3() const { return InterpPathByDistance(endDistance); }
  void ShowStartEffect() {
    if (portalStart) portalStart->ShowEffect();
  }
  void ShowEndEffect() {
    if (portalEnd) portalEnd->ShowEffect();
  }

  void UpdatePathLineShow(float deltaTime);

  const PathPolygonAreaMark& PolygonArea() const { return *polygonArea_; }  // the road itself
  int PointCount() const { return static_cast<int>(pathPointList.size()) - 2; }
  // The road points, counted from 1, with one more before and behind that the curve leans on; and their distances.
  std::vector<glm::vec3> pathPointList;
  std::vector<float> pathLengthList;
  float pathLength = 0;

 private:
  void GeneratePolygon();
  Handle<PathPolygonAreaMark> polygonArea_;
  float trailTime_ = 0, lastTrailTime_ = 0;
  bool rightTrail_ = false;
};
