#pragma once
#include "battle/path/path_mark.h"

enum class EmPathfindingError { success, failed_inaccessible, failed_justwalkable, failed_unsupported, failed_outOfRoad };

// Knows all roads and areas of a level. Belongs to the level's root object and searches below it.
class PathfindingCenter : public Component {
 public:
  static inline Handle<PathfindingCenter> instance;
  void OnCreate() override;

  static PathMark* GetEnemyPathData(int id);
  static PathEntranceMark* GetEntrance(int pathID);  // it looks along the road
  static int GetClosestPathId(float curDist, glm::vec3 pos);
  static const std::vector<Handle<PathMark>>& Paths();

  static bool IsPointInRoadArea(glm::vec3 point);
  static bool IsPointInMoveableArea(glm::vec3 point);
  static bool IsPointInInaccessibleArea(glm::vec3 point);
  static bool IsCrossRoadEdge(glm::vec3 begin, glm::vec3 end);
  // The first closed area between the two places. Null: the way is free.
  static PathPolygonAreaMark* CrossInaccessibleArea(glm::vec3 startPos, glm::vec3 targetPos, std::vector<int>& outCrossedEdges);

  // Finds the way from start to target around closed areas. `outPath` includes both ends.
  static EmPathfindingError CalculatePath(glm::vec3 startPos, glm::vec3 targetPos, std::vector<glm::vec3>& outPath);

  static void UpdateShowPathLine();

 private:
  static void FindPathViaCrossedEdges(glm::vec3 startPos, glm::vec3 targetPos, const std::vector<int>& crossed,
                                      const PathPolygonAreaMark& area, std::vector<glm::vec3>& outPath);
  std::vector<Handle<PathMark>> pathMarks_;
  std::vector<Handle<PathPolygonAreaMark>> roadArea_, moveableArea_, inaccessibleArea_;
};
