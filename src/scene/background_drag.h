#pragma once
#include "core/held.h"
#include "scene/level_info.h"

enum class EmSceneType { MainCity, PVEBattle, PvpPlayer, Login, UI, Club, PVPBattle, NoBlack, PVEBattleFixed };

// The camera of a scene that is larger than the screen: the player drags it and it glides on, up to the background's edges. It
// stands beside the scene's LevelInfo; the camera moves by moving the scene the other way, and its layers with it. A battlefield
// lies in the world: there the camera itself moves over the ground, and the background's size counts in units of that.
class UIScreenBackgroundDrag : public Component {
 public:
  static constexpr float DRAG_INERTIA_TIME = 0.5f, AUTO_MOVE_TIME = 1;
  static inline Handle<UIScreenBackgroundDrag> instance;
  SETTING(EmSceneType, sceneType, EmSceneType::MainCity);  // cities move sideways, battles up and down too

  glm::vec2 CameraPos() const;
  void SetCameraPos(glm::vec2 at);
  glm::vec2 Reach() const;       // how far it can go to each side
  bool DragBg(glm::vec2 delta);  // false when it can't move any further
  void Enable(bool enable) { SetEnabled(enable); }

  // Lets the view glide by so much of the screen. The player can't touch anything meanwhile.
  void AutoMove(glm::vec2 by);
  void MoveTo(glm::vec2 to) { AutoMove((to - CameraPos()) * Zoom()); }
  // How far the view must be dragged to show a part of the scene, which is given by its present place on the screen. Nothing if
  // the part is seen already, or if the background ends there.
  std::optional<float> IsInCameraView(const Widget::Rect& part) const;

  void OnDragStart();
  void OnDrag(glm::vec2 delta);
  void OnDragEnd() { isFingerDown = false; }
  // Zooms a battlefield. delta: by how much the square of the distance between two fingers has changed, in pixels.
  void OnZooming(float delta);
  static inline float curZoom = 1;
  void OnCreate() override {
    instance = this;
    curZoom = 1;
  }
  void Step() override;
  void OnDisabled() override;

 private:
  bool IsField() const { return sceneType == EmSceneType::PVEBattle; }
  float Zoom() const;  // units of the UI for one of the background
  glm::vec2 ViewSize() const { return Screen::Size() / Zoom(); }
  std::optional<glm::vec3> fieldMiddle_;  // where the camera stands over the field's middle
  float fieldOfView_ = 0;                 // the camera's own, before any zoom
  bool IsGliding() const { return autoMoveTime < AUTO_MOVE_TIME; }
  void Glide();
  void SetBackgroundPos();

  bool isFingerDown = false;
  glm::vec2 dragDir{0};     // the drag in the last frame in which the finger moved
  glm::vec2 sinceStep_{0};  // several drags may come in one frame
  float dragInertiaTime = 0;
  float autoMoveTime = AUTO_MOVE_TIME;
  glm::vec2 autoMoveWay_{0};
  Held blocked_;  // holds back touches while AutoMove glides
};
