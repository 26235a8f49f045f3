#pragma once
#include "engine/ui/widgets.h"

// How something won comes to its counter: it flies there, or shines where it was won and counts at once.
enum class FlyBallType { FromToPos, FromPosAndToPos };

// Something won on the battlefield that flies to the counter of the screen where it is added: it waits a moment
// and then speeds to the middle of this object.
class FlyBallManager : public Component {
 public:
  SETTING(FlyBallType, flyBallType, FlyBallType::FromToPos);
  SETTING(std::string, ballSprite, "gold");
  SETTING(std::string, hitSprite, "rays");  // flashes where one arrives
  std::function<void(int value)> onHit;
  void ShowFlyBall(glm::vec3 from, int value);  // from a place of the battlefield
  void ShowHitEffect(glm::vec3 at);
  void Clear();  // removes all balls; those that still fly never arrive
  void Step() override;

 private:
  struct FlyBall {
    Handle<Sprite> ball;
    int value = 0;
    float time = 0, speed = 0, acceleration = 0;
  };
  Sprite* TakeBall();
  std::vector<FlyBall> flying_;
  std::vector<Handle<Sprite>> free_, hits_;
};
