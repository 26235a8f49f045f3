/*
 * Draws the ground of a battlefield: the roads, and a coloured plain with plants around them. A
 * road is made either from corners stored in the scene's data, as textured triangles, or from two
 * strips that follow the path. The plain lies far below the roads in drawing order. Its plants are
 * placed by measuring the distance to roads and marks, so the roads' path data must be ready
 * before planting.
 */
#include "battle/scene/road_map.h"

#include <random>

#include "engine/ui/canvas.h"
#include "engine/ui/pictures.h"
#include "engine/world/shapes.h"
#include "scene/level_info.h"

COMPONENT(RoadMapMark, PathMark);
COMPONENT(Meadow, Component);

// Draws the paving on a darker strip that is visible at the edges. All strips lie below all paving, so that roads join without a
// border.
void RoadMapMark::OnStart() {
  // Must come first: AddStrip needs the path's length and course.
  InitData();
  if (!meshvertexList.empty()) return CreateAndFillMesh();
  // The paving fades out between 86 and 100 percent of half the width. With a width of 200 it is
  // solid up to 86 from the middle, and the dark strip shows through beyond that.
  constexpr float edge = 0.86f;
  auto dark = Color{paving.r * 0.55f, paving.g * 0.55f, paving.b * 0.55f, 1}, clear = paving.WithAlpha(0);
  AddStrip("Edges", GroundOrder(layer, depth) - 1, {{-1, dark}, {1, dark}});
  AddStrip("Paving", GroundOrder(layer, depth), {{-1, clear}, {-edge, paving}, {edge, paving}, {1, clear}});
}
// A road drawn in the scene's data, with corners left and right in turn. Each block shows the whole picture once.
class DrawnRoad : public Visual {
 public:
  std::vector<glm::vec3> corners;
  std::shared_ptr<const Bitmap> picture;
  Color paving;  // used without a picture
  void Draw(Canvas& canvas, const View& view) override {
    auto toWorld = Owner().WorldMatrix();
    // Each corner forms a triangle with the two after it, so four corners give two triangles.
    // Adding 2 on the left keeps the unsigned comparison right for fewer than three corners.
    for (size_t first = 0; first + 2 < corners.size(); ++first) {
      std::vector<Canvas::Edge> triangle;
      for (size_t corner = first; corner < first + 3; ++corner) {
        auto place = view.Find(glm::vec3(toWorld * glm::vec4(corners[corner], 1)));
        // Two corners further along the road means one whole picture. Corners 0, 1, 2 get the
        // horizontal values 0, 0, 1 and corners 1, 2, 3 get 0, 1, 1, so both triangles of a block
        // fit together.
        glm::vec2 texel(corner / 2 - first / 2, corner % 2 == 0 ? 1 : 0);
        if (place.scale > 0) triangle.push_back({place.at, texel, (picture ? Color{} : paving) * sharedMaterial->color});
      }
      // A triangle with a corner that the view can't place is left out. The shape takes four
      // corners, so the first is repeated.
      if (triangle.size() == 3) canvas.Shape({{triangle[0], triangle[1], triangle[2], triangle[0]}}, picture, false);
    }
  }
};
COMPONENT(DrawnRoad, Visual);

static std::shared_ptr<const Bitmap> Masked(const std::shared_ptr<const Bitmap>& picture, const std::string& mask) {
  if (!picture || mask.empty()) return picture;
  glm::vec2 size(picture->width, picture->height);
  auto seen = Pictures::Find({.atlas = "textures", .name = mask, .pixels = size}).bitmap;
  if (!seen) return picture;
  // The picture is shared and constant, so the mask is applied to a copy.
  auto masked = std::make_shared<Bitmap>(picture->width, picture->height);
  for (int y = 0; y < masked->height; ++y)
    for (int x = 0; x < masked->width; ++x) {
      auto at = static_cast<size_t>(y * masked->width + x);
      // The mask may have another size; the matching pixel is picked by proportion. For x = 100 in
      // a picture 256 wide, a mask 128 wide is read at 50.
      auto brightness = seen->At(x * seen->width / masked->width, y * seen->height / masked->height).r;
      // Opacity is the top byte. The mask can only scale what the picture has: 200 at brightness
      // 0.5 becomes 100.
      auto alpha = static_cast<uint32_t>(static_cast<float>(picture->pixels[at] >> 24) * brightness);
      masked->pixels[at] = (picture->pixels[at] & 0xffffff) | alpha << 24;
    }
  return masked;
}
void RoadMapMark::CreateAndFillMesh() {
  constexpr glm::vec2 pixels{256, 256};
  auto& road = *SceneObject::Create("Road", &Owner())->Add<DrawnRoad>();
  road.order = GroundOrder(layer, depth);
  road.paving = paving;
  if (!texture.empty())
    road.picture = Masked(Pictures::Find({.atlas = "textures", .name = texture, .pixels = pixels}).bitmap, textureAlpha);
  for (size_t i = 0; i + 2 < meshvertexList.size(); i += 3)
    road.corners.emplace_back(meshvertexList[i], meshvertexList[i + 1], meshvertexList[i + 2]);
}
// Draws a strip that begins outside the field and has a round end.
void RoadMapMark::AddStrip(const char* name, int order, const std::vector<std::pair<float, Color>>& across) {
  auto& mesh = *SceneObject::Create(name, &Owner())->Add<Mesh>();
  mesh.order = order;
  constexpr float step = 30;
  // With an entrance the road starts 700 before the path, at negative distances.
  float lead = entranceMark ? 700.f : 0;
  // The extra step keeps rows less than 30 apart and guarantees at least one: a length of 300
  // gives 11 steps.
  int steps = static_cast<int>((lead + pathLength) / step) + 1, columns = static_cast<int>(across.size());
  for (int i = 0; i <= steps; ++i) {
    float at = (lead + pathLength) * static_cast<float>(i) / static_cast<float>(steps) - lead;
    // Rounds the end as a half circle. With a half width of 100 and 50 left to go, toEnd is 0.5
    // and the road has 87 percent of its width.
    float toEnd = std::min((pathLength - at) / (roadWith / 2), 1.f), wide = std::sqrt(toEnd * (2 - toEnd));
    auto here = InterpPathByDistance(at),
         way = glm::normalize(InterpPathByDistance(at + step / 2) - InterpPathByDistance(at - step / 2));
    // A row is a seam when a slab border lies within the last 30 units. Its points become
    // transparent, which makes the gap.
    bool isSeam = roadBlockLength > 0 && std::floor(at / roadBlockLength) != std::floor((at - step) / roadBlockLength);
    for (auto& [side, color] : across)
      mesh.points.push_back({here + glm::vec3(-way.z, 0, way.x) * side * wide * roadWith / 2.f - Owner().WorldPosition(),
                             isSeam ? color.WithAlpha(0) : color});
    // The first row has no row before it to join with; a and b are the same column in the previous
    // and the present row.
    for (int c = 0; i > 0 && c + 1 < columns; ++c) {
      int b = i * columns + c, a = b - columns;
      mesh.triangles.insert(mesh.triangles.end(), {a, b, b + 1, a, b + 1, a + 1});
    }
  }
}

