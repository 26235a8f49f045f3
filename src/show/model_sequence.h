#pragma once
#include "show/display_types.h"

// What a shown model does, one step after the other and then again.
class ModelSequence {
 public:
  std::vector<ModelAnimation> steps;
  float overlap = 0;  // seconds by which the next step begins before a clip has quite ended
  void Restart() {
    next_ = 0;
    left_ = 0;
  }
  // The step that begins now, or null while the last one lasts. One that the model can't do is left out.
  const ModelAnimation* Advance(float seconds, Animation& model);
  float BirthTime(Animation& model) const;  // how long the entrance takes, or how long screens wait without one
  static void Play(Animation& model, const ModelAnimation& step);

 private:
  size_t next_ = 0;
  float left_ = 0;
};

// A grey model stands still, and none of its particles are seen.
void ShowGrey(SceneObject& model, bool isGray);
