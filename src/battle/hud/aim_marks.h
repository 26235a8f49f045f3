#pragma once
#include "engine/scene_object.h"
#include "staticdata/battle/skills.h"

class Sprite;

// What is drawn on the battlefield while the player aims a skill: its shape, where it would come down.
class AimMarks : public Component {
 public:
  CHILD(Sprite, band);  // across the screen, for skills that go along it
  void Show(const SkillTargetTemplateVO& shape, bool heals, glm::vec3 hero, glm::vec3 ground, glm::vec2 screen);
  void Hide();
  void OnDisabled() override { Hide(); }
  void OnDestroyed() override;

 private:
  Handle<SceneObject> mark_;
};
