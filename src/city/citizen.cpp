#include "engine/clock.h"
#include "engine/ui/widgets.h"

// A point of a road in the city.
class CityPathMark : public Component {};
COMPONENT(CityPathMark, Component);

// Puts its object on a layer of the scene. A higher depth is nearer to the viewer.
class SceneLayerMark : public Component {
 public:
  SETTING(int, depth, 0);
  void OnCreate() override {
    constexpr float Z_PER_DEPTH = 100;
    Owner().position.z = -Z_PER_DEPTH * static_cast<float>(depth);
  }
};
COMPONENT(SceneLayerMark, Component);

// A citizen who walks along a road. At its end he starts again.
class CitizenAI : public Component {
 public:
  CHILD(SceneObject, pathmark);  // holds the road's points
  enum class AnimState { None, Idle, Move };
  SETTING(AnimState, curState, AnimState::Move);  // in the other states he stands still
  SETTING(float, moveSpeed, 20);
  SETTING(bool, bLoop, false);
  SETTING(float, curPathDistance, 0);

  void Step() override {
    constexpr float longestStep = 0.2f;
    if (curState != AnimState::Move) return;
    curPathDistance += moveSpeed * std::min(Clock::DeltaTime(), longestStep);
    auto points = pathmark->AllBelow<CityPathMark>();
    float walked = curPathDistance;
    for (size_t i = 1; i < points.size(); ++i) {
      auto from = points[i - 1]->Owner().position, to = points[i]->Owner().position;
      float length = glm::distance(from, to);
      if (walked <= length) return Stand(glm::mix(from, to, length > 0 ? walked / length : 0));
      walked -= length;
    }
    if (!points.empty()) Stand((bLoop ? points.front() : points.back())->Owner().position);
    if (bLoop) curPathDistance = 0;
  }

 private:
  void Stand(glm::vec3 at) { Owner().position = pathmark->position + at; }
};
COMPONENT(CitizenAI, Component);
