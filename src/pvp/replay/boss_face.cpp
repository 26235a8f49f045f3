/*
 * Creates a boss's face as a billboard under the head object and starts it with the idle texture.
 */
#include "pvp/replay/boss_face.h"

#include "engine/world/shapes.h"

COMPONENT(HitPlannnerFaceCtrl, MeshRendererCtrl);

HitPlannnerFaceCtrl* HitPlannnerFaceCtrl::Create(SceneObject& head, std::array<int, 4> faces) {
  constexpr float size = 62;
  auto* object = SceneObject::Create("HitPlannnerFaceCtrl", &head);
  object->position.y = -size / 2;
  auto* picture = object->Add<Billboard>();
  picture->width = picture->height = size;
  picture->order = 1;  // in front of the head
  auto* face = object->Add<HitPlannnerFaceCtrl>();
  // Must come before SetFaceTexture, which picks the texture from faces_; Idle is 1 and so takes
  // entry 0.
  face->faces_ = faces;
  face->SetFaceTexture(HitPlannnerFaceType::Idle);
  return face;
}
