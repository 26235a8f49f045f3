/*
 * Collects the paths and areas below its object once, then answers static queries on them through
 * `instance`. CalculatePath checks the target, counts how often the straight way crosses the first
 * moveable area and, at no crossing, looks for an inaccessible area in between. The crossed edges
 * go to FindPathViaCrossedEdges, which leads the way along the outline. Without an instance there
 * are no paths, and areas restrict nothing.
 */
#include "battle/path/pathfinding_center.h"

#include "battle/path/ground.h"
#include "battle/scene/path_entrance.h"
#include "core/td_debug.h"
#include "engine/clock.h"

COMPONENT(PathfindingCenter, Component);

void PathfindingCenter::OnCreate() {
  instance = this;
  for (auto* path : Owner().AllBelow<PathMark>())
    if (path->Owner().Active()) {
      path->InitData();
      pathMarks_.push_back(path);
    }
  for (auto* area : Owner().AllBelow<PathPolygonAreaMark>()) {
    // An area with its own `corners` can build its outline in its own OnCreate; one whose corners
    // are child marks gets it here.
    if (area->vec3PointList.empty()) area->SetOutline(Ground::Points(*area, area->corners));
    if (area->areaType == EmPolygonAreaType::road) roadArea_.push_back(area);
    if (area->areaType == EmPolygonAreaType::moveable) moveableArea_.push_back(area);
    if (area->areaType == EmPolygonAreaType::inaccessible) inaccessibleArea_.push_back(area);
  }
}

const std::vector<Handle<PathMark>>& PathfindingCenter::Paths() {
  static const std::vector<Handle<PathMark>> none;
  return instance ? instance->pathMarks_ : none;
}
PathMark* PathfindingCenter::GetEnemyPathData(int id) {
  for (auto& path : Paths())
    if (path->id == id && !path->isMapRoadPath) return path.Get();
  return nullptr;
}
PathEntranceMark* PathfindingCenter::GetEntrance(int pathID) {
  for (auto& path : Paths()) {
    if (path->id != pathID) continue;
    if (path->entranceMark) {
      // The heading comes from points 1 and 2, so the path needs at least three points. atan2(x,
      // z) is the turn about the y axis from +z: a way of (0, 0, 5) gives 0, one of (5, 0, 0)
      // gives 90 degrees.
      auto way = path->pathPointList[2] - path->pathPointList[1];
      path->entranceMark->Owner().rotation = glm::angleAxis(std::atan2(way.x, way.z), glm::vec3(0, 1, 0));
    }
    return path->entranceMark.Get();
  }
  return nullptr;
}
int PathfindingCenter::GetClosestPathId(float curDist, glm::vec3 pos) {
  int closest = 0;
  float least = std::numeric_limits<float>::max();
  for (auto& path : Paths())
    if (float off = path->GetDistance2ToPath(curDist, pos); off < least && !path->isMapRoadPath) {
      least = off;
      closest = path->id;
    }
  return closest;
}

// If the level has no area of this kind, every point counts as inside.
static bool IsInside(const std::vector<Handle<PathPolygonAreaMark>>& areas, glm::vec3 point) {
  // Gives false for an empty list. IsPointInMoveableArea therefore tests for an empty list first,
  // while IsPointInInaccessibleArea needs just this answer.
  return std::any_of(areas.begin(), areas.end(), [&](auto& area) { return area->IsPointInside(point); });
}
bool PathfindingCenter::IsPointInRoadArea(glm::vec3 point) {
  return !instance || instance->roadArea_.empty() || instance->roadArea_[0]->IsPointInside(point);
}
bool PathfindingCenter::IsPointInMoveableArea(glm::vec3 point) {
  return !instance || instance->moveableArea_.empty() || IsInside(instance->moveableArea_, point);
}
bool PathfindingCenter::IsPointInInaccessibleArea(glm::vec3 point) {
  return instance && IsInside(instance->inaccessibleArea_, point);
}
bool PathfindingCenter::IsCrossRoadEdge(glm::vec3 begin, glm::vec3 end) {
  return instance && !instance->roadArea_.empty() && instance->roadArea_[0]->SegmentCross(begin, end) > 0;
}

PathPolygonAreaMark* PathfindingCenter::CrossInaccessibleArea(glm::vec3 startPos, glm::vec3 targetPos,
                                                              std::vector<int>& outCrossedEdges) {
  // Takes the first area in list order, not the nearest to the start. SegmentCross clears the list
  // at each call, so the edges belong to the returned area.
  if (instance)
    for (auto& area : instance->inaccessibleArea_)
      if (area->SegmentCross(startPos, targetPos, &outCrossedEdges) > 0) return area.Get();
  return nullptr;
}

