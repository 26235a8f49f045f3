#pragma once
#include <optional>

#include "engine/world/visual.h"

// Where an object's parts are seen. Figures are drawn upright from wherever one looks, and so is all that hangs on them.
class Places {
 public:
  Places(const SceneObject& object, const View& view);
  View::Place Find(glm::vec3 world) const;

 private:
  const View& view_;
  std::optional<float> ground_;  // on which the figure stands
};
