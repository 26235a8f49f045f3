/*
 * Finds the places on a model where effects and weapons hang, and holds some of them steady while
 * the model moves. ActorBody looks for a marking component and remembers the result; the marks for
 * the head and the halo correct their world rotation in LateStep. Two further components serve the
 * picture: one fits a camera's view to a rectangle of the UI, the other puts a texture from the
 * tables on a billboard.
 */
#include "show/attachment_points.h"

#include "engine/screen.h"
#include "engine/world/shapes.h"
#include "staticdata/shared/pictures.h"

COMPONENT(PointJiao, Component);
COMPONENT(PointShou, Component);
COMPONENT(PointDu, Component);
COMPONENT(PointTou, Component);
COMPONENT(PointHalo, Component);
COMPONENT(WeaponPoint, Component);
COMPONENT(DecorationRoot, Component);
COMPONENT(DestroyPoint, Component);
COMPONENT(PostedViewPort, Component);
COMPONENT(MeshRendererCtrl, Component);

// Turned by 90 degrees about the upright axis, ahead becomes (1, 0, 0), which gives 90.
float Heading(const glm::quat& rotation) {
  auto ahead = rotation * glm::vec3(0, 0, 1);
  return glm::degrees(std::atan2(ahead.x, ahead.z));
}
glm::quat Upright(float degrees) { return glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0)); }
void SetWorldRotation(SceneObject& object, const glm::quat& rotation) {
  // A world rotation is the parent's times the object's own, so the parent's is taken off from the
  // left.
  object.rotation = object.Parent() ? glm::inverse(object.Parent()->WorldRotation()) * rotation : rotation;
}

void PointTou::LateStep() { SetWorldRotation(Owner(), Upright(Heading(Owner().WorldRotation()))); }
void PointHalo::OnCreate() { originRot = Owner().WorldRotation(); }
void PointHalo::LateStep() { SetWorldRotation(Owner(), originRot); }

SceneObject* ActorBody::GetPoint(EffectPoint point) {
  // A substitute is remembered like a real mark, so while it exists a mark added later goes
  // unnoticed until ClearPoint() is called.
  auto& found = points_.at(static_cast<size_t>(point));
  if (found) return found;
  // The null pointer argument only tells the lambda which type to look for.
  auto marked = [this]<class T>(T*, SceneObject* otherwise) {
    auto* mark = Owner().GetBelow<T>();
    return mark ? &mark->Owner() : otherwise;
  };
  auto* self = &Owner();
  switch (point) {
    case EffectPoint::Jiao:
    case EffectPoint::JiaoG:
      return found = marked(static_cast<PointJiao*>(nullptr), self);
    case EffectPoint::Tou:
      return found = marked(static_cast<PointTou*>(nullptr), self);
    case EffectPoint::Shou:
      return found = marked(static_cast<PointShou*>(nullptr), self);
    case EffectPoint::Du:
      return found = marked(static_cast<PointDu*>(nullptr), self);
    case EffectPoint::Weapon:
      return found = marked(static_cast<WeaponPoint*>(nullptr), GetPoint(EffectPoint::Shou));
    case EffectPoint::Halo:
      return found = marked(static_cast<PointHalo*>(nullptr), GetPoint(EffectPoint::Jiao));
    default:
      return found = self;
  }
}

void PostedViewPort::LateStep() {
  auto* camera = Owner().Get<Camera>();
  if (!camera || !topLeft || !bottomRight) return;
  auto size = glm::vec2(Screen::Width(), Screen::Height()) * Screen::UnitsPerPixel();
  // Counts from the middle of the screen: on one of 20 by 10 units, corners at (-5, 2.5) and (5,
  // -2.5) give low (0.25, 0.25) and high (0.75, 0.75), so the camera gets half of fullSize.
  auto low = glm::vec2(topLeft->WorldPosition().x, bottomRight->WorldPosition().y) / size + 0.5f;
  auto high = glm::vec2(bottomRight->WorldPosition().x, topLeft->WorldPosition().y) / size + 0.5f;
  camera->viewport = {low, high - low};
  camera->orthographicSize = fullSize * camera->viewport.w;
}

void MeshRendererCtrl::OnCreate() {
  if (fixTextureID > 0) SetTexture(fixTextureID);
}
bool MeshRendererCtrl::SetTexture(int textureID) {
  if (textureID == myTextureId) return true;
  ReleaseTexture();
  auto row = TextureDataDataCenter::GetTemplateVO(textureID);
  auto* renderer = Owner().Get<Billboard>();
  if (!row || row->textureName.empty() || !renderer) return false;
  myTextureId = textureID;
  renderer->sharedMaterial->mainTexture = row->textureName;
  Owner().SetActive(true);
  return true;
}
void MeshRendererCtrl::ReleaseTexture() {
  // Without a texture set by this component, the material is left alone.
  if (myTextureId == -1) return;
  myTextureId = -1;
  if (auto* renderer = Owner().Get<Billboard>()) renderer->sharedMaterial->mainTexture.clear();
}
