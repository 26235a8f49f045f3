#pragma once
#include "battle/path/polygon_area.h"

class EffectData;
class PathEntranceMark;

// An end of a portal, with an effect over it.
class PathPortalMark : public InstanceMark {
 public:
  void OnStart() override;
  void OnDestroyed() override;
  void ShowEffect();  // called when an actor passes the portal

 private:
  Handle<EffectData> always_;
};

// A point of a road, or a corner of an area, as an object of its own, so that it can be moved in a scene. The number in its name
// is its position.
class PathPointMark : public InstanceMark {
 public:
  static int IntFromString(std::string_view str);  // the first number in the text; 0: there is none
  static void SortPathPointByName(std::vector<PathPointMark*>& pathPoints);
};
class RoadMapPointMark : public PathPointMark {};

enum class EmPathType { oneway, loop, none };
enum class PortalType { Invisible, Jump, Fly };  // how an actor looks while he passes the portal

// A path for monsters: a smooth curve through the road's points. Distances are measured along it from the first point.
class PathMark : public InstanceMark {
 public:
  SETTING(EmPathType, pathType, EmPathType::oneway);
  // The x and z of each point, at least two; empty: the PathPointMarks below this object are the points.
  SETTING(std::vector<float>, roadPoints, {});
  SETTING(float, pathWidth, 100);
  SETTING(bool, showPathLine, true);    // shows the path with footprints before the fight
  SETTING(bool, isMapRoadPath, false);  // the road is only drawn; monsters don't use it
  OPTIONAL_CHILD(PathEntranceMark, entranceMark);
  // A portal: a part of the path that monsters jump over, fly over, or pass invisibly.
  OPTIONAL_CHILD(PathPortalMark, portalStart);
  OPTIONAL_CHILD(PathPortalMark, portalEnd);
  SETTING(float, startDistance, 0);
  SETTING(float, endDistance, 0);  // 0: there is no portal
  SETTING(float, transferTime, 0);
  SETTING(PortalType, portalType, PortalType::Invisible);

  void InitData();
  glm::vec3 InterpPath(float t) const;  // `t`: 0 for the first road point, 1 for the last
  // Before the first point the path is extended in a straight line; after the last one the result is the last point.
  glm::vec3 InterpPathByDistance(float dist) const;
  int GetNextPathPoint(float curDist) const;  // the next road point on the way, counted from 1
  float GetMyPathDistance(float curDist, glm::vec3 curPos, int& nextPoint) const;
  float GetClosestPathPoint(glm::vec3 curPos, float curDist) const;
  float GetDistance2ToPath(float curDist, glm::vec3 pos) const;
  static float PointSegmentDist(glm::vec3 p, glm::vec3 p1, glm::vec3 p2);  // the squared distance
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

  const PathPolygonAreaMark& PolygonArea() const { return *polygonArea_; }  // the area covered by the road
  int PointCount() const { return static_cast<int>(pathPointList.size()) - 2; }
  // The road points, and their distances on the path. The points are counted from 1; entry 0 and the last one only shape the
  // curve.
  std::vector<glm::vec3> pathPointList;
  std::vector<float> pathLengthList;
  float pathLength = 0;

 private:
  void GeneratePolygon();
  Handle<PathPolygonAreaMark> polygonArea_;
  float trailTime_ = 0, lastTrailTime_ = 0;
  bool rightTrail_ = false;
};
