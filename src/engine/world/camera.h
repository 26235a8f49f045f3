#pragma once
#include "engine/ui/widget.h"
#include "engine/world/visual.h"

class WorldView;

// A camera in the world. What it sees is shown by a WorldView, a widget like others.
class Camera : public Component {
 public:
  SETTING(bool, orthographic, false);
  SETTING(float, orthographicSize, 540);          // half the height that it sees
  SETTING(float, fieldOfView, 35);                // vertical angle in degrees
  SETTING(float, nearest, 1);                     // what is nearer isn't drawn
  SETTING(std::vector<std::string>, layers, {});  // the layers that it sees; empty: all but "Invisible" and "RenderTexture..."
  glm::vec4 viewport{0, 0, 1, 1};                 // the part of its picture that it fills: left, bottom, width, height

  // The place on the screen, in UI units. z is the distance ahead of the camera, below 0 behind it.
  glm::vec3 WorldToScreen(glm::vec3 world) const;
  struct Ray {
    glm::vec3 from{0}, way{0, 0, 1};
    std::optional<glm::vec3> OnGround(float height = 0) const;  // where the ray meets the ground at this height; none: it doesn't
  };
  Ray ScreenToRay(glm::vec2 ui) const;
  bool Sees(const SceneObject& object) const;

  void OnEnabled() override;
  void OnDisabled() override;
  ~Camera() override;
  static const std::vector<Camera*>& All();     // the enabled cameras, in the order in which they were enabled
  static Camera* Tagged(std::string_view tag);  // the enabled camera on an object with this tag; null: there is none

 private:
  friend class WorldView;
  View See(const Widget::Rect& picture) const;
  Widget::Rect Part(const Widget::Rect& whole) const;
  Widget::Rect Picture() const;  // where its picture lies on the screen
  Handle<WorldView> shownOn_;
};

// Shows what a camera sees. Without a camera it shows the figures and particles below its own object, in UI units, so that they
// can stand among widgets.
class WorldView : public Widget {
 public:
  Handle<Camera> camera;
  SETTING(std::string, cameraTag, "");  // finds the camera by its object's tag
  void Draw(Canvas& canvas) override;
};
