#pragma once
#include "core/common_define.h"
#include "engine/scene_object.h"

// A step of a sequence: an object goes to a place, turns, or something is called. The next one begins when its time is over.
struct TweenData {
  Handle<SceneObject> go;
  float duration = 0;  // seconds
  std::optional<glm::vec3> desPos = {};
  std::optional<glm::quat> rot = {};
  VoidDelegate func = nullptr;
};

// Plays steps one after another, for as long as the object is there:
//   TweenArray::Begin(&Owner(), {{.go = card, .duration = 0.5f, .desPos = place}, {.func = [this] { ShowHero(); }}});
// A new sequence on the same object stops the old one where it is.
namespace TweenArray {
void Begin(SceneObject* object, std::vector<TweenData> steps);
}
// Calls `func` after `duration` seconds, or at once without any.
namespace TweenFunction {
void Begin(SceneObject* object, float duration, VoidDelegate func);
}
