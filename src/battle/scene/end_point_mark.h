#pragma once
#include "battle/scene/marks.h"

// The place of an end point, which the player defends.
class EndPointMark : public InstanceMark {
 public:
  OPTIONAL_CHILD(SceneObject, SpawmPos);  // the place to which the screen's mark points, if not this one
};
