#pragma once
#include "engine/ui/widget.h"
#include "engine/world/visual.h"

class WorldView;

// An eye in the world. What it sees is shown by a WorldView, a widget among the others.
class Camera : public Component {
 public:
  SETTING(bool, orthographic, false);
  SETTING(float, orthographicSize, 540);          // half the height that it sees
  SETTING(float, fieldOfView, 35);                // degrees, over the height
  SETTING(float, nearest, 1);                     // what is nearer isn't seen
  SETTING(std::vector<std::string>, layers, {});  // that it sees; none: all but "Invisible" and "RenderTexture..."
  glm::vec4 viewport{0, 0, 1, 1};                 // the part of its picture that it fills: left, bottom, width, height

  // In units of the UI, where the camera's picture stands on the screen; z is the distance ahead, below 0 behind.
  glm::vec3 WorldToScreen(glm::vec3 world) const;
  struct Ray {
    glm::vec3 from{0}, way{0, 0, 1};
    std::optional<glm::vec3> OnGround(float height = 0) const;  // where it meets the plane; none when it doesn't
  };
  Ray ScreenToRay(glm::vec2 ui) const;
  bool Sees(const SceneObject& object) const;

  void OnEnabled() override;
  void OnDisabled() override;
  ~Camera() override;
  static const std::vector<Camera*>& All();     // the enabled ones, the oldest first
  static Camera* Tagged(std::string_view tag);  // null when no enabled one stands on an object of that tag

 private:
  friend class WorldView;
  View See(const Widget::Rect& picture) const;
  Widget::Rect Part(const Widget::Rect& whole) const;
  Widget::Rect Picture() const;  // on the screen
  Handle<WorldView> shownOn_;
};

// Shows what a camera sees. Without one it shows what stands below its own object, in units of the UI: figures and particles
// among widgets.
class WorldView : public Widget {
 public:
  Handle<Camera> camera;
  SETTING(std::string, cameraTag, "");  // finds the camera by its object's tag
  void Draw(Canvas& canvas) override;
};
