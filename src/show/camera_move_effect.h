#pragma once
#include "engine/scene_object.h"
#include "staticdata/battle/skills.h"

enum class ShakeType { None, UpDown, DownUp, LeftRight, RightLeft, Round };

// Shakes the main camera when something hits hard. Ranges are shares of the view's height, in the tables' units.
class CameraMoveEffect : public Component {
 public:
  static void ShakeCamera(int type, int range, int duration, float damping);  // type 0 ends it
  static void ShakeCamera(const SkillControlTemplateVO& skill);  // one a frame
  void Reset();
  void LateStep() override;

 private:
  void Shake(ShakeType type, float range, float seconds, float damping);
  ShakeType type_{};
  glm::vec2 offset_{0};
  float damping_ = 0, left_ = -1;  // below 0: it rests
  bool isFirst_ = false;
  glm::vec3 rest_{0};
};
