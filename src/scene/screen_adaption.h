#pragma once
#include "engine/hook.h"
#include "engine/world/camera.h"
#include "scene/background_drag.h"

// Fits a scene's camera to the screen's shape: how much of the background is seen. It stands on the camera, or beside the
// LevelInfo of a scene that is drawn without one, which then itself becomes larger.
class ScreenAdaption : public Component {
 public:
  SETTING(EmSceneType, sceneType, EmSceneType::PVEBattle);
  SETTING(float, startCameraFocus, 1);  // parts of the city's height, before and after the zoom
  SETTING(float, endCameraFocus, 1);
  SETTING(bool, interCameraPos, false);                   // the camera's place depends on the screen's shape:
  SETTING(std::vector<float>, cameraPos16v9, {0, 0, 0});  // its place at 16:9
  static inline Hook<void()> onScreenResolutionChanged;

  void PlayFocusAnimation();
  void OnCreate() override;
  void Step() override;

 protected:
  virtual std::optional<float> OrthographicSize() const;  // half the height that is seen; none: as it was made
  virtual float Ground() const;                           // the height of a background whose lower edge must be seen; 0: none

 private:
  void Adapt();
  void Place(Camera& camera, std::optional<float> size);
  void KeepWidth(Camera& camera, float size);
  glm::vec3 cameraBgCenterPos{0};  // where the camera was put
  float fieldOfView_ = 0;          // the camera's own, before it was fitted
  float curFocus = 1, focusAnimaTimer = 0;
  bool isPlayFocusAnima = false;
  glm::vec2 last_{0};
};

// The same for a camera that shows one thing, whatever the scene.
class ScreenAdaptionOnly : public ScreenAdaption {
 public:
  SETTING(float, perfectHeight, 640);
  SETTING(float, perfectWidth, 960);

 protected:
  std::optional<float> OrthographicSize() const override;
  float Ground() const override;
};
