/*
 * Builds the smooth curve that monsters follow and answers questions about places on it. InitData
 * reads the road points, adds a neighbour at each end, measures the curve and lays out the road's
 * area; the queries use its lists, so it has to run first. They turn a distance into a place, or a
 * place near the road back into a distance. pathPointList and pathLengthList belong together index
 * by index, so a change to one must be matched in the other. Footprints and portal effects are
 * started here too.
 */
#include "battle/path/path_mark.h"

#include "battle/path/ground.h"
#include "battle/scene/path_entrance.h"
#include "core/common_define.h"
#include "show/effect_data.h"

COMPONENT(PathPortalMark, InstanceMark);
COMPONENT(PathMark, InstanceMark);
COMPONENT(PathPointMark, InstanceMark);
COMPONENT(RoadMapPointMark, PathPointMark);

// "Point12b" gives 12. Without a digit, find_first_of returns npos, which std::min turns into an
// empty rest, and the number stays 0. It also stays 0 if the digits overflow an int.
int PathPointMark::IntFromString(std::string_view str) {
  int number = 0;
  auto digits = str.substr(std::min(str.find_first_of("0123456789"), str.size()));
  std::from_chars(digits.data(), digits.data() + digits.size(), number);
  return number;
}
// Comparing numbers puts "p10" behind "p9", and marks with equal numbers keep their order.
void PathPointMark::SortPathPointByName(std::vector<PathPointMark*>& pathPoints) {
  std::ranges::stable_sort(pathPoints, {}, [](auto* point) { return IntFromString(point->Owner().name); });
}

std::vector<glm::vec3> Ground::Points(const Component& beside, const std::vector<float>& xz) {
  auto place = beside.Owner().WorldMatrix();
  std::vector<glm::vec3> points;
  // Starting at 1 and looking back drops an odd last value. The final 1 of the vector makes the
  // object's position count, not only its rotation and scale.
  for (size_t i = 1; i < xz.size(); i += 2) points.emplace_back(place * glm::vec4(xz[i - 1], 0, xz[i], 1));
  if (!xz.empty()) return points;
  auto marks = beside.Owner().AllBelow<PathPointMark>();
  PathPointMark::SortPathPointByName(marks);
  for (auto* mark : marks) points.push_back(mark->Owner().WorldPosition());
  return points;
}

void PathMark::InitData() {
  // A second call changes nothing, so new roadPoints have no effect once the path is built.
  if (!pathPointList.empty()) return;
  auto points = Ground::Points(*this, roadPoints);
  if (points.size() < 2) throw std::runtime_error(Str("path ", id, " has no road"));
  bool closed = points.front() == points.back();
  // A closed road takes its neighbours from across the seam, so the curve runs on smoothly there.
  // An open one mirrors the second point: with x at 0 and 100, the point before lies at -100.
  auto before = closed ? points[points.size() - 2] : 2.f * points[0] - points[1];
  auto behind = closed ? points[1] : 2.f * points.back() - points[points.size() - 2];
  pathPointList = std::move(points);
  pathPointList.insert(pathPointList.begin(), before);
  pathPointList.push_back(behind);

  constexpr int samples = 30;  // points of the curve that are calculated between two road points
  int stretches = PointCount() - 1;
  // Entry 0 is a placeholder until the first stretch is measured; entry 1 is the first road point.
  pathLengthList = {0, 0};
  pathLength = 0;
  for (int j = 1; j <= stretches * samples; ++j) {
    auto all = static_cast<float>(stretches * samples);
    pathLength += glm::distance(InterpPath(static_cast<float>(j - 1) / all), InterpPath(static_cast<float>(j) / all));
    if (j % samples == 0) pathLengthList.push_back(pathLength);
  }
  // The outer entries mirror the stretches beside them: road distances of 0, 100 and 250 become
  // -100, 0, 100, 250 and 400.
  pathLengthList[0] = -pathLengthList[2];
  pathLengthList.push_back(2 * pathLength - pathLengthList[pathLengthList.size() - 2]);
  GeneratePolygon();
}