void Meadow::OnStart() {
  auto& mesh = *SceneObject::Create("Ground", &Owner())->Add<Mesh>();
  // This gives -20000, while roads start from -10000.
  mesh.order = 2 * GroundOrder(0, 0);
  constexpr int columns = 12, rows = 14;
  constexpr float patch = 500, firstRow = -1400;
  for (int row = 0; row <= rows; ++row)
    for (int column = 0; column <= columns; ++column) {
      float share = static_cast<float>(row) / rows, light = 1 + 0.06f * std::sin(static_cast<float>(row * 5 + column * 3));
      auto mix = [&](float a, float b) { return (a + (b - a) * share) * light; };
      mesh.points.push_back(
          {{(static_cast<float>(column) - columns / 2.f) * patch, 0, firstRow + static_cast<float>(row) * patch},
           {mix(near.r, far.r), mix(near.g, far.g), mix(near.b, far.b), 1}});
      // A row has columns + 1 points, so `below` is the same column one row nearer.
      int at = row * (columns + 1) + column, below = at - columns - 1;
      if (row > 0 && column > 0) mesh.triangles.insert(mesh.triangles.end(), {below - 1, at - 1, at, below - 1, at, below});
    }
  Plant();
}
void Meadow::Plant() {
  constexpr int count = 110;
  constexpr float low = -850, high = 950, beside = 40, aroundMarks = 150;
  auto roads = Owner().AllBelow<RoadMapMark>();
  auto marks = Owner().AllBelow<InstanceMark>();
  auto isFree = [&, here = Owner().WorldPosition()](glm::vec3 at) {
    at += here;
    for (auto* road : roads)
      for (float along = -700; along <= road->pathLength; along += 60)
        if (glm::distance(road->InterpPathByDistance(along), at) < road->roadWith / 2 + beside) return false;
    // Paths and areas are skipped here, because the position of such a mark says little about
    // where it runs.
    return std::ranges::none_of(marks, [&](auto* mark) {
      return !dynamic_cast<PathMark*>(mark) && !dynamic_cast<PathPolygonAreaMark*>(mark) &&
             glm::distance(mark->Owner().WorldPosition(), at) < aroundMarks;
    });
  };
  // isFree reads the course of the roads, and their own OnStart may not have run yet.
  for (auto* road : roads) road->InitData();
  std::minstd_rand chance(11);  // a fixed seed, so that a field always looks the same
  auto draw = [&](float from, float to) { return std::uniform_real_distribution<float>(from, to)(chance); };
  auto* level = Owner().Get<LevelInfo>();
  float half = (level ? level->Background().x : 2700) / 2 + 200;
  for (int i = 0; i < count; ++i) {
    glm::vec3 at{draw(-half, half), 0, draw(low, high)};
    float size = draw(0.8f, 1.25f);
    // A rejected place isn't replaced, so there are at most `count` plants. The size is drawn
    // before this test, so a blocked place doesn't shift the random numbers of the later ones.
    if (!isFree(at)) continue;
    auto& kind = plants[static_cast<size_t>(i) % plants.size()];
    auto* plant = SceneObject::Create("Plant", &Owner())->Add<Billboard>();
    plant->Owner().position = at;
    plant->picture = "town_" + kind;
    plant->width = plant->height = size * (kind == "bush" ? 130 : 80);
  }
}
