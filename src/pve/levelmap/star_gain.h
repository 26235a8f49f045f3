#pragma once
#include "pve/campaign/star_boxes.h"

// After a fight: the stars that it won appear at the wave and fly to the level's bar, which grows.
class FbGetMoreStarAnimation : public Component {
 public:
  CHILDREN(SceneObject, moveStars, 3);
  SETTING(float, showStarInterval, 0.2f);  // seconds
  SETTING(float, moveStarTime, 1);
  SETTING(float, progressGrowTime, 1);
  SETTING(float, openBoxTime, 0.5f);
  SETTING(float, endDelayTime, 0.5f);  // after a box
  // From a place in the world.
  void Play(glm::vec3 from, FbStarBoxesCtrl& bar, int before, int after, VoidDelegate playEndCallback = {});
  void Stop();
  bool IsPlaying() const { return playing_.Running(); }

 private:
  Routine Fly(glm::vec3 from, Handle<FbStarBoxesCtrl> bar, int before, int after, VoidDelegate playEndCallback);
  Routine playing_;
};