// A point of the curve from p[1] to p[2]. The neighbours p[0] and p[3] determine its direction at the ends.
static glm::vec3 CatmullRom(const glm::vec3* p, float t) {
  // This gives p[1] at t = 0 and p[2] at t = 1, so neighbouring stretches meet in the road points.
  return 0.5f * ((-p[0] + 3.f * p[1] - 3.f * p[2] + p[3]) * (t * t * t) +
                 (2.f * p[0] - 5.f * p[1] + 4.f * p[2] - p[3]) * (t * t) + (p[2] - p[0]) * t + 2.f * p[1]);
}
glm::vec3 PathMark::InterpPath(float t) const {
  int stretches = PointCount() - 1;
  float u = static_cast<float>(stretches) * t;
  // Each stretch takes an equal share of t, whatever its length. At t = 1 the clamp keeps the last
  // stretch, with a remainder of 1, so that four points are still there to read.
  int stretch = std::clamp(static_cast<int>(u), 0, stretches - 1);
  return CatmullRom(&pathPointList[static_cast<size_t>(stretch)], u - static_cast<float>(stretch));
}
glm::vec3 PathMark::InterpPathByDistance(float dist) const {
  if (dist >= pathLength) return pathPointList[static_cast<size_t>(PointCount())];
  // The scale is the first stretch, so minus its length lands on entry 0.
  if (dist < 0) return pathPointList[1] + (pathPointList[1] - pathPointList[0]) * (dist / pathLengthList[2]);
  // With road distances 0, 100 and 250, a dist of 175 finds 250 and lies halfway between the
  // second and third points. upper_bound passes over stretches of length 0, so the divisor below
  // is above 0.
  auto next = std::upper_bound(pathLengthList.begin() + 1, pathLengthList.end(), dist);
  auto at = static_cast<size_t>(next - pathLengthList.begin());
  float from = pathLengthList[at - 1];
  return CatmullRom(&pathPointList[at - 2], (dist - from) / (*next - from));
}

// Finds the first point beyond curDist: with road distances 0, 100 and 250, a curDist of 100 gives
// 3. From the last point on, the answer stays the last point.
int PathMark::GetNextPathPoint(float curDist) const {
  int point = 1;
  while (point < PointCount() && pathLengthList[static_cast<size_t>(point)] <= curDist) ++point;
  return point;
}
float PathMark::GetMyPathDistance(float curDist, glm::vec3 curPos, int& nextPoint) const {
  nextPoint = GetNextPathPoint(curDist);
  auto at = static_cast<size_t>(nextPoint);
  // Counts back from the next point in a straight line: 30 away from a point at 250 gives 220.
  return pathLengthList[at] - glm::distance(curPos, pathPointList[at]);
}

float PathMark::PointSegmentDist(glm::vec3 p, glm::vec3 p1, glm::vec3 p2) {
  glm::vec2 way{p2.x - p1.x, p2.z - p1.z}, to{p.x - p1.x, p.z - p1.z};
  float length2 = glm::dot(way, way);
  // The clamp measures to the nearer end if p lies beyond it. With two equal points the share is 0
  // and p1 alone counts.
  float share = length2 > 0 ? std::clamp(glm::dot(to, way) / length2, 0.f, 1.f) : 0;
  auto off = to - way * share;
  return glm::dot(off, off);
}
// Of the heights and widths alone, and by the squared length of the line.
float PathMark::PointLineDist(glm::vec3 point, glm::vec3 point1, glm::vec3 point2) {
  auto way = point2 - point1;
  return (point1.x * point2.y - point1.y * point2.x - point.x * way.y + point.y * way.x) / (way.x * way.x + way.y * way.y);
}
float PathMark::GetDistance2ToPath(float curDist, glm::vec3 pos) const {
  auto next = static_cast<size_t>(GetNextPathPoint(curDist));
  if (next == static_cast<size_t>(PointCount())) {
    auto off = pos - pathPointList[next];
    return glm::dot(off, off);
  }
  // Treats the road as straight lines and looks one stretch ahead, so a place just round the
  // corner still counts as near.
  return std::min(PointSegmentDist(pos, pathPointList[next - 1], pathPointList[next]),
                  PointSegmentDist(pos, pathPointList[next], pathPointList[next + 1]));
}
float PathMark::GetClosestPathPoint(glm::vec3 curPos, float curDist) const {
  auto next = static_cast<size_t>(GetNextPathPoint(curDist));
  if (next < static_cast<size_t>(PointCount()) && PointSegmentDist(curPos, pathPointList[next - 1], pathPointList[next]) >
                                                      PointSegmentDist(curPos, pathPointList[next], pathPointList[next + 1]))
    ++next;
  float low = pathLengthList[next - 1], high = pathLengthList[next];
  float lowOff = glm::distance(curPos, pathPointList[next - 1]), highOff = glm::distance(curPos, pathPointList[next]);
  // Each halving keeps the half whose end is closer, so four of them narrow a stretch of 160 to
  // 10.
  for (int halvings = 0; halvings < 4; ++halvings) {
    float middle = (low + high) / 2, off = glm::distance(curPos, InterpPathByDistance(middle));
    if (lowOff > highOff) {
      low = middle;
      lowOff = off;
    } else {
      high = middle;
      highOff = off;
    }
  }
  // The result lies further on by the remaining gap, so an actor 50 beside the road rejoins it
  // about 50 ahead. BackToPath uses it as the target.
  return high + highOff;
}

