/*
 * Hides, copies, scales and searches scene objects; layers and paths are handled by recursion
 * through children or parents. SetAllChildLayer, GetTransformPath and ScaleParticle need an
 * object, while the others that take one accept null.
 */
#include "core/scene_helpers.h"

#include "engine/screen.h"
#include "engine/world/camera.h"
#include "engine/world/particles.h"

namespace MUtils {
bool IsActive(const SceneObject* trans) { return trans && trans->position.x < ACTIVE_BASELINE; }
void SetActive(SceneObject* trans, bool bActive) {
  // The check keeps a repeated call from moving the widget twice: from x = 100 it hides at 20100
  // and comes back to 100. This holds only while the shown x lies from -10000 to below 10000.
  if (trans && bActive != IsActive(trans)) trans->position.x += bActive ? -ACTIVE_DISTANCE : ACTIVE_DISTANCE;
}

void SetAllChildLayer(SceneObject* parent, const std::string& layer) {
  parent->layer = layer;
  for (auto& child : parent->Children()) SetAllChildLayer(child.get(), layer);
}
std::string GetTransformPath(const SceneObject* trans) {
  return trans->Parent() ? GetTransformPath(trans->Parent()) + "/" + trans->name : trans->name;
}
SceneObject* InstantiatePar(const SceneObject* gameoObjectTemp, SceneObject* parent, glm::vec3 localPosition,
                            glm::vec3 localScale) {
  if (!gameoObjectTemp) return nullptr;
  auto* copy = gameoObjectTemp->Clone(parent);
  copy->position = localPosition;
  copy->scale = localScale;
  return copy;
}
Camera* GetCamera(std::string_view tag) { return Camera::Tagged(tag); }
float particleScaleAdjust() {
  constexpr float design = static_cast<float>(Screen::designWidth) / Screen::designHeight;
  // A 4:3 screen gives 1.333 / 1.778 = 0.75, and wider ones stop at 1.
  return std::min(1.f, static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()) / design);
}
void ScaleParticle(SceneObject* root) {
  for (auto* system : root->AllBelow<ParticleSystem>()) system->startSizeMultiplier *= particleScaleAdjust();
}
void Broadcast(SceneObject* root, std::string_view funcName) {
  if (root) root->TellAll(funcName);
}
}  // namespace MUtils
