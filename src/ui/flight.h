#pragma once
#include "core/common_define.h"
#include "engine/curve.h"
#include "engine/routine.h"
#include "engine/ui/widgets.h"

// Something that flies to a place on the screen: an item into the bag, coins into the purse.
class MoveToTargetAnimation : public Component {
 public:
  CHILD(SceneObject, moveObject);
  CHILD(SceneObject, target);
  SETTING(float, duration, 1);
  SETTING(bool, testBtn, false);  // to try a template out: it flies at once
  // Curves over the flight's time from 0 to 1: how far the object has come, its size, and whether it is seen (above 0.5).
  Curve posCurve = Curve::Through({{0, 0}, {0.5f, 0.25f}, {1, 1}});
  Curve scaleCurve = Curve::Through({{0, 1}, {1, 0.5f}});
  Curve activeCurve{{{0, 1}}};

  void Play() { Play(nullptr); }
  void Play(VoidDelegate playEnd);                                  // this component's object is seen only during the flight
  void Play(glm::vec3 start, glm::vec3 end, VoidDelegate playEnd);  // between places of the screen
  bool IsPlaying() const { return flight_.Running(); }
  void Step() override {
    if (testBtn) Play();
    testBtn = false;
  }

  // Sends copies of a picture over everything that is on the screen.
  static void SendCopies(const SceneObject& picture, glm::vec3 from, SceneObject* to, int count = 1);

 private:
  using Place = std::function<std::optional<glm::vec3>()>;  // nothing once the target is destroyed
  void Begin();
  void ReturnHome();
  Routine Fly(glm::vec3 from, Place to, VoidDelegate playEnd);
  Routine flight_;
  glm::vec3 home_{0};  // moveObject's own place on the screen
};
