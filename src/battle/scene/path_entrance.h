#pragma once
#include "battle/scene/marks.h"

// Where a road's monsters come from; with an `id`, a model stands there.
class PathEntranceMark : public InstanceMark {
 public:
  OPTIONAL_CHILD(SceneObject, SpawmPos);  // where the screen points to, when it isn't here
  void LoadActorAsset();
};
