#include "engine/clock.h"
#include "engine/scene_object.h"

// Keeps the turning sign of a view that waits out of sight until the wait is worth one.
class LoadingFlowerCtrl : public Component {
 public:
  CHILD(SceneObject, flowerGo);
  void OnEnabled() override {
    constexpr double FlowerShowDelayTime = 1;
    showAt_ = Clock::RealTime() + FlowerShowDelayTime;
    flowerGo->SetActive(false);
  }
  void Step() override {
    if (!flowerGo->ActiveSelf() && Clock::RealTime() >= showAt_) flowerGo->SetActive(true);
  }

 private:
  double showAt_ = 0;
};
COMPONENT(LoadingFlowerCtrl, Component);
