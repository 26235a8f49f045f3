#pragma once
#include "battle/scene/marks.h"

// The place where the monsters of a path appear. With an `id` it shows a model.
class PathEntranceMark : public InstanceMark {
 public:
  OPTIONAL_CHILD(SceneObject, SpawmPos);  // the place to which the screen's mark points, if not this one
  void LoadActorAsset();
};
