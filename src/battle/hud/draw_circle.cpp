/*
 * Draws the ranges of towers and skills on the battlefield. The shapes live at file scope, one
 * object for each kind: the first draw creates it, later draws move it to the given parent and
 * give it its new size, and hiding just deactivates it. Drawing a kind again therefore replaces
 * its earlier picture. Tower circles are handled by a number that the draw call returns, while the
 * skill functions return the scene object itself. SectorMeshCreator works out the points of ring
 * sectors and keeps its last result.
 */
#include "battle/hud/draw_circle.h"

#include "engine/screen.h"
#include "engine/ui/widgets.h"

namespace {
constexpr Color reach{0.5f, 0.9f, 1, 0.35f}, cast{0.5f, 0.85f, 1, 0.6f}, cure{0.45f, 1, 0.5f, 0.6f}, wrong{1, 0.25f, 0.2f, 0.45f};

struct Ring {
  const char* name;
  Handle<Mesh> mesh;
  // Creates the mesh if the handle is empty, otherwise reuses it. The shape still has to be made
  // by the caller. The world position is set after the parent, so that the change of parent can't
  // shift the centre.
  Mesh& Place(SceneObject* parent, glm::vec3 center) {
    if (!mesh) {
      mesh = SceneObject::Create(name, parent)->Add<Mesh>();
      mesh->order = -1;
    }
    mesh->Owner().SetParent(parent);
    mesh->Owner().SetWorldPosition(center);
    mesh->Owner().SetActive(true);
    return *mesh;
  }
  bool IsShown() const { return mesh && mesh->Owner().ActiveSelf(); }
  void Hide() {
    if (mesh) mesh->Owner().SetActive(false);
  }
};
Ring towerCircle{"TowerCircle", {}}, towerCircleMelee{"TowerCircleMelee", {}};
Ring heroSkillRange{"HeroSkillRange", {}}, skillSector{"HeroSkillSector", {}};
Ring skillCircle{"SkillCircle", {}}, skillCircleHeal{"SkillCircleHeal", {}};
Ring skillLine{"SkillRangeLineObj", {}}, skillFullScreen{"SkillWhole", {}};
Handle<SceneObject> skillRangeX;
Handle<Sprite> skillThroughScreen;
// The number of the latest tower circle. Both kinds count with it, so drawing either one outdates
// the number given out before.
int towerCircleId = 0;

int DrawOfTower(Ring& ring, SceneObject* parent, float radius, glm::vec3 center) {
  ring.Place(parent, center).MakeSector(radius, 360, reach);
  return ++towerCircleId;
}
}  // namespace

int DrawCircle::DrawTowerCircle(SceneObject* parent, float radius, glm::vec3 center) {
  return DrawOfTower(towerCircle, parent, radius, center);
}
int DrawCircle::DrawTowerCircleMelee(SceneObject* parent, float radius, glm::vec3 center) {
  return DrawOfTower(towerCircleMelee, parent, radius, center);
}
void DrawCircle::HideTowerCircle(int id) {
  // An outdated number does nothing, so a former holder can't hide a circle drawn since. After
  // draws that returned 1 and 2, hiding 1 is ignored and hiding 2 hides both kinds.
  if (id != towerCircleId) return;
  towerCircle.Hide();
  towerCircleMelee.Hide();
}
void DrawCircle::ResetTowerCircleRange(int id, float newRadius) {
  // The new radius goes to both kinds if both are visible, and hidden ones are left alone.
  for (auto* ring : {&towerCircle, &towerCircleMelee})
    if (id == towerCircleId && ring->IsShown()) ring->mesh->MakeSector(newRadius, 360, reach);
}
void DrawCircle::SetTowerCircleColor(int id, float val) {
  // val is an opacity, not a colour, and it reaches the material of towerCircle, not its points.
  if (id == towerCircleId && towerCircle.IsShown()) towerCircle.mesh->sharedMaterial->color.a = val;
}

