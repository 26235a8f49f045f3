#pragma once
#include "engine/component.h"
#include "engine/scene_object.h"

// How a value goes from its start to its end, and which: the place, the size or the alpha of an object.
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

// The value of a curve after a part of its time, from 0 to 1.
namespace UIAnimCtrl {
glm::vec3 UpdateVector3(glm::vec3 from, glm::vec3 to, float factor, CurveMethod method);
inline glm::vec3 UpdateScale(glm::vec3 from, glm::vec3 to, float factor, CurveMethod method) {
  return UpdateVector3(from, to, factor, method);
}
inline float UpdateFloat(float from, float to, float factor, CurveMethod method) {
  return UpdateVector3(glm::vec3(from), glm::vec3(to), factor, method).x;
}
}  // namespace UIAnimCtrl

// Moves, scales and fades objects, all in one place. Who starts an animation gives it a key, as a rule itself, and stops it by
// that. Started again with the same key and object, an animation begins anew.
class UIAnimCenter {
 public:
  static constexpr float DEFAULT_ANIM_TIME = 0.2f;

  using Key = HandleBase;
  static void StartAnim(const Object* key, SceneObject* trans, glm::vec3 from, glm::vec3 to, CurveMethod method, float duration,
                        Callback<> callback = {}, bool isLoop = false);
  // From where, or as large as, it is.
  static void StartAnim(const Object* key, SceneObject* trans, glm::vec3 to, CurveMethod method, float duration,
                        Callback<> callback = {}, bool isLoop = false);
  // Appears out of nothing, or goes through a curve that comes back to where it is.
  static void StartAnim(const Object* key, SceneObject* trans, CurveMethod method, float duration, Callback<> callback = {},
                        bool isLoop = false);
  // An alpha. What has faded to nothing is switched off, with its alpha as before.
  static void StartAnim(const Object* key, SceneObject* trans, float alphaFrom, float alphaTo, CurveMethod method, float duration,
                        Callback<> callback = {}, bool isLoop = false);
  static void StopAnim(const Object* key);   // at its end, without the callback
  static void ResetAnim(const Object* key);  // calls back and shows its start again
  static void Clear();
};
