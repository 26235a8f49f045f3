#pragma once
#include "engine/world/pose.h"
#include "engine/world/puppet.h"
#include "engine/world/visual.h"

struct Bitmap;

// Somebody who stands in the world: a hero, a monster. It faces its object's +z. Its pictures are made when they are first seen
// and kept, so that a crowd that moves alike costs little.
class Figure : public Visual {
 public:
  static constexpr float height = 170;  // to the top of the head, in its own units
  SETTING(std::string, model, "");      // see Look
  Pose pose;                            // an Animation sets it

  // Objects that go where its parts go, for what hangs there.
  OPTIONAL_CHILD(SceneObject, head);
  OPTIONAL_CHILD(SceneObject, hand);
  OPTIONAL_CHILD(SceneObject, trunk);

  bool IsArcher() { return TakeLook().arms == Look::Arms::Bow; }
  void Draw(Canvas& canvas, const View& view) override;
  void LateStep() override;

 private:
  struct Picture {
    std::shared_ptr<const Bitmap> bitmap;
    glm::vec2 feet{0};  // in pixels of it
  };
  static Picture Make(const Look& look, const Pose& pose, float degrees, float pixelsPerUnit);
  const Look& TakeLook();
  std::string lookOf_;
  Look look_;
  Picture shown_;
  uint64_t shownKey_ = 0;
};
