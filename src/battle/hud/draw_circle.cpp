#include "battle/hud/draw_circle.h"

namespace {
constexpr Color reach{0.5f, 0.9f, 1, 0.35f};

struct Ring {
  const char* name;
  Handle<Mesh> mesh;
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
  if (id != towerCircleId) return;
  towerCircle.Hide();
  towerCircleMelee.Hide();
}
void DrawCircle::ResetTowerCircleRange(int id, float newRadius) {
  for (auto* ring : {&towerCircle, &towerCircleMelee})
    if (id == towerCircleId && ring->IsShown()) ring->mesh->MakeSector(newRadius, 360, reach);
}
void DrawCircle::SetTowerCircleColor(int id, float val) {
  if (id == towerCircleId && towerCircle.IsShown()) towerCircle.mesh->sharedMaterial->color.a = val;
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
  mesh.points.clear();
  for (auto vertex : sector.vertices) mesh.points.push_back({vertex, reach});
  mesh.triangles = sector.triangles;
  return &mesh.Owner();
}
void DrawCircle::HideHeroSkillScetor() { skillSector.Hide(); }

const SectorMeshCreator::Sector& SectorMeshCreator::CreateMesh(const Shape& shape) {
  static std::pair<Shape, Sector> cached;
  constexpr float least = 0.001f;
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
  float inner = shape.minRadius < 0 || shape.minRadius > shape.maxRadius ? 0 : shape.minRadius;
  for (int i = 0; i <= segments; ++i) {
    float share = 0.5f - static_cast<float>(i) / static_cast<float>(segments);
    for (auto [radius, degrees] : {std::pair(inner, shape.minAngleDegree), std::pair(shape.maxRadius, shape.maxAngleDegree)}) {
      float angle = glm::radians(degrees * share);
      sector.vertices.push_back(glm::vec3(std::cos(angle), 0, std::sin(angle)) * radius);
    }
    if (int k = 2 * i; i < segments) sector.triangles.insert(sector.triangles.end(), {k, k + 1, k + 3, k, k + 3, k + 2});
  }
  return sector;
}
