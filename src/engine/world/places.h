#pragma once
#include <optional>

#include "engine/world/visual.h"

// Finds where points of an object are seen. Figures are drawn upright whatever the camera's angle, so what is attached to them
// must be placed in the same way.
class Places {
 public:
  Places(const SceneObject& object, const View& view);
  View::Place Find(glm::vec3 world) const;

 private:
  const View& view_;
  std::optional<float> ground_;  // height of the ground on which the figure stands
};
