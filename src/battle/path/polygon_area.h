#pragma once
#include <vector>

#include "battle/scene/marks.h"

enum class EmPolygonAreaType { enemyPath, road, moveable, inaccessible };

// An area of the ground, which is the x-z plane; heights don't count.
class PathPolygonAreaMark : public InstanceMark {
 public:
  SETTING(EmPolygonAreaType, areaType, EmPolygonAreaType::road);
  SETTING(std::vector<float>, corners, {});  // x, z of each; or there are PathPointMarks below it

  void OnCreate() override;
  bool IsPointInside(glm::vec3 p) const;
  // How many edges the way crosses; `crossedEdges` is told which, in their order.
  int SegmentCross(glm::vec3 startPos, glm::vec3 targetPos, std::vector<int>* crossedEdges = nullptr) const;
  static bool intersect3(glm::vec3 aa, glm::vec3 bb, glm::vec3 cc, glm::vec3 dd);  // ends that touch count

  void SetOutline(std::vector<glm::vec3> cornerPositions);
  std::vector<glm::vec3> vec3PointList;  // the corners and, behind them, the first once more
};
