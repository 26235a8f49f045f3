#include "battle/hud/fly_balls.h"

#include "battle/hud/followers.h"
#include "engine/clock.h"
#include "engine/world/camera.h"

COMPONENT(FlyBallManager, Component);

Sprite* FlyBallManager::TakeBall() {
  if (!free_.empty()) {
    auto* ball = free_.back().Get();
    free_.pop_back();
    return ball;
  }
  constexpr int size = 56;
  auto* ball = SceneObject::Create("Ball", &Owner())->Add<Sprite>();
  ball->spriteName = ballSprite;
  ball->SetSize(size, size);
  return ball;
}
void FlyBallManager::ShowFlyBall(glm::vec3 from, int value) {
  auto* camera = Camera::Tagged("MainCamera");
  auto at = camera ? SeenUpright(*camera, from) : glm::vec3(0);
  auto* ball = TakeBall();
  ball->Owner().SetActive(true);
  ball->Owner().SetWorldPosition({at.x, at.y, 0});
  flying_.push_back({.ball = ball, .value = value});
}
void FlyBallManager::Clear() {
  for (auto& flight : flying_) flight.ball->Owner().SetActive(false), free_.push_back(flight.ball);
  flying_.clear();
}
void FlyBallManager::Step() {
  constexpr float waiting = 0.5f, maxSpeed = 1000;
  std::vector<int> arrived;
  std::erase_if(flying_, [&](FlyBall& flight) {
    flight.time += Clock::DeltaTime();
    if (flight.time < waiting) return false;
    auto& place = flight.ball->Owner().position;
    float left = glm::length(place);
    flight.speed = std::min(flight.speed + 3 * std::max(left, 100.f) * Clock::DeltaTime(), maxSpeed);
    float step = flight.speed * Clock::DeltaTime();
    if (step < left) return place -= place / left * step, false;
    flight.ball->Owner().SetActive(false);
    free_.push_back(flight.ball);
    arrived.push_back(flight.value);
    return true;
  });
  for (int value : arrived)
    if (onHit) onHit(value);
}
