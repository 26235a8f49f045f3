#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/component.h"

// A node of the scene: a name, a place, children, and components that make it do something.
// An object belongs to its parent, and one without a parent to the scene. Space is left-handed, y up, +z forward.
class SceneObject : public Object {
 public:
  // Without a parent, the object stands at the top of the scene. `asleep`: it is inactive; fill it, then call SetActive(true).
  static SceneObject* Create(std::string name, SceneObject* parent = nullptr, bool asleep = false);
  ~SceneObject() override;

  std::string name, tag;
  std::string layer;
  bool survivesSceneChange = false;  // for objects at the top

  glm::vec3 position{0};  // within the parent
  glm::quat rotation{1, 0, 0, 0};
  glm::vec3 scale{1};
  glm::mat4 LocalMatrix() const;
  glm::mat4 WorldMatrix() const;
  glm::vec3 WorldPosition() const { return glm::vec3(WorldMatrix()[3]); }
  void SetWorldPosition(glm::vec3 at);
  glm::quat WorldRotation() const;

  SceneObject* Parent() const { return parent_; }
  SceneObject& Top();
  void SetParent(SceneObject* parent);  // keeps position, rotation and scale, which are then relative to the new parent
  const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children_; }
  SceneObject* Child(std::string_view path) const;       // "Root/Line0", directly below
  SceneObject* Descendant(std::string_view name) const;  // the nearest of that name, level by level
  int IndexInParent() const;
  void SetIndexInParent(int index);

  bool ActiveSelf() const { return activeSelf_; }
  bool Active() const { return active_; }  // whether this object and all above it are active
  void SetActive(bool active);

  template <class T>
  T* Add() {
    auto& info = ClassOf(typeid(T));
    if (!info.make) info.make = []() -> Component* { return new T; };
    return static_cast<T*>(Attach(info, MakeComponent(info)));
  }
  Component* Add(std::string_view className);  // null, with a log line, when there is no such class
  Component* Add(ClassInfo& info) { return Attach(info, MakeComponent(info)); }
  template <class T>
  T* Get() const;
  template <class T>
  T* GetOrAdd() {
    auto* has = Get<T>();
    return has ? has : Add<T>();
  }
  template <class T>
  T* GetInParents() const;  // this object first
  template <class T>
  T* GetBelow() const;  // this object first
  template <class T>
  std::vector<T*> AllBelow() const;  // this object's own first; inactive ones too
  const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }

  // Calls an operation on every component that has it; false when none does.
  bool Tell(std::string_view operation, const Value& argument = {});
  void TellAll(std::string_view operation, const Value& argument = {});  // also on all objects below

  // A copy of this object with everything below it: components with their settings, slots pointing into the copy.
  SceneObject* Clone(SceneObject* parent, bool asleep = false) const;

 private:
  friend class Component;
  friend class Scene;
  friend class Frame;
  SceneObject() = default;
  Component* Attach(ClassInfo& info, Component* made);
  void UpdateActive();

  SceneObject* parent_ = nullptr;
  std::vector<std::unique_ptr<SceneObject>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  bool activeSelf_ = true, active_ = false;
};

// All objects of the game.
class Scene {
 public:
  static const std::vector<std::unique_ptr<SceneObject>>& Tops();
  static SceneObject* Find(std::string_view name);  // at the top, then below
  template <class T>
  static T* FindComponent();
  static void Clear();  // at the end of the process and between tests

 private:
  friend class SceneObject;
  friend class Frame;
  static std::vector<std::unique_ptr<SceneObject>> tops_;
};

// Destroys it with everything below it at the end of this frame. Null is ignored.
void Destroy(SceneObject* object);
void Destroy(Component* component);

template <class T>
T* SceneObject::Get() const {
  for (auto& component : components_)
    if (auto* found = dynamic_cast<T*>(component.get())) return found;
  return nullptr;
}
template <class T>
T* SceneObject::GetInParents() const {
  for (auto* at = this; at; at = at->parent_)
    if (auto* found = at->Get<T>()) return found;
  return nullptr;
}
template <class T>
T* SceneObject::GetBelow() const {
  if (auto* found = Get<T>()) return found;
  for (auto& child : children_)
    if (auto* found = child->GetBelow<T>()) return found;
  return nullptr;
}
template <class T>
std::vector<T*> SceneObject::AllBelow() const {
  std::vector<T*> all;
  auto walk = [&all](auto& self, const SceneObject& object) -> void {
    for (auto& component : object.components_)
      if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    for (auto& child : object.children_) self(self, *child);
  };
  walk(walk, *this);
  return all;
}
template <class T>
T* Scene::FindComponent() {
  for (auto& top : Tops())
    if (auto* found = top->GetBelow<T>()) return found;
  return nullptr;
}
