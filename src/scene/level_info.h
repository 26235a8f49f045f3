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

// Something on a layer that belongs to an end of the background: it is seen there on screens of any shape.
class SceneLayerDepthOfField : public Component {
 public:
  SETTING(bool, isAlignToSceneRight, false);
  void Step() override;
};

// The root of a scene, with what the game looks for in it. A scene is drawn below the UI and in its units, as near as its
// ScreenAdaption says, and the middle of the background is the scene's own.
class LevelInfo : public Component {
 public:
  static inline Handle<LevelInfo> instance;
  SETTING(std::vector<int>, backgroundSize, {1920, 1080});
  SETTING(float, zoomUpperLimit, 2);  // how near two fingers bring a battlefield, and how far
  SETTING(float, zoomLowerLimit, 1);

  // Below whom the game puts what comes in its course; without one, here.
  OPTIONAL_CHILD(SceneObject, dynamicRoot);
  OPTIONAL_CHILD(SceneObject, heroRoot);
  OPTIONAL_CHILD(SceneObject, enemyRoot);
  SceneObject& Root(const Handle<SceneObject>& wanted) { return wanted ? *wanted.Get() : Owner(); }

  void OnCreate() override { instance = this; }
  void OnDestroyed() override;
  // Nobody sees it while a screen covers everything.
  void SetSeen(bool seen);

  SceneObject* GetEffectRoot();  // for what is seen in the world and belongs to nobody; it goes with the scene
  glm::vec2 Background() const { return {backgroundSize.at(0), backgroundSize.at(1)}; }
  std::vector<SceneLayerData*> Layers() const { return Owner().AllBelow<SceneLayerData>(); }
  std::vector<SceneUIPosMark*> SceneUIPosMarks() const { return Owner().AllBelow<SceneUIPosMark>(); }
  SceneUIPosMark* GetSceneUIPosMark(int markId) const;
  IrregularObject* GetBuildingByFunctionID(int functionID) const;
  IrregularObject* GetBuildingByBuildingName(EmBuildingName name) const;

 private:
  Handle<SceneObject> effectRoot_;
};
