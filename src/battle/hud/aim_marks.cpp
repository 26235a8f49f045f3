/*
 * Draws the area of a skill while it is being aimed. Show either stretches the band across the
 * screen or shapes a mark in the world from two meshes, which are built on first use and then
 * reshaped by later calls. Because these meshes are reused, each call has to undo what the
 * previous shape left behind. Hide switches off both kinds.
 */
#include "battle/hud/aim_marks.h"

#include "battle/path/pathfinding_center.h"
#include "engine/ui/widgets.h"
#include "engine/world/shapes.h"
#include "scene/level_info.h"

COMPONENT(AimMarks, Component);

void AimMarks::Show(const SkillTargetTemplateVO& shape, bool heals, glm::vec3 hero, glm::vec3 ground, glm::vec2 screen) {
  constexpr Color cast{0.5f, 0.85f, 1, 0.6f}, cure{0.45f, 1, 0.5f, 0.6f}, wrong{1, 0.25f, 0.2f, 0.45f};
  bool isBand = shape.castRange == SkillRangeType::ThroughScreen;
  band->Owner().SetActive(isBand);
  if (isBand) {
    Hide();
    // Hide has just switched the band off along with the mark.
    band->Owner().SetActive(true);
    band->SetSize(static_cast<int>(Screen::Size().x), shape.castRadius);
    return band->Owner().SetWorldPosition({0, screen.y, 0});
  }
  if (!mark_) {
    mark_ = SceneObject::Create("Aim", LevelInfo::instance ? &LevelInfo::instance->Owner() : nullptr);
    for (int i = 0; i < 2; ++i) SceneObject::Create("Part", mark_)->Add<Mesh>()->order = -1;
  }
  mark_->SetActive(true);
  auto parts = mark_->AllBelow<Mesh>();
  // castAngle serves as the width of the bar for Line; the cross takes its width from minRadius.
  auto radius = static_cast<float>(shape.castRadius), width = static_cast<float>(shape.castAngle);
  auto bar = [](Mesh& mesh, float barWidth, float length, float angle, Color color) {
    mesh.MakeBox(barWidth, length, color);
    mesh.Owner().rotation = glm::angleAxis(glm::radians(angle), glm::vec3(0, 1, 0));
  };
  parts[1]->Owner().SetActive(shape.castRange == SkillRangeType::RangeX);
  parts[0]->Owner().position = {};  // a cross has moved it
  parts[0]->Owner().rotation = glm::quat(1, 0, 0, 0);
  switch (shape.castRange) {
    case SkillRangeType::Line: {
      auto way = ground - hero;
      mark_->SetWorldPosition(hero);
      // The bar keeps its full length however near the aimed point is. A way of (100, 0, 100)
      // gives 45 degrees; 0 points along z.
      return bar(*parts[0], width, radius, glm::degrees(std::atan2(way.x, way.z)), cast);
    }
    case SkillRangeType::RangeX: {
      mark_->SetWorldPosition(ground);
      float side = 45;
      for (auto* part : parts) {
        bar(*part, static_cast<float>(shape.minRadius), radius, side, cast);
        // Moves each bar back by half its length along its own direction, 100 for a radius of 200,
        // so that the two cross at the aimed point.
        part->Owner().position = part->Owner().rotation * glm::vec3(0, 0, -radius / 2);
        side = -side;
      }
      return;
    }
    case SkillRangeType::FullScreen:
      mark_->SetWorldPosition(glm::vec3(0));
      return parts[0]->MakeSector(3000, 360, cast.WithAlpha(0.25f));
    default: {
      bool isAroundHero = shape.castCenter == SkillRangeCenter::mine;
      mark_->SetWorldPosition(isAroundHero ? hero : ground);
      // Healing comes first, so it stays green even off the road. Red needs a skill centred on the
      // aimed point, with that point outside the road area.
      parts[0]->MakeSector(radius, 360,
                           heals                                                          ? cure
                           : isAroundHero || PathfindingCenter::IsPointInRoadArea(ground) ? cast
                                                                                          : wrong);
    }
  }
}
void AimMarks::Hide() {
  band->Owner().SetActive(false);
  if (mark_) mark_->SetActive(false);
}
// The mark isn't a child of this object, so it has to be destroyed separately.
void AimMarks::OnDestroyed() { Destroy(mark_.Get()); }
