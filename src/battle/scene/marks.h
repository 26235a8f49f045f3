#pragma once
#include "engine/scene_object.h"

// A place that the makers of a level have marked in its scene. What `id` means depends on the kind.
class InstanceMark : public Component {
 public:
  SETTING(int, id, 0);
};
