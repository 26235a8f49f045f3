#pragma once
#include "engine/ui/widgets.h"

// Whether a ball flies from the place to the counter, or only shines at the place and counts at once.
enum class FlyBallType { FromToPos, FromPosAndToPos };

// A ball for each thing won on the battlefield. It waits a moment and then flies to this object, the counter, where its value is
// added.
class FlyBallManager : public Component {
 public:
  SETTING(FlyBallType, flyBallType, FlyBallType::FromToPos);
  SETTING(std::string, ballSprite, "gold");
  SETTING(std::string, hitSprite, "rays");  // flashes where a ball arrives
  std::function<void(int value)> onHit;
  void ShowFlyBall(glm::vec3 from, int value);  // `from`: a place on the battlefield
  void ShowHitEffect(glm::vec3 at);
  void Clear();  // removes all balls; their values are not added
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
