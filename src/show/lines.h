#pragma once
#include "engine/world/shapes.h"

// A line between two objects, drawn anew each frame: lightning, or an arc.
class ConnectEffectEditor : public Line {
 public:
  enum class LineType { LT_Lighting, LT_Curve };
  SETTING(LineType, lineType, LineType::LT_Lighting);
  SETTING(float, detail, 1);         // lightning: how small a displacement is still split
  SETTING(float, offset, 0);         // an arc: how high it rises over the line
  SETTING(float, displacement, 15);  // how far lightning strays; how many pieces an arc has
  SETTING(float, yOffset, 0);        // both ends are so much higher
  Handle<SceneObject> StartPosition, EndPostion;
  void OnEnabled() override;
  void LateStep() override;

 private:
  void AddLightning(glm::vec3 from, glm::vec3 to, float strays);
};

// A flat rectangle on the ground, 1 wide and 1 long, that begins at the object's place.
class CustomMesh : public Mesh {
 public:
  SETTING(bool, useUV2, false);
  void OnStart() override;
};

// Stretches a CustomMesh from one object to another and turns it to the camera, as a beam.
class CustomLine : public Component {
 public:
  CHILD(SceneObject, line);
  CHILD(SceneObject, lineFrom);
  CHILD(SceneObject, lineTo);
  OPTIONAL_CHILD(SceneObject, transCamera);  // without one, the main camera
  glm::vec3 myScale{1};
  void OnStart() override;
  void Step() override;
};

// Joins all meshes below it into one.
class CombineMeshes : public Component {
 public:
  void OnStart() override;
};
