#pragma once
#include "engine/component.h"

class SkillAIBase;
class TowerCtrl;

// What the player's touches do on the battlefield, and the casts of the skill bar. Places on the screen are in units of the UI.
namespace InputManager {
inline glm::vec3 clickedGroundPos{0};  // the last place of the ground under a finger
void OnClick(glm::vec2 screen);
bool RaycastGround(glm::vec2 screen);
TowerCtrl* RaycastTower(glm::vec2 screen);  // a post, or the hero of one
void ClickTower(SceneObject* object);
void ClickGround();
void PlayClickWrongEffect(glm::vec3 at);
void OnZooming(float delta);
std::optional<glm::vec3> ScreenPosToGroundPos(glm::vec2 screen);
bool PlayHeroSkill(SkillAIBase& skills, glm::vec3 at);
bool PlayHeroSkillDirection(SkillAIBase& skills, glm::vec3 way);
}  // namespace InputManager

// Stands on the widget that shows the battlefield, and gets what no control above it took. Drags move a field that is larger than
// the screen; two fingers, or the wheel, bring it nearer.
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
  std::optional<float> preABDistance_;  // squared, in pixels, while two fingers are there
};
