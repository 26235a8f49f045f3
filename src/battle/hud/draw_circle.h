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

// Marks on the battlefield that show the range of a hero or of a skill. There is one mark of each kind, and a new one replaces
// the last. The functions for a post take the number that DrawTowerCircle returned, and ignore numbers of older marks.
namespace DrawCircle {
int DrawTowerCircle(SceneObject* parent, float radius, glm::vec3 center);       // how far a ranged hero can shoot from the post
int DrawTowerCircleMelee(SceneObject* parent, float radius, glm::vec3 center);  // how far a melee hero can move
void HideTowerCircle(int id);
void ResetTowerCircleRange(int id, float newRadius);
void SetTowerCircleColor(int id, float val);  // `val`: opacity

// Marks shown while a skill is aimed. The caller turns and moves lines, bands and crosses.
SceneObject* DrawSkillCircle(SceneObject* parent, float radius, glm::vec3 center, ECircleType type);
void HideSkillCircle();
bool HasSkillCircle();
SceneObject* DrawSkillRangeLine(SceneObject* parent, glm::vec3 center, int length, int wide);  // a straight line
SceneObject* DrawHeroSkillThrouthScreen(SceneObject* parent, int castRadius);  // a band across the screen; it belongs to the UI
void HideThroughScreenTrans();
SceneObject* DrawHeroSkillFullScreen(SceneObject* parent);
void HideFullScreenTrans();
SceneObject* DrawHeroRangeX(SceneObject* parent, int length, int wide);
void HideRangeXTrans();

SceneObject* DrawHeroSkillRange(SceneObject* parent, float radius, glm::vec3 center);
void HideHeroSkillRange();
// A piece of a ring that points to +x.
SceneObject* DrawHeroSkillSector(SceneObject* parent, glm::vec3 center, float maxRadius, float minRadius, float maxAngleDegree,
                                 int minAngleDegree);
void HideHeroSkillScetor();
}  // namespace DrawCircle

// Keeps the last piece of a ring, so that the same shape isn't calculated again.
class SectorMeshCreator {
 public:
  struct Shape {
    // Angles of the outer and the inner arc, and their radii.
    float maxRadius = 0, minRadius = 0, maxAngleDegree = 0, minAngleDegree = 0;
    int segments = 0;
  };
  struct Sector {
    std::vector<glm::vec3> vertices;  // inner and outer points alternate
    std::vector<int> triangles;
  };
  static const Sector& CreateMesh(const Shape& shape);

 private:
  static Sector Create(const Shape& shape);
};
