#pragma once
#include "engine/ui/widgets.h"

class IrregularObject;
enum class EmBuildingName : int;

// The place in a scene that a label of the screen follows.
class SceneUIPosMark : public Component {
 public:
  SETTING(int, id, 0);
  SETTING(std::string, key, "");                // its name in the language file; none: that of the building's function
  SETTING(std::vector<std::string>, dots, {});  // the keys of the red dots that its label shows
};

// A layer of the background, which follows the camera by this part of its way: nearly all of it when it is far away.
class SceneLayerData : public Component {
 public:
  SETTING(float, moveFactor, 0);
  glm::vec3 initialLayerPos{0};
  void OnCreate() override { initialLayerPos = Owner().position; }
};

// Keeps something on a layer at the left or right end of the background, on screens of any shape.
class SceneLayerDepthOfField : public Component {
 public:
  SETTING(bool, isAlignToSceneRight, false);
  void Step() override;
};

// The root of a scene, with what the game looks for in it. A scene is drawn below the UI and in its units, enlarged by its
// ScreenAdaption. The middle of the background is the scene's own middle.
class LevelInfo : public Component {
 public:
  static inline Handle<LevelInfo> instance;
  SETTING(std::vector<int>, backgroundSize, {1920, 1080});
  SETTING(float, zoomUpperLimit, 2);  // the limits of a battlefield's zoom
  SETTING(float, zoomLowerLimit, 1);

  // The parents of what the game adds while it runs. Without one, it is this object.
  OPTIONAL_CHILD(SceneObject, dynamicRoot);
  OPTIONAL_CHILD(SceneObject, heroRoot);
  OPTIONAL_CHILD(SceneObject, enemyRoot);
  SceneObject& Root(const Handle<SceneObject>& wanted) { return wanted ? *wanted.Get() : Owner(); }

  void OnCreate() override { instance = this; }
  void OnDestroyed() override;
  // Hides the scene while a screen covers all of it.
  void SetSeen(bool seen);

  SceneObject* GetEffectRoot();  // the parent of effects that belong to no actor; it is destroyed with the scene
  glm::vec2 Background() const { return {backgroundSize.at(0), backgroundSize.at(1)}; }
  std::vector<SceneLayerData*> Layers() const { return Owner().AllBelow<SceneLayerData>(); }
  std::vector<SceneUIPosMark*> SceneUIPosMarks() const { return Owner().AllBelow<SceneUIPosMark>(); }
  SceneUIPosMark* GetSceneUIPosMark(int markId) const;
  IrregularObject* GetBuildingByFunctionID(int functionID) const;
  IrregularObject* GetBuildingByBuildingName(EmBuildingName name) const;

 private:
  Handle<SceneObject> effectRoot_;
};
