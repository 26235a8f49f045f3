/*
 * Keeps the scene as trees of owned nodes: an object owns its children and components, and Scene
 * owns the objects without a parent. Places are stored relative to the parent and worked out by
 * walking up. Whether an object is active is cached in active_; UpdateActive renews it after a
 * change of the object's own switch or parent and passes it down to components and children. Clone
 * builds a sleeping copy first and wakes it once its slots are linked.
 */
#include "engine/scene_object.h"

#include "engine/operations.h"

#include <glm/gtc/matrix_transform.hpp>
#include <unordered_map>

#include "engine/frame.h"

std::vector<std::unique_ptr<SceneObject>> Scene::tops_;

SceneObject::~SceneObject() = default;

SceneObject* SceneObject::Create(std::string name, SceneObject* parent, bool asleep) {
  auto& siblings = parent ? parent->children_ : Scene::tops_;
  auto* made = siblings.emplace_back(new SceneObject).get();
  made->name = std::move(name);
  made->parent_ = parent;
  if (parent) made->layer = parent->layer;
  made->activeSelf_ = !asleep;
  // active_ starts as false, so this makes an awake object active, provided its parent is.
  made->UpdateActive();
  return made;
}

glm::mat4 SceneObject::LocalMatrix() const {
  // Works from right to left: without rotation, scale 2 and position 5 bring a point from 1 to 7
  // on that axis.
  return glm::scale(glm::translate(glm::mat4(1), position) * glm::mat4_cast(rotation), scale);
}
glm::mat4 SceneObject::WorldMatrix() const { return parent_ ? parent_->WorldMatrix() * LocalMatrix() : LocalMatrix(); }
glm::quat SceneObject::WorldRotation() const { return parent_ ? parent_->WorldRotation() * rotation : rotation; }
void SceneObject::SetWorldPosition(glm::vec3 at) {
  // No object above may have a scale of 0 on an axis, or the matrix has no inverse.
  position = parent_ ? glm::vec3(glm::inverse(parent_->WorldMatrix()) * glm::vec4(at, 1)) : at;
}

SceneObject& SceneObject::Top() { return parent_ ? parent_->Top() : *this; }

void SceneObject::SetParent(SceneObject* parent) {
  if (parent == parent_) return;
  // The walk begins at the new parent itself. A ring would make Top and WorldMatrix recurse
  // without end.
  for (auto* above = parent; above; above = above->parent_)
    if (above == this) return Log::Error(Str(name, " can't stand below itself"));
  auto& from = parent_ ? parent_->children_ : Scene::tops_;
  auto at = std::find_if(from.begin(), from.end(), [this](auto& one) { return one.get() == this; });
  // Taken out before the erase, which would otherwise destroy this object.
  auto self = std::move(*at);
  from.erase(at);
  (parent ? parent->children_ : Scene::tops_).push_back(std::move(self));
  parent_ = parent;
  UpdateActive();
}

// The first child with the name decides: if the rest of the path isn't below it, a later child of
// the same name isn't tried.
SceneObject* SceneObject::Child(std::string_view path) const {
  auto slash = path.find('/');
  for (auto& child : children_)
    if (child->name == path.substr(0, slash)) return slash == path.npos ? child.get() : child->Child(path.substr(slash + 1));
  return nullptr;
}
SceneObject* SceneObject::Descendant(std::string_view wanted) const {
  std::vector<const SceneObject*> level{this};
  while (!level.empty()) {
    std::vector<const SceneObject*> next;
    for (auto* object : level)
      for (auto& child : object->children_) {
        if (child->name == wanted) return child.get();
        next.push_back(child.get());
      }
    level = std::move(next);
  }
  return nullptr;
}

int SceneObject::IndexInParent() const {
  auto& siblings = parent_ ? parent_->children_ : Scene::tops_;
  return static_cast<int>(std::find_if(siblings.begin(), siblings.end(), [this](auto& one) { return one.get() == this; }) -
                          siblings.begin());
}
void SceneObject::SetIndexInParent(int index) {
  auto& siblings = parent_ ? parent_->children_ : Scene::tops_;
  auto from = siblings.begin() + IndexInParent();
  auto to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  // In A B C D, moving 1 to 3 gives A C D B, and moving 3 to 0 gives D A B C. The others keep
  // their order.
  if (from < to)
    std::rotate(from, from + 1, to + 1);
  else
    std::rotate(to, from, from + 1);
}

