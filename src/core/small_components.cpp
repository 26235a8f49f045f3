// What art and templates attach to their objects to get a simple behaviour; no code makes them. Times are seconds of game time.
#include <functional>

#include "engine/clock.h"
#include "engine/scene_object.h"
#include "engine/ui/widget.h"
#include "engine/world/animation.h"
#include "engine/world/particles.h"

namespace {
// Shows its object later, once.
class Delay : public Component {
 public:
  SETTING(float, _delayTime, 1);
  void OnStart() override {
    Owner().SetActive(false);
    CallLater(&Delay::ShowEffect, _delayTime);
  }
  void ShowEffect() { Owner().SetActive(true); }
};
COMPONENT(Delay, Component);

// Starts the particles and animations of its object later, once.
class Delay_Add : public Component {
 public:
  SETTING(float, TimeDelay, 0);
  void OnCreate() override {
    for (auto* system : Owner().AllBelow<ParticleSystem>()) {
      system->Stop(false);
      system->playOnAwake = true;
      system->startDelay += TimeDelay;
      system->Play(false);
    }
    for (auto* animation : Owner().AllBelow<Animation>()) {
      animation->playAutomatically = false;
      animation->Stop();
    }
    for (auto* animator : Owner().AllBelow<Animator>()) animator->speed = 0;
    CallLater(&Delay_Add::PlayAnimations, TimeDelay);
  }
  void PlayAnimations() {
    for (auto* animation : Owner().AllBelow<Animation>()) animation->Play();
    for (auto* animator : Owner().AllBelow<Animator>()) animator->speed = 1;
  }
};
COMPONENT(Delay_Add, Component);

// Lets the texture of its object's material run, in pictures a second. All that share the material run together.
class test_uv : public Component {
 public:
  SETTING(bool, play, false);
  SETTING(float, x1speed, 0);
  SETTING(float, y1speed, 0);
  void OnEnabled() override {
    offset = {};
    myRenderer = Owner().Get<Visual>();
  }
  void Step() override {
    if (!play || !myRenderer) return;
    offset += glm::vec2(x1speed, y1speed) * Clock::DeltaTime();
    myRenderer->sharedMaterial->mainTextureOffset = offset;
  }

 private:
  glm::vec2 offset{0};
  Handle<Visual> myRenderer;
};
COMPONENT(test_uv, Component);

// Hides its object some time after each showing.
class DelayInactive : public Component {
 public:
  SETTING(float, lifetime, 0);  // 0: it stays
  void OnEnabled() override { timer = lifetime; }
  void Step() override {
    if (timer <= 0) return;
    timer -= Clock::DeltaTime();
    if (timer <= 0) Owner().SetActive(false);
  }

 private:
  float timer = 0;
};
COMPONENT(DelayInactive, Component);

// Ends its object, or hides it, after a time that is counted anew at each showing.
class AutoDestroy : public Component {
 public:
  SETTING(bool, _AutoDestroy, false);
  SETTING(float, DisableTime, 0);
  SETTING(bool, isDestroy, true);
  void OnEnabled() override {
    if (_AutoDestroy) timeCount = DisableTime;
  }
  void SetDestroy(float time, std::function<void()> callBack, bool destroys) {
    timeCount = time;
    destroyCallBack = std::move(callBack);
    isDestroy = destroys;
  }
  void Step() override {
    if (timeCount < 0) return;
    timeCount -= Clock::DeltaTime();
    if (timeCount > 0) return;
    timeCount = -1;
    if (destroyCallBack) destroyCallBack();
    if (isDestroy)
      ::Destroy(&Owner());
    else
      Owner().SetActive(false);
  }

 private:
  float timeCount = -1;
  std::function<void()> destroyCallBack;
};
COMPONENT(AutoDestroy, Component);

// Calls back after a time that is counted anew at each showing. With isDisable it also hides its object.
class AutoDisable : public Component {
 public:
  SETTING(float, DisableTime, 0);
  SETTING(bool, isDisable, true);
  void OnEnabled() override { timeCount = DisableTime; }
  void SetDisable(float time, std::function<void()> callBack, bool hides) {
    timeCount = time;
    destroyCallBack = std::move(callBack);
    isDisable = hides;
  }
  void Step() override {
    if (timeCount <= 0) return;
    timeCount -= Clock::DeltaTime();
    if (timeCount > 0) return;
    if (destroyCallBack) destroyCallBack();
    if (isDisable) Owner().SetActive(false);
  }

 private:
  float timeCount = 0;
  std::function<void()> destroyCallBack;
};
COMPONENT(AutoDisable, Component);

class Destroy : public Component {
 public:
  SETTING(float, lifetime, 2);
  void OnCreate() override { CallLater(&Destroy::End, lifetime); }
  void End() { ::Destroy(&Owner()); }
};
COMPONENT(Destroy, Component, End);

class DontDestoryOnLoad : public Component {
  void OnCreate() override { Owner().survivesSceneChange = true; }
};
COMPONENT(DontDestoryOnLoad, Component);

// For what only a desktop shows; the client plays as on a phone everywhere.
class EnableOnlyOnStandalone : public Component {
  void OnCreate() override { Owner().SetActive(false); }
};
COMPONENT(EnableOnlyOnStandalone, Component);

// Takes the panel off an object that art gave one by mistake.
class GameViewScreenSize : public Component {
  void OnCreate() override { ::Destroy(Owner().Get<Panel>()); }
};
COMPONENT(GameViewScreenSize, Component);

// Turns about its own axes, in degrees a second.
class RotateThis : public Component {
 public:
  SETTING(std::vector<float>, rotation, {0, 0, 0});
  void Step() override {
    if (rotation.size() < 3) return;
    Owner().rotation *= glm::quat(glm::radians(glm::vec3(rotation[0], rotation[1], rotation[2]) * Clock::DeltaTime()));
  }
};
COMPONENT(RotateThis, Component);
}  // namespace
