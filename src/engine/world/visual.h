#pragma once
#include "engine/component.h"
#include "engine/scene_object.h"

class Canvas;

// Converts places in the world into places in the picture. The world is left-handed: y is up, +z ahead.
struct View {
  glm::mat4 toEye{1};  // the camera looks along +z
  float zoom = 1;      // picture units for one unit of the world; with perspective, at distance 1
  bool perspective = false;
  glm::vec2 middle{0};
  glm::vec3 right{1, 0, 0}, ahead{0, 0, 1};  // the camera's directions in the world
  float lift = 0;                            // how much the ground is seen from above: 0 from the side, 1 from the top

  struct Place {
    glm::vec2 at{0};  // in units of the picture
    float scale = 0;  // the scale of things at that place; 0: it is behind the camera
    float distance = 0;
  };
  Place Find(glm::vec3 world) const;
};

// Colour and texture of visible things. Several can share a material.
struct Material {
  std::string mainTexture;
  Color color{};
  glm::vec2 mainTextureOffset{0};  // in widths and heights of the texture, which repeats
  bool isGray = false;
  static std::shared_ptr<Material> Named(const std::string& name);  // all calls with the same name give the same material
};

// Something in the world that can be seen: by all cameras that show its layer or, if it is below a WorldView, only there.
class Visual : public Component {
 public:
  SETTING(int, order, 0);                  // higher ones are drawn over lower ones, whatever their distance
  SETTING(std::string, materialName, "");  // things with the same name share a material; empty: it has its own
  std::shared_ptr<Material> sharedMaterial = std::make_shared<Material>();

  virtual void Draw(Canvas& canvas, const View& view) = 0;
  void OnEnabled() override;
  void OnDisabled() override;
  ~Visual() override;

  static const std::vector<Visual*>& All();  // those that can be seen now
};
