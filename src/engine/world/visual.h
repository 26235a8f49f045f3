#pragma once
#include "engine/component.h"
#include "engine/scene_object.h"

class Canvas;

// How a place of the world comes to the picture. It is left-handed: y up, +z ahead.
struct View {
  glm::mat4 toEye{1};  // the eye looks along +z
  float zoom = 1;      // units of the picture for one of the world; in perspective at distance 1
  bool perspective = false;
  glm::vec2 middle{0};
  glm::vec3 right{1, 0, 0}, ahead{0, 0, 1};  // of the eye, in the world
  float lift = 0;                            // how much the ground is seen from above: 0 from the side, 1 from the top

  struct Place {
    glm::vec2 at{0};  // in units of the picture
    float scale = 0;  // of what stands there; 0: it is behind the eye
    float distance = 0;
  };
  Place Find(glm::vec3 world) const;
};

// How something looks, shared by all that hold it.
struct Material {
  std::string mainTexture;
  Color color{};
  glm::vec2 mainTextureOffset{0};  // in pictures; the texture repeats
  bool isGray = false;
  static std::shared_ptr<Material> Named(const std::string& name);  // one for all who ask for it
};

// Something that stands in the world and can be seen: by the cameras of its layer, or, below a WorldView, on that alone.
class Visual : public Component {
 public:
  SETTING(int, order, 0);                  // higher ones are drawn over lower ones, whatever their distance
  SETTING(std::string, materialName, "");  // shares it with all of that name; without one it has its own
  std::shared_ptr<Material> sharedMaterial = std::make_shared<Material>();

  virtual void Draw(Canvas& canvas, const View& view) = 0;
  void OnEnabled() override;
  void OnDisabled() override;
  ~Visual() override;

  static const std::vector<Visual*>& All();  // those that can be seen now
};