SceneObject* DrawCircle::DrawSkillCircle(SceneObject* parent, float radius, glm::vec3 center, ECircleType type) {
  bool heals = type == ECircleType::HealRange;
  // Healing has its own mesh and can be visible beside a cast range. The allowed and the forbidden
  // range share one, so they replace each other.
  auto& circle = (heals ? skillCircleHeal : skillCircle).Place(parent, center);
  circle.MakeSector(radius, 360, heals ? cure : type == ECircleType::SkillRangeForbid ? wrong : cast);
  return &circle.Owner();
}
void DrawCircle::HideSkillCircle() {
  skillCircle.Hide();
  skillCircleHeal.Hide();
}
bool DrawCircle::HasSkillCircle() { return skillCircle.IsShown() || skillCircleHeal.IsShown(); }
SceneObject* DrawCircle::DrawSkillRangeLine(SceneObject* parent, glm::vec3 center, int length, int wide) {
  auto& line = skillLine.Place(parent, center);
  // MakeBox takes the width first, the reverse of this function's parameters.
  line.MakeBox(static_cast<float>(wide), static_cast<float>(length), cast);
  return &line.Owner();
}
SceneObject* DrawCircle::DrawHeroSkillThrouthScreen(SceneObject* parent, int castRadius) {
  if (!skillThroughScreen) {
    skillThroughScreen = SceneObject::Create("SkillHorizontal", parent)->Add<Sprite>();
    skillThroughScreen->spriteName = "white";
    skillThroughScreen->color = cast;
  }
  auto& band = skillThroughScreen->Owner();
  band.SetParent(parent);
  // Set on every call, so the band follows a change of the screen's width. castRadius is used as
  // the full height, not half of it.
  skillThroughScreen->SetSize(static_cast<int>(Screen::Size().x), castRadius);
  band.SetActive(true);
  return &band;
}
void DrawCircle::HideThroughScreenTrans() {
  if (skillThroughScreen) skillThroughScreen->Owner().SetActive(false);
}
SceneObject* DrawCircle::DrawHeroSkillFullScreen(SceneObject* parent) {
  constexpr float all = 3000;
  // The centre is the origin of the world, whatever the parent's position.
  auto& area = skillFullScreen.Place(parent, glm::vec3(0));
  area.MakeSector(all, 360, cast.WithAlpha(0.25f));
  return &area.Owner();
}
void DrawCircle::HideFullScreenTrans() { skillFullScreen.Hide(); }
SceneObject* DrawCircle::DrawHeroRangeX(SceneObject* parent, int length, int wide) {
  if (!skillRangeX) {
    skillRangeX = SceneObject::Create("SkillRangeXObj", parent);
    // Both arms are created just once; the loop below gives them their size and direction on every
    // call.
    for (int i = 0; i < 2; ++i) SceneObject::Create("Arm", skillRangeX)->Add<Mesh>()->order = -1;
  }
  skillRangeX->SetParent(parent);
  skillRangeX->SetActive(true);
  float side = 45;
  for (auto* arm : skillRangeX->AllBelow<Mesh>()) {
    arm->MakeBox(static_cast<float>(wide), static_cast<float>(length), cast);
    arm->Owner().rotation = glm::angleAxis(glm::radians(side), glm::vec3(0, 1, 0));
    // For a length of 10 the first arm, turned by 45 degrees, starts at about (-3.5, 0, -3.5) and
    // the second at (3.5, 0, -3.5).
    arm->Owner().position =
        // The arm's middle lies at the centre of the cross.
        arm->Owner().rotation * glm::vec3(0, 0, static_cast<float>(-length) / 2);
    side = -side;
  }
  return skillRangeX;
}
void DrawCircle::HideRangeXTrans() {
  if (skillRangeX) skillRangeX->SetActive(false);
}

SceneObject* DrawCircle::DrawHeroSkillRange(SceneObject* parent, float radius, glm::vec3 center) {
  auto& disc = heroSkillRange.Place(parent, center);
  disc.MakeSector(radius, 360, reach);
  return &disc.Owner();
}
void DrawCircle::HideHeroSkillRange() { heroSkillRange.Hide(); }
SceneObject* DrawCircle::DrawHeroSkillSector(SceneObject* parent, glm::vec3 center, float maxRadius, float minRadius,
                                             float maxAngleDegree, int minAngleDegree) {
  constexpr int segments = 10;
  auto& mesh = skillSector.Place(parent, center);
  auto& sector =
      SectorMeshCreator::CreateMesh({maxRadius, minRadius, maxAngleDegree, static_cast<float>(minAngleDegree), segments});
  // The mesh is reused, so old points must go before the new ones are added. They are copied
  // because the sector belongs to the cache of CreateMesh.
  mesh.points.clear();
  for (auto vertex : sector.vertices) mesh.points.push_back({vertex, reach});
  mesh.triangles = sector.triangles;
  return &mesh.Owner();
}
void DrawCircle::HideHeroSkillScetor() { skillSector.Hide(); }

const SectorMeshCreator::Sector& SectorMeshCreator::CreateMesh(const Shape& shape) {
  // Holds a single shape. The returned reference stays valid, but its content is replaced by the
  // next call with another shape, so copy what must last.
  static std::pair<Shape, Sector> cached;
  constexpr float least = 0.001f;
  // Differences below 0.001 count as equal, so tiny changes of a radius or angle return the
  // earlier mesh.
  auto differs = [](float a, float b) { return std::abs(a - b) >= least; };
  auto& last = cached.first;
  if (shape.segments != last.segments || differs(shape.maxRadius, last.maxRadius) || differs(shape.minRadius, last.minRadius) ||
      differs(shape.maxAngleDegree, last.maxAngleDegree) || differs(shape.minAngleDegree, last.minAngleDegree))
    cached = {shape, Create(shape)};
  return cached.second;
}
SectorMeshCreator::Sector SectorMeshCreator::Create(const Shape& shape) {
  Sector sector;
  int segments = std::max(shape.segments, 1);
  // An inner radius that is negative or beyond the outer one becomes 0, and the sector then
  // reaches to the centre.
  float inner = shape.minRadius < 0 || shape.minRadius > shape.maxRadius ? 0 : shape.minRadius;
  for (int i = 0; i <= segments; ++i) {
    // Runs from 0.5 to -0.5, which lays the sector evenly on both sides of the x axis. 90 degrees
    // in 10 segments give 45, 36 and so on down to -45.
    float share = 0.5f - static_cast<float>(i) / static_cast<float>(segments);
    // Inner and outer edge have their own angles, so the sides needn't point at the centre. The
    // inner point is added first: even indices are inner, odd ones outer, which the triangles rely
    // on.
    for (auto [radius, degrees] : {std::pair(inner, shape.minAngleDegree), std::pair(shape.maxRadius, shape.maxAngleDegree)}) {
      float angle = glm::radians(degrees * share);
      sector.vertices.push_back(glm::vec3(std::cos(angle), 0, std::sin(angle)) * radius);
    }
    // Joins this pair of points to the next with two triangles, for the first pair 0, 1, 3 and 0,
    // 3, 2. The last pair has no next one and adds none; 10 segments make 22 points and 20
    // triangles.
    if (int k = 2 * i; i < segments) sector.triangles.insert(sector.triangles.end(), {k, k + 1, k + 3, k, k + 3, k + 2});
  }
  return sector;
}