void SceneObject::SetActive(bool active) {
  activeSelf_ = active;
  UpdateActive();
}
void SceneObject::UpdateActive() {
  bool active = activeSelf_ && (!parent_ || parent_->active_);
  // Nothing changes for the objects below either, so the walk can stop here.
  if (active == active_) return;
  active_ = active;
  // These calls can add components and children, so the loops use indexes. Whatever is added during a loop is informed at once.
  for (size_t i = 0; i < components_.size() && active_ == active; ++i) components_[i]->UpdateRunning();
  // If a call switched this object back, the nested UpdateActive has already dealt with the
  // children, so this loop ends.
  for (size_t i = 0; i < children_.size() && active_ == active; ++i) children_[i]->UpdateActive();
}

Component* SceneObject::Attach(ClassInfo& info, Component* made) {
  components_.emplace_back(made);
  // Both are set before UpdateRunning, but only after the component's constructor, which can't
  // rely on them yet.
  made->owner_ = this;
  made->class_ = &info;
  if (active_) made->UpdateRunning();
  return made;
}
Component* SceneObject::Add(std::string_view className) {
  auto* info = FindClass(className);
  if (!info) {
    Log::Error(Str("there is no component class ", className));
    return nullptr;
  }
  return Attach(*info, MakeComponent(*info));
}

void ExpectOperation(const SceneObject* object, std::string_view name) {
  if (!object || name.empty()) return;
  auto& all = object->Components();
  if (std::none_of(all.begin(), all.end(), [&](auto& component) { return component->Class().Find(name); }))
    Log::Error(Str("no component of ", object->name, " has the operation ", name));
}

bool SceneObject::Tell(std::string_view operation, const Value& argument) {
  bool told = false;
  // The |= doesn't stop at the first success, so the later components are called too.
  for (size_t i = 0; i < components_.size(); ++i) told |= components_[i]->Call(operation, argument);
  // False without a log line means that the operation exists, only not on this object.
  if (!told && !IsOperation(operation))
    Log::Error(Str(name, " is told ", operation, ", but no component class has this operation"));
  return told;
}
void SceneObject::TellAll(std::string_view operation, const Value& argument) {
  Tell(operation, argument);
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->TellAll(operation, argument);
}

SceneObject* SceneObject::Clone(SceneObject* parent, bool asleep) const {
  std::unordered_map<const Object*, Object*> copies;
  auto copy = [&copies](auto& self, const SceneObject& from, SceneObject* below) -> SceneObject* {
    // Asleep, so that Attach doesn't call UpdateRunning before settings and slots are filled.
    auto* to = Create(from.name, below, true);
    copies[&from] = to;
    to->tag = from.tag;
    to->layer = from.layer;
    to->position = from.position;
    to->rotation = from.rotation;
    to->scale = from.scale;
    for (auto& component : from.components_) {
      auto* made = to->Attach(*component->class_, MakeComponent(*component->class_));
      copies[component.get()] = made;
      made->enabled_ = component->enabled_;
      for (auto& setting : made->class_->settings) setting.copy(setting.In(*made), setting.In(*component));
    }
    for (auto& child : from.children_) self(self, *child, to);
    return to;
  };
  auto* made = copy(copy, *this, parent);
  for (auto& [from, to] : copies)
    if (auto* component = dynamic_cast<const Component*>(from))
      for (auto& slot : component->class_->slots) {
        auto& pointsTo = slot.In(const_cast<Component&>(*component));
        // A slot that points to a child of the original gets that child's copy; one that points
        // outside keeps its target.
        auto inside = copies.find(pointsTo.Raw());
        slot.In(static_cast<Component&>(*to)) = inside == copies.end() ? pointsTo : HandleBase(inside->second);
      }
  // The copies become active only now, when all slots are linked. Copies of inactive objects stay inactive.
  for (auto& [from, to] : copies)
    if (auto* object = dynamic_cast<const SceneObject*>(from); object && object != this)
      static_cast<SceneObject*>(to)->activeSelf_ = object->activeSelf_;
  // The top copy wakes even if its original is inactive; only `asleep` prevents that.
  if (!asleep) made->SetActive(true);
  return made;
}

const std::vector<std::unique_ptr<SceneObject>>& Scene::Tops() { return tops_; }
SceneObject* Scene::Find(std::string_view name) {
  for (auto& top : tops_)
    if (top->name == name) return top.get();
  for (auto& top : tops_)
    if (auto* found = top->Descendant(name)) return found;
  return nullptr;
}
void Scene::Clear() {
  for (auto& top : tops_) Destroy(top.get());
  // Destroy takes effect at the end of a frame, and none may follow, so the sweep is done here.
  Frame::SweepDestroyed();
}
