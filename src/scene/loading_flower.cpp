#include "engine/clock.h"
#include "engine/scene_object.h"

// Shows a view's turning sign only once the wait has lasted a second.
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
