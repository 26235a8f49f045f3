#pragma once
#include "engine/ui/widgets.h"

// Something won on the battlefield that flies to the counter of the screen where it is added: it waits a moment
// and then speeds to the middle of this object.
class FlyBallManager : public Component {
 public:
  SETTING(std::string, ballSprite, "gold");
  std::function<void(int value)> onHit;
  void ShowFlyBall(glm::vec3 from, int value);  // from a place of the battlefield
  void Clear();                                 // what still flies never arrives
  void Step() override;

 private:
  struct FlyBall {
    Handle<Sprite> ball;
    int value = 0;
    float time = 0, speed = 0;
  };
  Sprite* TakeBall();
  std::vector<FlyBall> flying_;
  std::vector<Handle<Sprite>> free_;
};
