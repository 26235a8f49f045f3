#pragma once
#include "engine/world/camera.h"
#include "staticdata/shared/effects.h"

// Marks on the parts of a model, where effects and weapons hang.
class PointJiao : public Component {};  // the feet
class PointShou : public Component {};  // the hand
class PointDu : public Component {};    // the middle of the body
class PointTou : public Component {     // the head: what hangs there stays upright
 public:
  void LateStep() override;
};
class PointHalo : public Component {  // keeps its direction while the model turns
 public:
  void OnCreate() override;
  void LateStep() override;

 private:
  glm::quat originRot{1, 0, 0, 0};
};
class WeaponPoint : public Component {
 public:
  SETTING(bool, showOnBorn, true);  // false: the weapon appears once the hero has entered
};
class DecorationRoot : public Component {};
class DestroyPoint : public Component {};

// The base of all actors. Effects can hang on its points.
class ActorBody : public Component {
 public:
  static constexpr float ACTOR_STANDARD_SIZE = 150;  // effects on an actor of this size aren't scaled
  float actorSize = ACTOR_STANDARD_SIZE;
  int effectToLoad = 0;  // how many are still on their way
  virtual void EffectLoaded(std::string assetName) {
    (void)assetName;
    --effectToLoad;
  }
  SceneObject* GetPoint(EffectPoint point);  // where a model has no such mark, the next best
  void ClearPoint() { points_ = {}; }        // to call when the model has changed

 private:
  std::array<Handle<SceneObject>, EnumNames::most> points_;
};

// The direction in which something looks, without its tilt; degrees about the upright axis.
float Heading(const glm::quat& rotation);
glm::quat Upright(float degrees);
void SetWorldRotation(SceneObject& object, const glm::quat& rotation);

// Keeps a camera's picture within a rectangle of the UI that two objects mark.
class PostedViewPort : public Component {
 public:
  CHILD(SceneObject, topLeft);
  CHILD(SceneObject, bottomRight);
  SETTING(float, fullSize, 1);  // the camera's orthographic size if the picture were as high as the screen
  void LateStep() override;
};

// Shows a texture of the tables on the billboard of its object.
class MeshRendererCtrl : public Component {
 public:
  SETTING(int, fixTextureID, -1);  // shown from the start
  bool SetTexture(int textureID);  // false, and nothing is shown, for an unknown one
  void ReleaseTexture();
  void OnCreate() override;
  void OnDestroyed() override { ReleaseTexture(); }

 private:
  int myTextureId = -1;
};
