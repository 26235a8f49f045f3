#pragma once
#include "battle/scene/marks.h"

// What the player defends stands here.
class EndPointMark : public InstanceMark {
 public:
  OPTIONAL_CHILD(SceneObject, SpawmPos);  // where the screen points to, when it isn't here
};
