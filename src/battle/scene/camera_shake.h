#pragma once
#include "engine/component.h"

struct PvpShowTemplateVO;
struct SkillControlTemplateVO;

// Shakes the battle's camera with decreasing strength.
class CameraMoveEffect : public Component {
 public:
  enum ShakeType { None, UpDown, DownUp, LeftRight, RightLeft, Round };
  static void ShakeCamera(int type, int range, int duration, float damping);  // range and duration in the units of the tables
  static void ShakeCamera(const PvpShowTemplateVO& show);
  static void ShakeCamera(const SkillControlTemplateVO& skill);  // at most one in a frame
  static void SetOffset(glm::vec3 offset);                       // moves the camera aside until ResetOffset is called
  static void ResetOffset();
  void LateStep() override;
  void OnDisabled() override { End(); }

 private:
  void End();
  void Show(glm::vec2 offset);
  float damping_ = 0, time_ = 0;
  bool isRound_ = false, isRunning_ = false, isFirst_ = false;
  glm::vec2 offset_{0};
  glm::vec3 rest_{0}, shownAt_{0};
  std::optional<glm::vec3> beforeOffset_;
};
