#pragma once
#include <optional>

#include "engine/world/shapes.h"

enum class ECircleType {
  HeroMoveRange,
  HeroAttackRange,
  SkillPointCircle,
  SkillRangeForbid,
  SkillRangeLine,
  HealRange,
  SkillRangeSector,
  HeroSkillRange,
  ThroughScreen,
  FullScreen,
  RangeX,
  MAX
};

// What is drawn on a battlefield to show how far a hero reaches, or where a skill would come down. There is one mark of each
// kind, so a new one takes the last one's place; what belongs to a selected post is known by a number, and late words about
// another one's are ignored.
namespace DrawCircle {
int DrawTowerCircle(SceneObject* parent, float radius, glm::vec3 center);       // shows how far the hero on a post can shoot
int DrawTowerCircleMelee(SceneObject* parent, float radius, glm::vec3 center);  // how far it goes
void HideTowerCircle(int id);
void ResetTowerCircleRange(int id, float newRadius);
void SetTowerCircleColor(int id, float val);  // how opaque it is

// While a skill is aimed. Whoever draws a line, a band or a cross turns it and puts it where it belongs.
SceneObject* DrawSkillCircle(SceneObject* parent, float radius, glm::vec3 center, ECircleType type);
void HideSkillCircle();
bool HasSkillCircle();
SceneObject* DrawSkillRangeLine(SceneObject* parent, glm::vec3 center, int length, int wide);  // straight ahead
SceneObject* DrawHeroSkillThrouthScreen(SceneObject* parent, int castRadius);                  // across the screen, in the UI
void HideThroughScreenTrans();
SceneObject* DrawHeroSkillFullScreen(SceneObject* parent);
void HideFullScreenTrans();
SceneObject* DrawHeroRangeX(SceneObject* parent, int length, int wide);
void HideRangeXTrans();

SceneObject* DrawHeroSkillRange(SceneObject* parent, float radius, glm::vec3 center);
void HideHeroSkillRange();
// A piece of a ring, around the direction of +x.
SceneObject* DrawHeroSkillSector(SceneObject* parent, glm::vec3 center, float maxRadius, float minRadius, float maxAngleDegree,
                                 int minAngleDegree);
void HideHeroSkillScetor();
}  // namespace DrawCircle

// The last piece of a ring that was made, for whoever asks for the same again.
class SectorMeshCreator {
 public:
  struct Shape {
    float maxRadius = 0, minRadius = 0, maxAngleDegree = 0, minAngleDegree = 0;  // the outer arc, the inner one
    int segments = 0;
  };
  struct Sector {
    std::vector<glm::vec3> vertices;  // inner and outer ones in turn
    std::vector<int> triangles;
  };
  static const Sector& CreateMesh(const Shape& shape);

 private:
  static Sector Create(const Shape& shape);
};
