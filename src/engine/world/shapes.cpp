/*
 * Turns pictures, lines and coloured triangles of the world into flat shapes on a canvas. Each
 * Draw asks for the place and scale of its points in the picture and leaves out what has no
 * positive scale. MakeSector and MakeBox only fill the lists that Mesh::Draw reads.
 */
#include "engine/world/shapes.h"

#include "engine/ui/canvas.h"
#include "engine/ui/pictures.h"
#include "engine/ui/skin.h"
#include "engine/world/places.h"

COMPONENT(Billboard, Visual);
COMPONENT(Line, Visual);
COMPONENT(Mesh, Visual);

void Billboard::Draw(Canvas& canvas, const View& view) {
  auto place = Places(Owner(), view).Find(Owner().WorldPosition());
  auto toWorld = Owner().WorldMatrix();
  // The lengths of the matrix columns are the owner's scale, so its rotation does not change the
  // size.
  auto size = glm::vec2(width * glm::length(glm::vec3(toWorld[0])), height * glm::length(glm::vec3(toWorld[1]))) * place.scale;
  if (size.x <= 0 || size.y <= 0) return;
  // Seen from the side a flat picture would vanish, so it keeps 16% of its height: 100 at lift 0
  // becomes 16.
  if (flat) size.y *= std::max(view.lift, 0.16f);
  Canvas::Rect at{-size.x / 2, flat ? -size.y / 2 : 0, size.x / 2, flat ? size.y / 2 : size.y};
  at = at.Moved(place.at);
  auto& look = *sharedMaterial;
  if (look.mainTexture.empty())
    return canvas.Draw(at, {.atlas = atlas, .name = picture, .tint = look.color, .grey = look.isGray});
  // A part of the texture that is shifted out on one side comes in again on the other.
  auto shift = look.mainTextureOffset - glm::floor(look.mainTextureOffset);
  // An offset of -0.25 becomes a shift of 0.75 and a cut at 0.25: the left quarter shows the
  // texture from 0.75 on, the rest begins again at 0. Without a shift the cut is at 1 and only one
  // part is left to draw.
  glm::vec2 cuts[] = {glm::vec2(0), 1.f - shift, glm::vec2(1)};
  for (int row : {0, 1})
    for (int column : {0, 1}) {
      glm::vec2 low(cuts[column].x, cuts[row].y), high(cuts[column + 1].x, cuts[row + 1].y), part = high - low;
      if (part.x < 0.001f || part.y < 0.001f) continue;
      glm::vec2 from(column ? 0 : shift.x, row ? 0 : shift.y);
      canvas.Draw({at.left + low.x * size.x, at.top - high.y * size.y, at.left + high.x * size.x, at.top - low.y * size.y},
                  {.atlas = "textures", .name = look.mainTexture, .tint = look.color, .grey = look.isGray, .part = {from, part}});
    }
}

void Line::Draw(Canvas& canvas, const View& view) {
  auto toWorld = inWorld ? glm::mat4(1) : Owner().WorldMatrix();
  // The remainder leads a closed line back to its start: of 4 points, index 4 is point 0.
  auto place = [&](size_t i) { return view.Find(glm::vec3(toWorld * glm::vec4(points[i % points.size()], 1))); };
  auto color = [&](size_t i) { return Tone::Mix(first, last, static_cast<float>(i) / static_cast<float>(points.size())); };
  for (size_t i = 1; i < points.size() + (closed ? 1 : 0); ++i) {
    auto a = place(i - 1), b = place(i);
    auto way = b.at - a.at;
    // A piece without length has no direction to normalize.
    if (a.scale <= 0 || b.scale <= 0 || glm::length(way) < 0.01f) continue;
    auto across = glm::normalize(glm::vec2(-way.y, way.x)) * (width / 2);
    auto from = color(i - 1), to = color(i);
    canvas.Shape({{{a.at + across * a.scale, {}, from},
                   {b.at + across * b.scale, {}, to},
                   {b.at - across * b.scale, {}, to},
                   {a.at - across * a.scale, {}, from}}},
                 nullptr, glows);
  }
}

void Mesh::Draw(Canvas& canvas, const View& view) {
  auto toWorld = Owner().WorldMatrix();
  auto edge = [&](int i) -> std::optional<Canvas::Edge> {
    auto place = view.Find(glm::vec3(toWorld * glm::vec4(points.at(i).at, 1)));
    if (place.scale <= 0) return std::nullopt;
    return Canvas::Edge{place.at, {}, points[i].color * sharedMaterial->color};
  };
  for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
    auto a = edge(triangles[i]), b = edge(triangles[i + 1]), c = edge(triangles[i + 2]);
    if (a && b && c) canvas.Shape({{*a, *b, *c, *a}}, nullptr, glows);
  }
}

// Builds a fan around point 0. 90 degrees give 9 steps: 10 edge points from -45 to 45 degrees and
// 9 triangles. Edge point i has index i + 1, as the centre comes first.
void Mesh::MakeSector(float radius, float degrees, Color color) {
  points = {{{0, 0, 0}, color.WithAlpha(color.a * 0.35f)}};
  triangles.clear();
  int steps = std::max(2, static_cast<int>(degrees / 10));
  for (int i = 0; i <= steps; ++i) {
    float angle = glm::radians(degrees * (static_cast<float>(i) / static_cast<float>(steps) - 0.5f));
    points.push_back({glm::vec3(std::sin(angle), 0, std::cos(angle)) * radius, color});
    if (i) triangles.insert(triangles.end(), {0, i, i + 1});
  }
}
void Mesh::MakeBox(float width, float length, Color color) {
  auto near = color.WithAlpha(color.a * 0.35f);
  points = {
      {{-width / 2, 0, 0}, near}, {{width / 2, 0, 0}, near}, {{width / 2, 0, length}, color}, {{-width / 2, 0, length}, color}};
  triangles = {0, 1, 2, 0, 2, 3};
}
