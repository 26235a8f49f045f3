#pragma once
#include "engine/world/pose.h"
#include "engine/world/puppet.h"
#include "engine/world/visual.h"

struct Bitmap;

// A hero or monster that stands in the world and faces its object's +z. Its pictures are drawn when they are first needed, and
// kept. So a crowd that moves alike costs little.
class Figure : public Visual {
 public:
  static constexpr float height = 170;  // from the feet to the top of the head, in the figure's own units
  SETTING(std::string, model, "");      // see Look
  Pose pose;                            // set by an Animation

  // Objects that follow these parts of the figure, so that things can be attached to them.
  OPTIONAL_CHILD(SceneObject, head);
  OPTIONAL_CHILD(SceneObject, hand);
  OPTIONAL_CHILD(SceneObject, trunk);

  bool IsArcher() { return TakeLook().arms == Look::Arms::Bow; }
  void Draw(Canvas& canvas, const View& view) override;
  void LateStep() override;

 private:
  struct Picture {
    std::shared_ptr<const Bitmap> bitmap;
    glm::vec2 feet{0};  // the place of the feet in the bitmap, in pixels
  };
  static Picture Make(const Look& look, const Pose& pose, float degrees, float pixelsPerUnit);
  const Look& TakeLook();
  std::string lookOf_;
  Look look_;
  Picture shown_;
  uint64_t shownKey_ = 0;
};
