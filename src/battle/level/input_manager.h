#pragma once
#include "engine/component.h"

class SkillAIBase;
class TowerCtrl;

// The player's touches on the battlefield, and casting skills from the skill bar. Places on the screen are in UI units.
namespace InputManager {
inline glm::vec3 clickedGroundPos{0};  // the point of the ground that was touched last
void OnClick(glm::vec2 screen);
bool RaycastGround(glm::vec2 screen);
TowerCtrl* RaycastTower(glm::vec2 screen);  // the post under this place, or the post of the hero there
TowerCtrl* RaycastPost(glm::vec2 screen);   // the post under this place, whoever stands in front of it
void ClickTower(SceneObject* object);
void ClickGround();
void PlayClickWrongEffect(glm::vec3 at);
void OnZooming(float delta);
std::optional<glm::vec3> ScreenPosToGroundPos(glm::vec2 screen);
bool PlayHeroSkill(SkillAIBase& skills, glm::vec3 at);
bool PlayHeroSkillDirection(SkillAIBase& skills, glm::vec3 way);
}  // namespace InputManager

// Belongs to the widget that shows the battlefield, and gets all touches that no control above it takes. Dragging moves a field
// that is larger than the screen; two fingers or the mouse wheel zoom.
class UIScreenBackgroundMessage : public Component {
 public:
  static inline Handle<SceneObject> backgroundGo;
  void OnClick();
  void OnDragStart();
  void OnDrag(glm::vec2 units);
  void OnDragEnd();
  void OnScroll(float lines);
  void OnCreate() override;
  void Step() override { Zooming(); }

 private:
  void Zooming();
  std::optional<float> preABDistance_;  // squared distance between two fingers in pixels; empty: there is only one finger
};
