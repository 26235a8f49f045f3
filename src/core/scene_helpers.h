#pragma once
#include <string>
#include <string_view>

#include "engine/scene_object.h"

class Camera;

// Small operations on scene objects that panels, models and effects share.
namespace MUtils {
// Hides a widget by moving it far to the right, so that it keeps its state and costs no fresh start.
inline constexpr float ACTIVE_BASELINE = 10000, ACTIVE_DISTANCE = 20000;
bool IsActive(const SceneObject* trans);
void SetActive(SceneObject* trans, bool bActive);

void SetAllChildLayer(SceneObject* parent, const std::string& layer);  // with everything below
std::string GetTransformPath(const SceneObject* trans);                // Root/Child/Leaf
// A copy below `parent`, at a place of its own.
SceneObject* InstantiatePar(const SceneObject* gameoObjectTemp, SceneObject* parent, glm::vec3 localPosition,
                            glm::vec3 localScale);
Camera* GetCamera(std::string_view tag);  // the first enabled one on an object of that tag, or none
// How much smaller particles are on screens that are narrower than 16:9.
float particleScaleAdjust();
void ScaleParticle(SceneObject* root);  // each call shrinks them further
// Calls an operation on everything in and below the object, where there is one.
void Broadcast(SceneObject* root, std::string_view funcName);
}  // namespace MUtils
