/*
 * Balls and flashes are sprites that are used again instead of being destroyed. A ball is either
 * in flying_ or in free_: ShowFlyBall takes it from one to the other, and Step or Clear brings it
 * back. Step moves the balls towards the counter and reports each arrival through onHit.
 */
#include "battle/hud/fly_balls.h"

#include "battle/hud/followers.h"
#include "engine/clock.h"
#include "engine/world/camera.h"
#include "ui/anim_center.h"

COMPONENT(FlyBallManager, Component);

Sprite* FlyBallManager::TakeBall() {
  if (!free_.empty()) {
    auto* ball = free_.back().Get();
    free_.pop_back();
    return ball;
  }
  constexpr int size = 56;
  // The ball is a child of the counter, so its local position is the way it still has to go. Step
  // depends on this.
  auto* ball = SceneObject::Create("Ball", &Owner())->Add<Sprite>();
  ball->spriteName = ballSprite;
  ball->SetSize(size, size);
  return ball;
}
void FlyBallManager::ShowFlyBall(glm::vec3 from, int value) {
  auto* camera = Camera::Tagged("MainCamera");
  auto at = camera ? SeenUpright(*camera, from) : glm::vec3(0);
  if (flyBallType == FlyBallType::FromPosAndToPos) {
    ShowHitEffect({at.x, at.y, 0});
    if (onHit) onHit(value);
    return;
  }
  auto* ball = TakeBall();
  ball->Owner().SetActive(true);
  ball->Owner().SetWorldPosition({at.x, at.y, 0});
  flying_.push_back({.ball = ball, .value = value});
}
void FlyBallManager::ShowHitEffect(glm::vec3 at) {
  constexpr int size = 130;
  constexpr float seconds = 0.4f;
  auto free = std::ranges::find_if(hits_, [](auto& hit) { return !hit->Owner().ActiveSelf(); });
  if (free == hits_.end()) {
    auto* made = SceneObject::Create("Hit", &Owner())->Add<Sprite>();
    made->spriteName = hitSprite;
    made->SetSize(size, size);
    // The insertion can move the list in memory, so the search result is replaced by the iterator
    // it returns.
    free = hits_.insert(hits_.end(), made);
  }
  auto& hit = (*free)->Owner();
  hit.SetActive(true);
  hit.SetWorldPosition(at);
  UIAnimCenter::StartAnim(this, &hit, 1.f, 0.f, CurveMethod::Alpha_Linear, seconds);
}
void FlyBallManager::Clear() {
  for (auto& flight : flying_) {
    flight.ball->Owner().SetActive(false);
    free_.push_back(flight.ball);
  }
  flying_.clear();
}
void FlyBallManager::Step() {
  constexpr float waiting = 0.5f, maxSpeed = 1000;
  // The values are reported after the loop, because onHit may call ShowFlyBall or Clear, which
  // change flying_.
  std::vector<int> arrived;
  std::erase_if(flying_, [&](FlyBall& flight) {
    flight.time += Clock::DeltaTime();
    if (flight.time < waiting) return false;
    auto& place = flight.ball->Owner().position;
    float left = glm::length(place);
    // Set once, from the distance when the ball starts to move: 200 units give 600 per second
    // squared. Near and far balls therefore need about the same time, 0.8 seconds, unless they
    // reach maxSpeed.
    if (flight.acceleration == 0) flight.acceleration = 3 * left;
    flight.speed = std::min(flight.speed + flight.acceleration * Clock::DeltaTime(), maxSpeed);
    float step = flight.speed * Clock::DeltaTime();
    // A step that would reach or pass the counter counts as arrival. A ball already at 0 arrives
    // too, so the division below never gets a length of 0.
    if (step < left) {
      place -= place / left * step;
      return false;
    }
    flight.ball->Owner().SetActive(false);
    free_.push_back(flight.ball);
    arrived.push_back(flight.value);
    return true;
  });
  for (int value : arrived) {
    ShowHitEffect(Owner().WorldPosition());
    if (onHit) onHit(value);
  }
}
