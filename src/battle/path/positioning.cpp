/*
 * Turns the attacker's own direction around the target until a place fits, and books it in
 * `taken`. EnemyPositioning goes through the offsets of Beside, then of Amid, then random ones;
 * Turned makes a place from each, IsFree and CanStand judge it, and Take stores the first that
 * passes. It stays occupied until it is removed from the list. The second overload then pulls the
 * booked place nearer.
 */
#include "battle/path/positioning.h"

#include "battle/path/fast_math.h"
#include "battle/path/pathfinding_center.h"
#include "engine/random.h"

namespace {
// The shortest signed turn, at most 180 degrees either way: from 350 to 10 it is 20, not -340.
float Between(float from, float to) { return std::remainder(to - from, 360.f); }

struct Search {
  PositioningDataList& taken;
  glm::vec3 heroPos;
  const PositioningData natural;

  // The place after turning it around the target by `offset`.
  PositioningData Turned(float offset) const {
    auto place = natural;
    if (offset == 0) return place;
    place.polarPos += offset;
    place.pos = {heroPos.x + FastMath::fcos(place.polarPos) * place.dist, 0,
                 heroPos.z + FastMath::fsin(place.polarPos) * place.dist};
    return place;
  }
  bool CanStand(const PositioningData& place) const {
    return std::abs(Between(natural.polarPos, place.polarPos)) <= 90 && PathfindingCenter::IsPointInRoadArea(place.pos) &&
           !PathfindingCenter::IsCrossRoadEdge(natural.pos, place.pos);
  }
  // Whether no other attacker stands there. They may overlap by `share` of their width.
  bool IsFree(const PositioningData& place, float share = 0) const {
    // Places from Beside lie exactly `room` apart, so rounding alone must not make them overlap.
    constexpr float touch = 0.01f;
    return std::none_of(taken.dataList.begin(), taken.dataList.end(), [&](auto& other) {
      float room = other->halfRange * (1 - share) + place.halfRange * (1 - share);
      return std::abs(Between(other->polarPos, place.polarPos)) < room - touch;
    });
  }
  Ptr<PositioningData> Take(const PositioningData& place) const {
    return taken.dataList.emplace_back(Make<PositioningData>(place));
  }

  // The turns after which it would just touch another attacker, smallest first.
  std::vector<float> Beside() const {
    std::vector<float> offsets{0};
    for (auto& other : taken.dataList)
      for (int side : {-1, 1}) {
        // With this attacker at 20, another at 30 and half ranges of 10, `room` is 20: the places
        // 10 and 50 give offsets of -10 and 30, tried after 0.
        float room = other->halfRange + natural.halfRange;
        offsets.push_back(Between(natural.polarPos, other->polarPos + static_cast<float>(side) * room));
      }
    std::sort(offsets.begin(), offsets.end(), [](float a, float b) { return std::abs(a) < std::abs(b); });
    return offsets;
  }
  std::vector<float> Amid() const {
    std::vector<float> offsets;
    // Goes half the shortest turn from one to the other: 170 and -170 are 20 apart, which gives
    // 180, not 0.
    for (auto& one : taken.dataList)
      for (auto& other : taken.dataList)
        if (one != other)
          offsets.push_back(Between(natural.polarPos, one->polarPos + Between(one->polarPos, other->polarPos) / 2));
    return offsets;
  }
};
}  // namespace

Ptr<PositioningData> EnemyPositioning(PositioningDataList& taken, glm::vec3 heroPos, glm::vec3 actorPos, float actorSize,
                                      float actorDist) {
  auto way = actorPos - heroPos;
  if (glm::length(way) == 0 || actorDist <= 0) return nullptr;
  way = glm::normalize(way);
  Search search{taken,
                heroPos,
                {.pos = heroPos + way * actorDist,
                 .size = actorSize,
                 .dist = actorDist,
                 .polarPos = glm::degrees(std::atan2(way.z, way.x)),
                 .halfRange = FastMath::fasin(actorSize / actorDist)}};
  for (float offset : search.Beside())
    if (auto place = search.Turned(offset); search.IsFree(place) && search.CanStand(place)) return search.Take(place);
  // Both half ranges count at 51 percent here: two of 10 need about 10.2 degrees between them
  // instead of 20.
  constexpr float covered = 0.49f;
  for (float offset : search.Amid())
    if (auto place = search.Turned(offset); search.IsFree(place, covered) && search.CanStand(place)) return search.Take(place);
  // IsFree isn't asked any more, so this place may overlap others fully.
  constexpr int tries = 8;
  for (int i = 0; i < tries; ++i)
    if (auto place = search.Turned(Random::Decided().Fraction(-90, 90)); search.CanStand(place)) return search.Take(place);
  return nullptr;
}
Ptr<PositioningData> EnemyPositioning(PositioningDataList& taken, glm::vec3 heroPos, glm::vec3 actorPos, float actorSize,
                                      float minActorDist, float maxActorDist) {
  auto place = EnemyPositioning(taken, heroPos, actorPos, actorSize, maxActorDist);
  float now = glm::distance(actorPos, heroPos);
  if (!place || now >= maxActorDist) return place;
  // `place` is also the entry in the list, so the booked distance changes with it. With limits of
  // 2 and 5, an attacker at 3 keeps 3 and one at 1 gets 2.
  place->dist = std::max(now, minActorDist);
  place->pos = heroPos + glm::vec3(FastMath::fcos(place->polarPos), 0, FastMath::fsin(place->polarPos)) * place->dist;
  return place;
}
