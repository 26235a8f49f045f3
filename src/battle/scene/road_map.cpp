#include "battle/scene/road_map.h"

#include "engine/world/shapes.h"

COMPONENT(RoadMapMark, PathMark);
COMPONENT(Meadow, Component);

// Paving between two darker edges.
void RoadMapMark::OnStart() {
  InitData();
  auto& mesh = *SceneObject::Create("Paving", &Owner())->Add<Mesh>();
  mesh.order = -3;
  constexpr float step = 60, edge = 0.86f;
  auto dark = Color{paving.r * 0.55f, paving.g * 0.55f, paving.b * 0.55f, 1};
  const std::pair<float, Color> across[] = {{-1, dark}, {-edge, paving}, {edge, paving}, {1, dark}};
  int steps = static_cast<int>(pathLength / step) + 1, columns = static_cast<int>(std::size(across));
  for (int i = 0; i <= steps; ++i) {
    float at = pathLength * static_cast<float>(i) / static_cast<float>(steps);
    auto here = InterpPathByDistance(at), way = glm::normalize(InterpPathByDistance(at + step / 2) - InterpPathByDistance(at - step / 2));
    for (auto& [side, color] : across)
      mesh.points.push_back({here + glm::vec3(-way.z, 0, way.x) * side * roadWith / 2.f - Owner().WorldPosition(), color});
    for (int c = 0; i > 0 && c + 1 < columns; ++c) {
      int b = i * columns + c, a = b - columns;
      mesh.triangles.insert(mesh.triangles.end(), {a, b, b + 1, a, b + 1, a + 1});
    }
  }
}

void Meadow::OnStart() {
  auto& mesh = *SceneObject::Create("Ground", &Owner())->Add<Mesh>();
  mesh.order = -4;
  constexpr int columns = 12, rows = 14;
  constexpr float patch = 500, firstRow = -1400;
  for (int row = 0; row <= rows; ++row)
    for (int column = 0; column <= columns; ++column) {
      float share = static_cast<float>(row) / rows, light = 1 + 0.06f * std::sin(static_cast<float>(row * 5 + column * 3));
      auto mix = [&](float a, float b) { return (a + (b - a) * share) * light; };
      mesh.points.push_back({{(static_cast<float>(column) - columns / 2.f) * patch, 0, firstRow + static_cast<float>(row) * patch},
                             {mix(near.r, far.r), mix(near.g, far.g), mix(near.b, far.b), 1}});
      int at = row * (columns + 1) + column, below = at - columns - 1;
      if (row > 0 && column > 0) mesh.triangles.insert(mesh.triangles.end(), {below - 1, at - 1, at, below - 1, at, below});
    }
}
