#pragma once
#include <functional>

class Component;

// One frame of the game: the clock moves on, new components start, all step in the order of their creation, routines and delayed
// calls run, the late steps follow, and what was destroyed goes.
class Frame {
 public:
  static void Step(double realSeconds);
  // Engine services that run at the start of a frame (input, web requests) or at its end (drawing).
  static void AtBegin(std::function<void()> run);
  static void AtEnd(std::function<void()> run);

 private:
  friend class Component;
  friend class SceneObject;
  friend class Scene;
  static void Join(Component& component);
  static void Leave(Component& component);
  static void SweepDestroyed();
};
