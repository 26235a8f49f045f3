/*
 * Works out the shapes of effect lines and simple meshes. The connecting line collects points
 * between its two objects; CustomLine scales and turns a mesh between two others, relying on
 * CustomMesh lying along z from 0 to 1; meshes are joined once, at the start.
 */
#include "show/lines.h"

#include "engine/clock.h"
#include "engine/random.h"
#include "engine/world/camera.h"
#include "show/attachment_points.h"

COMPONENT(ConnectEffectEditor, Line);
COMPONENT(CustomMesh, Mesh);
COMPONENT(CustomLine, Component);
COMPONENT(CombineMeshes, Component);

void ConnectEffectEditor::OnEnabled() {
  Line::OnEnabled();
  points.clear();
}
// Splits at a shifted middle and halves the straying until it is below detail. With 15 and 1 it
// goes 7.5, 3.75, 1.875, 0.9375: four splits, 16 pieces, 17 points. With a detail of 0 or less the
// halving would never end, so the line stays straight.
void ConnectEffectEditor::AddLightning(glm::vec3 from, glm::vec3 to, float strays) {
  if (detail <= 0 || strays < detail) {
    points.push_back(from);
    points.push_back(to);
    return;
  }
  auto& chance = Random::Seen();
  auto middle = (from + to) / 2.f +
                glm::vec3(chance.Fraction(-0.5f, 0.5f), chance.Fraction(-0.5f, 0.5f), chance.Fraction(-0.5f, 0.5f)) * strays;
  AddLightning(from, middle, strays / 2);
  points.pop_back();  // the next half begins with the same point
  AddLightning(middle, to, strays / 2);
}
void ConnectEffectEditor::LateStep() {
  if (!StartPosition || !EndPostion) return points.clear();
  // While time stands still the old points stay, so lightning doesn't flicker in a pause.
  if (Clock::TimeScale() <= 0) return;
  constexpr glm::vec3 up{0, 1, 0};
  auto from = StartPosition->WorldPosition() + up * yOffset, to = EndPostion->WorldPosition() + up * yOffset;
  points.clear();
  if (lineType == LineType::LT_Lighting) return AddLightning(from, to, displacement);
  auto way = to - from, above = glm::cross(way, glm::cross(up, way));
  // For a vertical line this direction is zero and can't be normalized; the control point then
  // lies on the line. The arc's middle rises by half of offset: 10 gives 5.
  auto control = (from + to) / 2.f + (glm::length(above) > 0 ? glm::normalize(above) * offset : glm::vec3(0));
  points.push_back(from);
  for (int i = 1; static_cast<float>(i) <= displacement; ++i) {
    float t = static_cast<float>(i) / displacement;
    points.push_back((1 - t) * (1 - t) * from + 2 * (1 - t) * t * control + t * t * to);
  }
  points.push_back(to);
}

void CustomMesh::OnStart() {
  points = {{{-0.5f, 0, 0}}, {{0.5f, 0, 1}}, {{0.5f, 0, 0}}, {{-0.5f, 0, 1}}};
  triangles = {0, 1, 2, 1, 0, 3};
}

void CustomLine::OnStart() {
  if (transCamera) return;
  if (auto* camera = Camera::Tagged("MainCamera")) transCamera = &camera->Owner();
}
void CustomLine::Step() {
  auto from = lineFrom->WorldPosition(), way = lineTo->WorldPosition() - from;
  myScale = {1, myScale.y, glm::length(way)};
  line->SetWorldPosition(from);
  line->scale = myScale;
  auto up = transCamera ? transCamera->WorldPosition() - from : glm::vec3(0, 1, 0);
  // When the line points straight at the camera no turn can be found, and the last one stays.
  if (glm::length(glm::cross(way, up)) > 0) SetWorldRotation(*line, glm::quatLookAtLH(glm::normalize(way), glm::normalize(up)));
}

void CombineMeshes::OnStart() {
  auto own = glm::inverse(Owner().WorldMatrix());
  std::vector<Mesh::Point> points;
  std::vector<int> triangles;
  for (auto* mesh : Owner().AllBelow<Mesh>()) {
    if (!mesh->Owner().Active()) continue;
    auto toOwn = own * mesh->Owner().WorldMatrix();
    auto first = static_cast<int>(points.size());
    // The joined mesh gets one new material, so each part's colour moves into its points.
    for (auto& point : mesh->points)
      points.push_back({glm::vec3(toOwn * glm::vec4(point.at, 1)), point.color * mesh->sharedMaterial->color});
    for (int corner : mesh->triangles) triangles.push_back(first + corner);
    if (&mesh->Owner() != &Owner()) mesh->Owner().SetActive(false);
  }
  auto* whole = Owner().GetOrAdd<Mesh>();
  whole->sharedMaterial = std::make_shared<Material>();
  whole->points = std::move(points);
  whole->triangles = std::move(triangles);
}
