// Components with which effects adjust their particles. Only templates name those in the unnamed namespace.
#include "show/particle_controls.h"

#include "engine/clock.h"

COMPONENT(ParticleSize, Component);
COMPONENT(ParticleRotate, Component);

void ParticleSize::Resize(float size, bool init) {
  particlesSize = size;
  UpdateSize(init);
}
void ParticleSize::UpdateSize(bool init) {
  auto remember = [this](auto& self, SceneObject& object) -> void {
    auto* system = object.Get<ParticleSystem>();
    parts_.push_back({&object, object.position, object.scale, system, system ? system->startSize : std::vector<float>(),
                      system ? system->speed : std::vector<float>()});
    for (auto& child : object.Children())
      if (child->ActiveSelf()) self(self, *child);
  };
  if (parts_.empty()) remember(remember, Owner());
  auto scaled = [this](std::vector<float> values) {
    for (auto& value : values) value *= particlesSize;
    return values;
  };
  for (auto& part : parts_) {
    if (!part.object) continue;
    part.object->position = part.position * particlesSize;
    if (!part.system) {
      part.object->scale = part.scale * particlesSize;
      continue;
    }
    part.system->startSize = scaled(part.size);
    part.system->speed = scaled(part.speed);
    if (!init) continue;
    part.system->Stop(false);
    part.system->Clear(false);
    part.system->Play(false);
  }
}

void ParticleRotate::Rotate(float by) {
  auto* system = Owner().Get<ParticleSystem>();
  if (!system) return;
  if (!originRotate_) originRotate_ = system->turn;
  system->turn = *originRotate_;
  for (auto& turn : system->turn) turn += glm::degrees(by);
}

namespace {
// Sets when this object's materials are drawn: 3000 is usual, more is later. It applies to everything that shares the
// materials.
class ControlParticle : public Component {
 public:
  SETTING(int, renderQueue, 3000);
  SETTING(bool, runOnlyOnce, false);
  SETTING(bool, isSupportChild, false);
  void OnStart() override {
    constexpr int usual = 3000;
    for (auto* part : Owner().AllBelow<Visual>())
      if (isSupportChild || &part->Owner() == &Owner())
        for (auto* other : Visual::All())
          if (other->sharedMaterial == part->sharedMaterial) other->order = renderQueue - usual;
    if (runOnlyOnce) SetEnabled(false);
  }
};
COMPONENT(ControlParticle, Component);

// Keeps the particles of its object moving while the game is paused.
class RealTimeParticle : public Component {
 public:
  void Step() override {
    if (Clock::TimeScale() > 0) return;
    for (auto* system : Owner().AllBelow<ParticleSystem>()) {
      system->Simulate(Clock::UnscaledDeltaTime());
      system->Play(false);
    }
  }
};
COMPONENT(RealTimeParticle, Component);

// Notes how much later than its neighbours an effect is to begin.
class ParticleDelayAdd : public Component {
 public:
  SETTING(float, TimeDelay, 0);
  SETTING(float, preDelay, 0);
};
COMPONENT(ParticleDelayAdd, Component);

// Only marks its object.
class FindSelfShader : public Component {};
COMPONENT(FindSelfShader, Component);
}  // namespace
