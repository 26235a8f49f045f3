#pragma once
#include "engine/component.h"
#include "engine/scene_object.h"

// The curve that an animation follows, and what it changes: an object's place, size or alpha.
enum class CurveMethod {
  Pos_Linear,
  Pos_EaseIn,
  Pos_EaseOut,
  Pos_EaseInOut,
  Pos_EaseOutElastic,
  _Position_,
  Scale_Linear,
  Scale_EastIn,
  Scale_EastOut,
  Scale_Appear,
  Scale_ElasticAppear,
  Scale_ElasticDisappear,
  Scale_Jump,
  Scale_Breath,
  Scale_Bounce,
  _Scale_,
  Alpha_Linear,
  Alpha_EaseIn,
  Alpha_EaseOut,
  Alpha_Breath,
  _Alpha_
};

// The value of a curve at `factor` of its time, from 0 to 1.
namespace UIAnimCtrl {
glm::vec3 UpdateVector3(glm::vec3 from, glm::vec3 to, float factor, CurveMethod method);
inline glm::vec3 UpdateScale(glm::vec3 from, glm::vec3 to, float factor, CurveMethod method) {
  return UpdateVector3(from, to, factor, method);
}
inline float UpdateFloat(float from, float to, float factor, CurveMethod method) {
  return UpdateVector3(glm::vec3(from), glm::vec3(to), factor, method).x;
}
}  // namespace UIAnimCtrl

// Moves, scales and fades objects. The caller passes a key, usually itself, and stops its animations with that key. Starting
// again with the same key and object replaces the running animation.
class UIAnimCenter {
 public:
  static constexpr float DEFAULT_ANIM_TIME = 0.2f;

  using Key = HandleBase;
  static void StartAnim(const Object* key, SceneObject* trans, glm::vec3 from, glm::vec3 to, CurveMethod method, float duration,
                        Callback<> callback = {}, bool isLoop = false);
  // Starts from the object's present place or size.
  static void StartAnim(const Object* key, SceneObject* trans, glm::vec3 to, CurveMethod method, float duration,
                        Callback<> callback = {}, bool isLoop = false);
  // Grows from nothing to the present size, or plays a curve that ends as it began (a jump, a breath).
  static void StartAnim(const Object* key, SceneObject* trans, CurveMethod method, float duration, Callback<> callback = {},
                        bool isLoop = false);
  // Fades from one alpha to another. An object that has faded to nothing is switched off and gets its first alpha back.
  static void StartAnim(const Object* key, SceneObject* trans, float alphaFrom, float alphaTo, CurveMethod method, float duration,
                        Callback<> callback = {}, bool isLoop = false);
  static void StopAnim(const Object* key);   // shows the animation's end and doesn't call back
  static void ResetAnim(const Object* key);  // shows the start again; unless it is a loop, the animation ends and calls back
  static void Clear();
};