EmPathfindingError PathfindingCenter::CalculatePath(glm::vec3 startPos, glm::vec3 targetPos, std::vector<glm::vec3>& outPath) {
  auto refuse = [&](EmPathfindingError error, const char* why) {
    TDDebug::LogPath(Str("CalculatePath: target(", targetPos.x, ", ", targetPos.z, ") ", why), DebugLevel::Warning);
    return error;
  };
  if (!IsPointInRoadArea(targetPos)) return refuse(EmPathfindingError::failed_outOfRoad, "is not in road area.");

  std::vector<int> crossed;
  auto* around = instance && !instance->moveableArea_.empty() ? instance->moveableArea_[0].Get() : nullptr;
  int crossings = around ? around->SegmentCross(startPos, targetPos, &crossed) : 0;
  // One crossing means that one end lies inside the outline and the other outside, so no way round
  // exists. With two, both ends are on the same side and the way can follow the outline.
  if (crossings == 1) return refuse(EmPathfindingError::failed_inaccessible, "is out of road.");
  if (crossings > 2) return refuse(EmPathfindingError::failed_unsupported, "is too far away.");
  if (IsPointInInaccessibleArea(targetPos)) return refuse(EmPathfindingError::failed_inaccessible, "is in inaccessible area.");

  if (crossings == 0) {
    around = CrossInaccessibleArea(startPos, targetPos, crossed);
    // The target is known to be outside these areas by now, so a single crossed edge means that
    // the start is inside. FindPathViaCrossedEdges reads two edges.
    if (around && crossed.size() < 2)
      return refuse(EmPathfindingError::failed_inaccessible, "is reached from where nobody can stand.");
  }
  if (around)
    FindPathViaCrossedEdges(startPos, targetPos, crossed, *around, outPath);
  else
    outPath = {startPos, targetPos};
  if (TDDebug::Settings().debugPath >= DebugLevel::Detail) {
    std::string way;
    for (auto point : outPath) way += Str(" (", point.x, ", ", point.z, ")");
    TDDebug::LogPath(Str("CalculatePath: from (", startPos.x, ", ", startPos.z, ")", way), DebugLevel::Detail);
  }
  return EmPathfindingError::success;
}

// Goes round the area on the side with fewer corners. Corners that can be skipped on a straight line are left out.
void PathfindingCenter::FindPathViaCrossedEdges(glm::vec3 startPos, glm::vec3 targetPos, const std::vector<int>& crossed,
                                                const PathPolygonAreaMark& area, std::vector<glm::vec3>& outPath) {
  auto& corners = area.vec3PointList;
  int count = static_cast<int>(corners.size());
  auto [low, high] = std::minmax(crossed[0], crossed[1]);
  std::vector<glm::vec3> edge;
  auto take = [&](int from, int to) {
    for (int i = from; i <= to; ++i) edge.push_back(corners[static_cast<size_t>(i)]);
  };
  // Edge i runs from corner i to i + 1, and the last entry repeats corner 0. Going up passes high
  // - low corners, the other way the rest. A square has count 5: with edges 0 and 1 crossed it is
  // 1 against 3, so corners 0, 1, 2 are taken.
  if (high - low < count - 1 - high + low)
    take(low, high + 1);
  else {
    take(high, count - 1);
    take(1, low + 1);
  }

  // `edge` may run from the target's side to the start's. The search then begins at the target,
  // and the result is reversed at the end.
  bool against = glm::dot(edge.back() - edge.front(), targetPos - startPos) < 0;
  auto near = against ? targetPos : startPos, far = against ? startPos : targetPos;
  // The first and last entries of `edge` are the outer ends of the crossed edges; only 1 to `last`
  // are corners to walk round.
  int last = static_cast<int>(edge.size()) - 2;
  auto isBlocked = [&](glm::vec3 from, int corner, int firstEdge, int lastEdge) {
    for (int j = firstEdge; j <= lastEdge; ++j)
      if (PathPolygonAreaMark::intersect3(from, edge[static_cast<size_t>(corner)], edge[static_cast<size_t>(j) - 1],
                                          edge[static_cast<size_t>(j)]))
        return true;
    return false;
  };
  // Moves on to the last corner that `near` reaches before a blocked one. The edge that ends in
  // the tested corner is left out, since touching counts as crossing and would block it.
  int first = 2;
  while (first <= last && !isBlocked(near, first, 1, first - 1)) ++first;
  --first;
  int end = last;
  while (end >= 1 && !isBlocked(far, end, end + 2, last + 1)) --end;
  ++end;

  outPath = {near};
  for (int i = first; i <= end; ++i) outPath.push_back(edge[static_cast<size_t>(i)]);
  outPath.push_back(far);
  if (against) std::reverse(outPath.begin(), outPath.end());
}

void PathfindingCenter::UpdateShowPathLine() {
  constexpr float longestStep = 0.04f;
  for (auto& path : Paths()) path->UpdatePathLineShow(std::min(Clock::DeltaTime(), longestStep));
}
