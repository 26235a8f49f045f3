#pragma once
#include <glm/glm.hpp>
#include <list>

#include "engine/object.h"

// The place of an attacker at its target. Several attackers stand side by side around it. Angles are in degrees from +x to +z.
struct PositioningData {
  glm::vec3 pos{0};
  float size = 0;       // width of the attacker
  float dist = 0;       // distance from the centre of the target
  float polarPos = 0;   // the direction from the target to the place
  float halfRange = 0;  // half of the angle that the attacker covers
};

// All occupied places around a target.
struct PositioningDataList {
  std::list<Ptr<PositioningData>> dataList;
  void Remove(const Ptr<PositioningData>& data) {
    if (data) dataList.remove(data);
  }
};

// Finds a free place on the road and occupies it. It lies within 90 degrees of the attacker's direction. Order of preference:
// straight ahead, next to another attacker, between two attackers with enough space, and at last any place. Returns null if there
// is none.
Ptr<PositioningData> EnemyPositioning(PositioningDataList& taken, glm::vec3 heroPos, glm::vec3 actorPos, float actorSize,
                                      float actorDist);
// The same, but an attacker who is already nearer keeps his distance, down to `minActorDist`.
Ptr<PositioningData> EnemyPositioning(PositioningDataList& taken, glm::vec3 heroPos, glm::vec3 actorPos, float actorSize,
                                      float minActorDist, float maxActorDist);
