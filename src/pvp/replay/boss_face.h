#pragma once
#include "show/attachment_points.h"

enum class HitPlannnerFaceType { Idle = 1, Attack, Cast, Damage };

// The face of a boss that shows what it feels. Like everything flat in the world it looks at the camera.
class HitPlannnerFaceCtrl : public MeshRendererCtrl {
 public:
  static HitPlannnerFaceCtrl* Create(SceneObject& head, std::array<int, 4> faces);  // textures, in the order of the types
  void SetFaceTexture(HitPlannnerFaceType type) { SetTexture(faces_.at(static_cast<size_t>(type) - 1)); }

 private:
  std::array<int, 4> faces_{};
};
