#pragma once
#include "pve/campaign/star_boxes.h"

// After a fight: the stars that it won appear at the wave and fly to the level's bar, which grows.
class FbGetMoreStarAnimation : public Component {
 public:
  CHILDREN(SceneObject, moveStars, 3);
  void Play(glm::vec3 from, FbStarBoxesCtrl& bar, int before, int after);  // from a place in the world
  bool IsPlaying() const { return playing_.Running(); }

 private:
  Routine Fly(glm::vec3 from, Handle<FbStarBoxesCtrl> bar, int before, int after);
  Routine playing_;
};