float PathMark::GetPortalDistance() const {
  constexpr float atOnce = 100000;
  // Measured straight from end to end, not along the curve.
  return transferTime == 0 ? atOnce : glm::distance(InterpPathByDistance(startDistance), InterpPathByDistance(endDistance));
}

// The outline of the road: along its left side and back along the right one.
void PathMark::GeneratePolygon() {
  std::vector<glm::vec3> left, right;
  for (int i = 1; i < PointCount(); ++i) {
    auto from = pathPointList[static_cast<size_t>(i)], to = pathPointList[static_cast<size_t>(i) + 1];
    auto way = glm::vec3{to.x - from.x, 0, to.z - from.z};
    // Two equal points have no direction, and normalizing a zero vector would give NaN corners.
    if (way == glm::vec3(0)) continue;
    auto side = glm::normalize(glm::vec3{-way.z, 0, way.x}) * (pathWidth / 2);
    left.push_back(from + side);
    left.push_back(to + side);
    right.push_back(from - side);
    right.push_back(to - side);
  }
  // The right side is added backwards, so the outline runs round the road instead of jumping back
  // to its start.
  left.insert(left.end(), right.rbegin(), right.rend());
  polygonArea_ = Owner().GetOrAdd<PathPolygonAreaMark>();
  polygonArea_->areaType = EmPolygonAreaType::enemyPath;
  polygonArea_->SetOutline(std::move(left));
}

// Draws footprints that move along the road, left and right in turn.
void PathMark::UpdatePathLineShow(float deltaTime) {
  if (!showPathLine) return;
  // The gap is in seconds: 0.075 at a speed of 2000 puts the prints at least 150 apart.
  constexpr float speed = 2000, apart = 0.075f;
  trailTime_ += deltaTime;
  if (trailTime_ < lastTrailTime_ + apart) return;
  if (trailTime_ * speed > pathLength) trailTime_ = 0;
  // Set after the wrap to 0; otherwise the next print would wait until the old time was reached
  // again.
  lastTrailTime_ = trailTime_;
  auto at = InterpPathByDistance(trailTime_ * speed), way = InterpPathByDistance(trailTime_ * speed + 10) - at;
  int foot = rightTrail_ ? CommonDefine::EFFECT_PATH_RIGHT : CommonDefine::EFFECT_PATH_LEFT;
  rightTrail_ = !rightTrail_;
  EffectController::PlayEffectPlace(foot, at, Upright(glm::degrees(std::atan2(way.x, way.z))));
}

void PathPortalMark::OnStart() {
  auto* light = EffectController::PlayEffectRelease(CommonDefine::EFFECT_PORTAL_ALWAYS, Owner().WorldPosition());
  // The lasting effect is held in always_ while the mark exists, and OnDestroyed releases it.
  if (light) EffectPoolManager::RemoveFromUse(light);
  always_ = light;
}
void PathPortalMark::OnDestroyed() {
  if (always_) always_->Release();
}
void PathPortalMark::ShowEffect() {
  for (int effect : {CommonDefine::EFFECT_PORTAL_AWHILE, CommonDefine::EFFECT_PORTAL_FLASH})
    EffectController::PlayEffectRelease(effect, Owner().WorldPosition());
}
