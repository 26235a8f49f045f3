#pragma once
#include <glm/glm.hpp>
#include <list>

#include "engine/object.h"

// The place around its target that an attacker takes, so that several stand side by side. Angles are degrees from +x to +z.
struct PositioningData {
  glm::vec3 pos{0};
  float size = 0;       // of the attacker
  float dist = 0;       // from the target's middle
  float polarPos = 0;   // the direction of the place, seen from the target
  float halfRange = 0;  // how much of the circle it takes, to either side
};

// The places that are taken around somebody.
struct PositioningDataList {
  std::list<Ptr<PositioningData>> dataList;
  void Remove(const Ptr<PositioningData>& data) {
    if (data) dataList.remove(data);
  }
};

// Finds a place on the road, within a quarter turn of where the attacker comes from, and takes it: the straight one if it is
// free, else the nearest beside another attacker, else one between two who stand apart enough, else any. Empty when there is
// none.
Ptr<PositioningData> EnemyPositioning(PositioningDataList& taken, glm::vec3 heroPos, glm::vec3 actorPos, float actorSize,
                                      float actorDist);
// The same, but who is nearer already stays so near, down to `minActorDist`.
Ptr<PositioningData> EnemyPositioning(PositioningDataList& taken, glm::vec3 heroPos, glm::vec3 actorPos, float actorSize,
                                      float minActorDist, float maxActorDist);
