/*
 * Finds out which visuals a camera shows, and where, and draws them into a widget. Enabled cameras
 * and visuals enter themselves in lists; WorldView::Draw walks through the visuals, places each
 * with a View, sorts them and lets them draw themselves. A View comes from Camera::See, or from
 * the widget's own object when there is no camera. Drawing also tells the camera which widget
 * shows it, and WorldToScreen and ScreenToRay rely on this to use the same part of the screen.
 */
#include "engine/world/camera.h"

#include <algorithm>
#include <map>

#include "engine/ui/canvas.h"

COMPONENT(Camera, Component);
COMPONENT(WorldView, Widget);

namespace {
// Components may outlive static objects.
template <class T>
std::vector<T*>& Entered() {
  static auto* all = new std::vector<T*>;
  return *all;
}
}  // namespace

std::shared_ptr<Material> Material::Named(const std::string& name) {
  // The map holds weak pointers, so it doesn't keep materials alive. Visuals with the same name
  // share one; when the last owner has let go, the next call makes a new one with default values.
  static std::map<std::string, std::weak_ptr<Material>> all;
  auto material = all[name].lock();
  if (!material) all[name] = material = std::make_shared<Material>();
  return material;
}

void Visual::OnEnabled() {
  if (!materialName.empty()) sharedMaterial = Material::Named(materialName);
  Entered<Visual>().push_back(this);
}
void Visual::OnDisabled() { std::erase(Entered<Visual>(), this); }
// Erasing a pointer that isn't in the list does nothing, so this may follow OnDisabled. It keeps
// the list free of dead objects when OnDisabled wasn't called.
Visual::~Visual() { std::erase(Entered<Visual>(), this); }
const std::vector<Visual*>& Visual::All() { return Entered<Visual>(); }

void Camera::OnEnabled() { Entered<Camera>().push_back(this); }
void Camera::OnDisabled() { std::erase(Entered<Camera>(), this); }
Camera::~Camera() { std::erase(Entered<Camera>(), this); }
const std::vector<Camera*>& Camera::All() { return Entered<Camera>(); }
Camera* Camera::Tagged(std::string_view tag) {
  auto found = std::ranges::find_if(All(), [&](auto* camera) { return camera->Owner().tag == tag; });
  return found == All().end() ? nullptr : *found;
}

View::Place View::Find(glm::vec3 world) const {
  glm::vec3 seen(toEye * glm::vec4(world, 1));
  // With perspective, things shrink with distance: zoom 1000 at distance 500 gives scale 2. At or
  // behind the camera the scale is 0, and Figure::Draw then draws nothing.
  float scale = !perspective ? zoom : seen.z > 0 ? zoom / seen.z : 0;
  return {middle + glm::vec2(seen) * scale, scale, seen.z};
}

bool Camera::Sees(const SceneObject& object) const {
  // Objects for a separate picture are visible only to the camera that makes this picture.
  if (layers.empty()) return object.layer != "Invisible" && !object.layer.starts_with("RenderTexture");
  return std::ranges::find(layers, object.layer) != layers.end();
}

View Camera::See(const Widget::Rect& picture) const {
  auto toWorld = Owner().WorldMatrix();
  auto axis = [&](int i) { return glm::normalize(glm::vec3(toWorld[i])); };
  // Half the height that is seen, with perspective at distance 1. In a picture 1080 high, 35
  // degrees give tan(17.5°) = 0.315 and a zoom of about 1713, so at that distance one unit of the
  // world is one UI unit. An orthographicSize of 540 gives zoom 1.
  float half = orthographic ? orthographicSize : std::tan(glm::radians(fieldOfView) / 2);
  return {.toEye = glm::inverse(toWorld),
          .zoom = picture.Height() / 2 / half,
          .perspective = !orthographic,
          .middle = picture.Center(),
          .right = axis(0),
          .ahead = axis(2),
          .lift = std::clamp(-axis(2).y, 0.f, 1.f)};
}
Widget::Rect Camera::Part(const Widget::Rect& whole) const {
  glm::vec2 low(whole.left + viewport.x * whole.Width(), whole.bottom + viewport.y * whole.Height());
  return {low.x, low.y, low.x + viewport.z * whole.Width(), low.y + viewport.w * whole.Height()};
}
Widget::Rect Camera::Picture() const {
  // Until a WorldView has drawn this camera, the whole screen counts as its picture, with 0, 0 in
  // the middle.
  if (shownOn_) return Part(shownOn_->WorldRect());
  auto half = Screen::Size() / 2.f;
  return Part({-half.x, -half.y, half.x, half.y});
}

glm::vec3 Camera::WorldToScreen(glm::vec3 world) const {
  auto place = See(Picture()).Find(world);
  return {place.at, place.distance};
}
Camera::Ray Camera::ScreenToRay(glm::vec2 ui) const {
  auto view = See(Picture());
  auto toWorld = glm::inverse(view.toEye);
  // Undoes View::Find for distance 1, where the scale is just zoom. Rays of a perspective camera
  // all start in the camera; orthographic ones start side by side and run parallel.
  auto on = (ui - view.middle) / view.zoom;
  auto point = [&](glm::vec3 seen) { return glm::vec3(toWorld * glm::vec4(seen, 1)); };
  auto from = orthographic ? point({on, 0}) : point({0, 0, 0});
  return {from, glm::normalize(point({on, 1}) - from)};
}
std::optional<glm::vec3> Camera::Ray::OnGround(float height) const {
  // From height 10 with way.y = -0.5, the ground at 0 is 20 along. A level ray divides by zero
  // here, but the next line rejects it before the result is used.
  float along = (height - from.y) / way.y;
  if (way.y == 0 || along < 0) return std::nullopt;
  return from + way * along;
}

void WorldView::Draw(Canvas& canvas) {
  if (!camera && !cameraTag.empty()) camera = Camera::Tagged(cameraTag);
  View view;
  if (camera) {
    camera->shownOn_ = this;
    view = camera->See(camera->Part(LocalRect()));
    canvas.Clip(camera->Part(LocalRect()));
  } else {
    // The object itself serves as the eye, without perspective, so its children keep their places
    // in UI units.
    view.toEye = glm::inverse(Owner().WorldMatrix());
    view.lift = 0.16f;
  }

  struct Seen {
    Visual* visual;
    float distance;
  };
  std::vector<Seen> all;
  for (auto* visual : Visual::All()) {
    auto& object = visual->Owner();
    auto* under = object.GetInParents<WorldView>();
    // A visual below a WorldView belongs to that widget and is hidden from cameras. Without a
    // camera, only visuals that belong to this widget are drawn.
    if (camera ? under || !camera->Running() || !camera->Sees(object) : under != this) continue;
    auto place = view.Find(object.WorldPosition());
    if (camera && place.distance < camera->nearest) continue;
    all.push_back({visual, place.distance});
  }
  // Far objects come first; equal ones stay in their order.
  std::ranges::stable_sort(all, [](auto& a, auto& b) {
    // `order` outweighs distance: a visual with order 1 at distance 900 is painted over one with
    // order 0 at distance 100.
    return a.visual->order != b.visual->order ? a.visual->order < b.visual->order : a.distance > b.distance;
  });
  for (auto& seen : all) seen.visual->Draw(canvas, view);
  canvas.Unclip();
}
