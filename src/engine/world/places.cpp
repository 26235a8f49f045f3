/*
 * Turns world points into places on the screen. Inside a figure, the view is asked for the ground
 * below the point, and the height is added afterwards.
 */
#include "engine/world/places.h"

#include "engine/world/figure.h"

Places::Places(const SceneObject& object, const View& view) : view_(view) {
  if (auto* figure = object.GetInParents<Figure>()) ground_ = figure->Owner().WorldPosition().y;
}
View::Place Places::Find(glm::vec3 world) const {
  if (!ground_) return view_.Find(world);
  auto place = view_.Find({world.x, *ground_, world.z});
  // Height counts in full at the ground's scale, whatever the camera's tilt.
  place.at.y += (world.y - *ground_) * place.scale;
  return place;
}
