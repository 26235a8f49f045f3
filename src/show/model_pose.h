#pragma once
#include "show/animation_controller.h"

// Keeps a shown model alive: it does something, stands for ten seconds, and does the next thing.
class ModelPose : public Component {
 public:
  void StartModelPos(char animationLoop);  // 'A' or 'B'; any other goes on with the last one
  void StopModelPos() { showPos = false; }
  void ShowPos(AniType anima);  // plays the action at once; then the loop goes on
  void Step() override;

 private:
  struct Entry {
    AniType action;
    float idle;  // seconds of standing after the action
  };
  AnimationController* myAnimationConroller();
  void PlayNext();
  void Play(AniType aniID);
  const std::vector<Entry>* animationLoopArray = nullptr;
  size_t curAnimaIndex = 0;
  float playTime = 0;  // seconds until the next step
  bool isIdle = false, showPos = true;
};

// Turns an object about its upright axis as the player drags over the widget that carries this.
class DragRotate : public Component {
 public:
  OPTIONAL_CHILD(SceneObject, rotateObject);
  SETTING(float, dragRoateFactor, 1);  // degrees for a unit
  virtual void OnDrag(glm::vec2 delta);

 protected:
  void Turn(float degrees);
  float curAngle = 0;
};

// The same for the hero that a screen shows.
class HeroModelRotate : public DragRotate {
 public:
  void OnDrag(glm::vec2 delta) override;
  void Reset() { curAngle = 0; }  // the next drag begins at 0 degrees
};
