/*
 * Tests points and straight ways against a closed outline on x and z. SetOutline repeats the first
 * corner at the end, so the loops get each edge from two neighbouring entries, the closing one
 * too. An empty outline has no edges, so nothing is inside or crossed.
 */
#include "battle/path/polygon_area.h"

#include "battle/path/ground.h"

COMPONENT(PathPolygonAreaMark, InstanceMark);

void PathPolygonAreaMark::OnCreate() {
  if (!corners.empty()) SetOutline(Ground::Points(*this, corners));
}
void PathPolygonAreaMark::SetOutline(std::vector<glm::vec3> cornerPositions) {
  vec3PointList = std::move(cornerPositions);
  if (!vec3PointList.empty()) vec3PointList.push_back(vec3PointList.front());
}

bool PathPolygonAreaMark::IsPointInside(glm::vec3 p) const {
  bool inside = false;
  for (size_t i = 1; i < vec3PointList.size(); ++i) {
    auto a = vec3PointList[i - 1], b = vec3PointList[i];
    // Counting only one end of an edge keeps a corner on the ray from counting twice. It also
    // skips edges along x, which would divide by zero below.
    if ((a.z <= p.z) == (b.z <= p.z)) continue;
    if (p.x < b.x + (a.x - b.x) * (p.z - b.z) / (a.z - b.z)) inside = !inside;
  }
  return inside;
}

int PathPolygonAreaMark::SegmentCross(glm::vec3 startPos, glm::vec3 targetPos, std::vector<int>* crossedEdges) const {
  if (crossedEdges) crossedEdges->clear();
  int count = 0;
  for (size_t i = 1; i < vec3PointList.size(); ++i) {
    if (!intersect3(vec3PointList[i - 1], vec3PointList[i], startPos, targetPos)) continue;
    ++count;
    if (crossedEdges) crossedEdges->push_back(static_cast<int>(i) - 1);
  }
  return count;
}

static float determinant(float a, float b, float c, float d) { return a * d - b * c; }

// Whether the lines aa-bb and cc-dd cross.
bool PathPolygonAreaMark::intersect3(glm::vec3 aa, glm::vec3 bb, glm::vec3 cc, glm::vec3 dd) {
  float all = determinant(bb.x - aa.x, cc.x - dd.x, bb.z - aa.z, cc.z - dd.z);
  if (std::abs(all) <= 1e-6f) return false;  // the lines are parallel
  // Solves aa + t(bb - aa) = cc + u(dd - cc); with both from 0 to 1, the common point lies on both
  // lines.
  float t = determinant(cc.x - aa.x, cc.x - dd.x, cc.z - aa.z, cc.z - dd.z) / all;
  float u = determinant(bb.x - aa.x, cc.x - aa.x, bb.z - aa.z, cc.z - aa.z) / all;
  return t >= 0 && t <= 1 && u >= 0 && u <= 1;
}
