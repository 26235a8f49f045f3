#pragma once
#include <vector>

#include "battle/scene/marks.h"

enum class EmPolygonAreaType { enemyPath, road, moveable, inaccessible };

// An area on the ground. Heights are ignored.
class PathPolygonAreaMark : public InstanceMark {
 public:
  SETTING(EmPolygonAreaType, areaType, EmPolygonAreaType::road);
  SETTING(std::vector<float>, corners, {});  // x, z of each corner; empty: the PathPointMarks below this object are the corners

  void OnCreate() override;
  bool IsPointInside(glm::vec3 p) const;
  // The number of edges that the way crosses. `crossedEdges` gets their indices, in the order of the edges.
  int SegmentCross(glm::vec3 startPos, glm::vec3 targetPos, std::vector<int>* crossedEdges = nullptr) const;
  static bool intersect3(glm::vec3 aa, glm::vec3 bb, glm::vec3 cc, glm::vec3 dd);  // whether two lines cross; touching ends count

  void SetOutline(std::vector<glm::vec3> cornerPositions);
  std::vector<glm::vec3> vec3PointList;  // the corners, and the first one again at the end
};
