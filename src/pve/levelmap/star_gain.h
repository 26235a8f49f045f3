#pragma once
#include "pve/campaign/star_boxes.h"

// After a fight, the new stars appear at the wave and fly to the level's bar, which grows.
class FbGetMoreStarAnimation : public Component {
 public:
  CHILDREN(SceneObject, moveStars, 3);
  SETTING(float, showStarInterval, 0.2f);  // seconds
  SETTING(float, moveStarTime, 1);
  SETTING(float, progressGrowTime, 1);
  SETTING(float, openBoxTime, 0.5f);
  SETTING(float, endDelayTime, 0.5f);  // seconds after a box was opened
  // from: the place in the world where the stars appear.
  void Play(glm::vec3 from, FbStarBoxesCtrl& bar, int before, int after, VoidDelegate playEndCallback = {});
  void Stop();
  bool IsPlaying() const { return playing_.Running(); }

 private:
  Routine Fly(glm::vec3 from, Handle<FbStarBoxesCtrl> bar, int before, int after, VoidDelegate playEndCallback);
  Routine playing_;
};
